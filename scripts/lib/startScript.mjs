import { readFileSync } from 'node:fs'
import { join } from 'node:path'
import { gzipSync } from 'node:zlib'

/** Kilobytes that a phone must load before the app starts: the scripts that the built page names, compressed. */
export function startScript(app) {
  const page = readFileSync(join(app, 'index.html'), 'utf8')
  const scripts = [...page.matchAll(/(?:src|href)="([^"]+\.js)"/g)].map(([, path]) => readFileSync(join(app, path)))
  return Math.round(scripts.reduce((sum, script) => sum + gzipSync(script, { level: 9 }).length, 0) / 1024)
}
