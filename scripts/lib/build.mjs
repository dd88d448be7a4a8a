import { createHash, randomBytes } from 'node:crypto'
import { existsSync, mkdirSync, readdirSync, readFileSync, writeFileSync } from 'node:fs'
import { join } from 'node:path'
import { run } from './machine.mjs'

/** What this folder is set to build with. Tests do without. */
const settingFiles = () =>
  process.env.QUZO_TESTS ? [] : ['.env', '.env.local', '.env.production', '.env.production.local']
const sources = ['src', 'service', 'public', 'index.html', 'vite.config.ts', 'package-lock.json']

/** Builds the app and its service unless this copy's build is of the same sources. Gives the two folders. */
export function build() {
  const copy = process.env.QUZO_COPY ?? 'main'
  const app = join('.build', `app-${copy}`)
  const service = join('.build', `service-${copy}`)
  const mark = join(service, '.built-from')
  const wanted = fingerprint()
  if (!existsSync(mark) || readFileSync(mark, 'utf8') !== wanted) {
    console.log('Building …')
    const failure = 'The app could not be built; the reason stands above.'
    run(`npx vite build --logLevel error --outDir ${app}`, failure)
    run(`npx vite build --logLevel error --ssr service/server/server.ts --outDir ${service}`, failure)
    writeFileSync(mark, wanted)
  }
  return { app, service }
}

/** The local service shares a signing key with the app. Where no setting names one, this folder gets one of its own. */
export function lendStreamKey() {
  const namesKey = (file) => existsSync(file) && /^VITE_STREAM_KEY=/m.test(readFileSync(file, 'utf8'))
  if (process.env.VITE_STREAM_KEY || settingFiles().some(namesKey)) return
  const file = join('.data', 'stream-key')
  mkdirSync('.data', { recursive: true })
  if (!existsSync(file)) writeFileSync(file, randomBytes(16).toString('hex'), { mode: 0o600 })
  process.env.VITE_STREAM_KEY = readFileSync(file, 'utf8')
}

function fingerprint() {
  const settings = Object.entries(process.env).filter(([name]) => name.startsWith('VITE_'))
  const hash = createHash('sha256').update(JSON.stringify(settings))
  for (const source of [...settingFiles(), ...sources].filter(existsSync)) {
    for (const file of filesOf(source)) hash.update(file).update(readFileSync(file))
  }
  return hash.digest('hex')
}

function filesOf(source) {
  if (source.includes('.')) return [source]
  const entries = readdirSync(source, { recursive: true, withFileTypes: true }).filter((entry) => entry.isFile())
  return entries.map((entry) => join(entry.parentPath, entry.name)).toSorted()
}
