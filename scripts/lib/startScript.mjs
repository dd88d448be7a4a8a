import { readFileSync } from 'node:fs'
import { join } from 'node:path'
import { gzipSync } from 'node:zlib'

const BUDGET = 120

/** What a phone must load before the app starts: the scripts that the built page names, in compressed kilobytes. */
export function startScript(app) {
  const page = readFileSync(join(app, 'index.html'), 'utf8')
  const scripts = [...page.matchAll(/(?:src|href)="([^"]+\.js)"/g)].map(([, path]) => readFileSync(join(app, path)))
  const size = Math.round(scripts.reduce((sum, script) => sum + gzipSync(script, { level: 9 }).length, 0) / 1024)
  return `${size} KB compressed, the aim is ${BUDGET}`
}
