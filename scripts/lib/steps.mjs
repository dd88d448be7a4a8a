import { spawn } from 'node:child_process'
import { constants, setPriority } from 'node:os'
import { delimiter, join } from 'node:path'
import { root } from './machine.mjs'

process.env.NO_COLOR = '1'
process.env.PATH = [join(root, 'node_modules', '.bin'), process.env.PATH].join(delimiter)

const running = new Set()
let failed = false

process.once('SIGINT', () => endAll(130))

/** Each command leads a process group of its own, so that what it has started ends with it. */
function endAll(exitCode) {
  failed = true
  process.exitCode = exitCode
  for (const { pid } of running) {
    try {
      process.kill(-pid, 'SIGINT')
    } catch {
      // It has just ended by itself.
    }
  }
}

/**
 * A named step of one command, or of several side by side. Steps don't wait for each other; the first that fails shows
 * why and ends the rest.
 */
export const step = (name, ...commands) => take(name, commands, constants.priority.PRIORITY_NORMAL)

/** A step that makes do with what the others leave of the processor. */
export const patientStep = (name, ...commands) => take(name, commands, constants.priority.PRIORITY_BELOW_NORMAL)

async function take(name, commands, priority) {
  const start = performance.now()
  const ended = await Promise.all(commands.map((command) => run(command, priority)))
  const output = ended.map((each) => each.output).join('\n')
  const passed = ended.every(({ code }) => code === 0)
  if (failed) return { passed, output }

  const seconds = ((performance.now() - start) / 1000).toFixed(1)
  console.log(`${passed ? '✓' : '✗'} ${name.padEnd(18)}${seconds.padStart(5)} s`)
  if (!passed) {
    console.log(`\n${output.trim()}\n\nFailed: ${name}`)
    endAll(1)
  }
  return { passed, output }
}

async function run(command, priority) {
  const [program, ...args] = command.split(' ')
  const child = spawn(program, args, { detached: true, stdio: ['ignore', 'pipe', 'pipe'] })
  running.add(child)
  if (child.pid) setPriority(child.pid, priority)
  let output = ''
  for (const stream of [child.stdout, child.stderr]) stream.setEncoding('utf8').on('data', (text) => (output += text))
  const code = await new Promise((resolve) => child.once('close', resolve))
  running.delete(child)
  return { code, output }
}
