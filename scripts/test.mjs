// Checks the sources, runs the unit tests, builds the app and walks through it in a real browser.
import { readdirSync, rmSync, writeFileSync } from 'node:fs'
import { join } from 'node:path'
import { lendStreamKey } from './lib/build.mjs'
import { checks } from './lib/checks.mjs'
import { chromium, prepare } from './lib/machine.mjs'
import { patientStep, step } from './lib/steps.mjs'

process.env.QUZO_TESTS = 'yes'
prepare()
chromium()
lendStreamKey()
const copy = (process.env.QUZO_COPY = `test-${process.pid}`)

const walk = async () => {
  const build = await step('build', 'node scripts/build.mjs')
  if (!build.passed) return build
  console.log(`  ${build.output.trim().split('\n').at(-1)}`)
  return step('browser tests', 'playwright test')
}
const [unit, browser] = await Promise.all([patientStep('unit tests', 'vitest run'), walk(), ...checks()])

for (const folder of readdirSync('.build').filter((name) => name.endsWith(copy)))
  rmSync(join('.build', folder), { recursive: true })

/** What a line such as "✓ a test (1.2s)" or "✓ a test 350ms" ends with, in seconds. */
function secondsIn(line) {
  const [, time, unit] = /[ (](\d+(?:\.\d+)?)(ms|s|m)\)?$/.exec(line) ?? []
  return time ? Number(time) * { ms: 0.001, s: 1, m: 60 }[unit] : 0
}
const timed = [unit, browser].flatMap(({ output }) => output.split('\n')).filter((line) => /^\s*✓.*\d/.test(line))
writeFileSync('.build/slowest-tests.txt', timed.toSorted((a, b) => secondsIn(b) - secondsIn(a)).join('\n'))

/** How each runner closed: "Tests  1 failed | 12 passed (13)" the one, "12 passed (3.1s)" the other. */
const closing = [unit, browser].map(
  ({ output }) => output.split(/\n\s*\n/).findLast((lines) => /\d (passed|failed)/.test(lines)) ?? '',
)
for (const lines of closing.filter(Boolean)) console.log(`\n${lines.trimEnd()}`)

const count = (outcome) => {
  const pattern = new RegExp(`^ *(?:Tests .*?)?(\\d+) ${outcome}`, 'm')
  return closing.reduce((sum, lines) => sum + Number(pattern.exec(lines)?.[1] ?? 0), 0)
}
console.log(`\n${count('passed')} passed, ${count('failed')} failed`)
