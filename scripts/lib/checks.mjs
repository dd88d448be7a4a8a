import { mkdirSync, readdirSync, writeFileSync } from 'node:fs'
import { sep } from 'node:path'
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
  patientStep('types', ...typeChecks()),
]

/** What every room builds on, the calls that the other rooms declare among it. */
const ground = ['src/kit', 'src/config', 'src/core', 'src/components', 'src/features/*/calls.ts', 'src/**/*.d.ts']
const rest = ['src/app', 'service', 'e2e', 'scripts', '*.config.ts']

/** A type check takes one core and checks the ground each time, so the more pages there are, the more checks share them. */
function typeChecks() {
  const files = readdirSync('src/features', { recursive: true })
  const rooms = files.filter((file) => !file.includes(sep))
  const checkers = Math.min(4, Math.ceil(files.filter((file) => file.endsWith('.vue')).length / 75))
  mkdirSync('.build', { recursive: true })
  return Array.from({ length: checkers }, (_, checker) => {
    const share = rooms.filter((_room, index) => index % checkers === checker).map((room) => `src/features/${room}`)
    const include = [...ground, ...share, ...(checker ? [] : rest)].map((path) => `../${path}`)
    const project = `.build/types-${checker}.json`
    writeFileSync(project, JSON.stringify({ extends: '../tsconfig.json', include }))
    return `node --max-semi-space-size=64 node_modules/vue-tsc/bin/vue-tsc.js --pretty false --project ${project}`
  })
}
