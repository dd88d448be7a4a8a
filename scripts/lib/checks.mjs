import { existsSync, mkdirSync, readdirSync, writeFileSync } from 'node:fs'
import { step } from './steps.mjs'

/** What can be said of the sources without running them. */
export const checks = () => [
  step('format', 'oxfmt --check'),
  step('lint', 'oxlint', 'node scripts/lib/templates.mjs'),
  step('types', ...typeChecks()),
]

/** A type check takes one core: dealt out to several, the rooms are done in a third of the time. */
function typeChecks() {
  const rooms = existsSync('src/features') ? readdirSync('src/features') : []
  const hands = [0, 1, 2, 3].map((hand) => rooms.filter((_, index) => index % 4 === hand))
  const parts = [
    ['src/kit', 'src/config', 'src/core', 'src/components', 'src/app', 'service', 'e2e', 'scripts', '*.config.ts'],
    ...hands.filter((hand) => hand.length).map((hand) => hand.map((room) => `src/features/${room}`)),
  ]
  mkdirSync('.build', { recursive: true })
  return parts.map((part, index) => {
    // Every part knows all service calls, since each room declares its own.
    const include = [...part, 'src/features/*/calls.ts', 'src/**/*.d.ts'].map((path) => `../${path}`)
    const project = `.build/types-${index}.json`
    writeFileSync(project, JSON.stringify({ extends: '../tsconfig.json', include }))
    return `node --max-semi-space-size=64 node_modules/vue-tsc/bin/vue-tsc.js --pretty false --project ${project}`
  })
}
