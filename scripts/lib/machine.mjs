// What a command needs of the machine before it begins. Node's own modules only: nothing is installed yet.
import { execSync } from 'node:child_process'
import { createHash } from 'node:crypto'
import { accessSync, constants, existsSync, mkdirSync, readFileSync, rmSync, writeFileSync } from 'node:fs'
import { delimiter, join, resolve } from 'node:path'
import { fileURLToPath } from 'node:url'

export const root = fileURLToPath(new URL('../..', import.meta.url))

/**
 * Ends the command with a sentence that says what to do.
 * @returns {never}
 */
export function giveUp(sentence) {
  console.error(`\n${sentence}`)
  process.exit(1)
}

const BEGUN = 'begun'

/** Installs the packages, unless they are those of package-lock.json already. */
export function prepare() {
  process.chdir(root)
  if (root.includes('#')) giveUp(`The build can't read a path with "#". Move QUZO out of ${resolve('.')}.`)
  findLockedFolder()
  const wanted = createHash('sha256').update(readFileSync('package-lock.json')).digest('hex')
  const mark = join('node_modules', '.installed')
  const installed = existsSync(mark) && readFileSync(mark, 'utf8')
  // Always a new file: where a copy of this folder has its packages by hard links, the old one is the copy's too.
  const writeMark = (text) => {
    rmSync(mark, { force: true })
    writeFileSync(mark, text)
  }
  if (installed === wanted) return
  console.log('Installing packages …')
  // What an install has left that broke off looks whole to the next one.
  if (installed === BEGUN) rmSync('node_modules', { recursive: true })
  mkdirSync('node_modules', { recursive: true })
  writeMark(BEGUN)
  const install = 'npm install --no-save --no-audit --no-fund --loglevel=error'
  run(install, 'The packages could not be installed. Is the npm registry within reach?')
  writeMark(wanted)
}

/** Whoever once ran a command as another user may own some of them no more. */
function findLockedFolder() {
  const locked = ['.', 'node_modules', '.build', '.data'].find((folder) => existsSync(folder) && !may(folder, 'W_OK'))
  if (locked) giveUp(`You may not write to ${resolve(locked)}. Make it yours, or copy QUZO to a folder that is.`)
}

/** Path of a Chromium; installs Debian's, with a font for Chinese text, where that is allowed. */
export function chromium() {
  const found = findChromium()
  if (found) return found
  if (process.getuid?.() !== 0 || !onPath('apt-get'))
    giveUp(
      'The browser tests need Chromium: install it (on Debian: sudo apt install chromium fonts-noto-cjk) or name yours in CHROMIUM_PATH.',
    )
  console.log('Installing Chromium …')
  const install = (name) =>
    `DEBIAN_FRONTEND=noninteractive apt-get install -y -qq --no-install-recommends ${name} fonts-noto-cjk`
  run(
    `apt-get update -qq && (${install(browsers[0])} || ${install(browsers[1])})`,
    'Chromium could not be installed. Are the packages of the system within reach?',
  )
  return findChromium() ?? giveUp('Chromium was installed but is not on the PATH. Name it in CHROMIUM_PATH.')
}

/** The first has no window to draw, so that its pages cost a third less. */
const browsers = ['chromium-headless-shell', 'chromium', 'chromium-browser', 'google-chrome']

const findChromium = () => process.env.CHROMIUM_PATH || browsers.map(onPath).find(Boolean)

function onPath(name) {
  const paths = (process.env.PATH ?? '').split(delimiter).map((folder) => join(folder, name))
  return paths.find((path) => may(path, 'X_OK'))
}

/** @param {'W_OK' | 'X_OK'} right */
function may(path, right) {
  try {
    accessSync(path, constants[right])
    return true
  } catch {
    return false
  }
}

/** Runs a command silently; when it fails, shows what it said and ends with what to do. */
export function run(command, failure) {
  const untilItEnds = () => {} // after Ctrl+C it tidies up, which would disturb the next start
  process.on('SIGINT', untilItEnds)
  try {
    execSync(command, { stdio: ['ignore', 'ignore', 'pipe'] })
  } catch (error) {
    if (error.signal === 'SIGINT' || error.status === 130) process.exit(130)
    const output = String(error.stderr)
    console.error(output)
    giveUp(/ENOSPC|No space left/.test(output) ? 'The disk is full: free some space and start again.' : failure)
  } finally {
    process.off('SIGINT', untilItEnds)
  }
}
