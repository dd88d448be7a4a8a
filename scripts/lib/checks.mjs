import { patientStep } from './steps.mjs'

/** What can be said of the sources without running them. */
export const checks = () => [
  patientStep('format', 'oxfmt --check'),
  patientStep(
    'lint',
    'oxlint',
    'node scripts/lib/templates.mjs',
    'node scripts/lib/rooms.mjs',
    'node scripts/lib/links.mjs',
  ),
  patientStep('calls', 'node scripts/calls.mjs'),
  patientStep(
    'types',
    'node --max-semi-space-size=64 node_modules/vue-tsc/bin/vue-tsc.js --pretty false --incremental --tsBuildInfoFile .build/types.json',
  ),
]
