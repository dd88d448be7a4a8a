import { existsSync, mkdirSync, readdirSync, writeFileSync } from 'node:fs'
import { step } from './steps.mjs'

/** What can be said of the sources without running them. */
export const checks = () => [
  step('format', 'oxfmt --check'),
  step('lint', 'oxlint', 'node scripts/lib/templates.mjs'),
  step('types', ...typeChecks()),
]

/** What every room builds on, the calls that the other rooms declare among it. */
const ground = ['src/kit', 'src/config', 'src/core', 'src/components', 'src/features/*/calls.ts', 'src/**/*.d.ts']

/** A type check takes one core: dealt out to several, the rooms are done in a third of the time. */
function typeChecks() {
  const rooms = existsSync('src/features') ? readdirSync('src/features') : []
  const shares = [0, 1, 2, 3].map((share) => rooms.filter((_, index) => index % 4 === share))
  const parts = [
    ['src/app', 'service', 'e2e', 'scripts', '*.config.ts'],
    ...shares.filter((share) => share.length).map((share) => share.map((room) => `src/features/${room}`)),
  ]
  mkdirSync('.build', { recursive: true })
  return parts.map((part, index) => {
    const project = `.build/types-${index}.json`
    const include = [...ground, ...part].map((path) => `../${path}`)
    writeFileSync(project, JSON.stringify({ extends: '../tsconfig.json', include }))
    return `node --max-semi-space-size=64 node_modules/vue-tsc/bin/vue-tsc.js --pretty false --project ${project}`
  })
}
