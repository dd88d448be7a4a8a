import { readFileSync } from 'node:fs'
import { join } from 'node:path'
import { gzipSync } from 'node:zlib'

export const START_AIM = 120

/**
 * Kilobytes that a phone must load before the app starts: the scripts that the built page names, compressed. The home
 * page's own files travel beside them and hold nothing up.
 */
export function startScript(app) {
  const page = readFileSync(join(app, 'index.html'), 'utf8')
  const tags = page.match(/<(?:script|link) [^>]+>/g).filter((tag) => !tag.includes('fetchpriority="low"'))
  const paths = tags.flatMap((tag) => /(?:src|href)="([^"]+\.js)"/.exec(tag)?.[1] ?? [])
  const scripts = paths.map((path) => readFileSync(join(app, path)))
  return Math.round(scripts.reduce((sum, script) => sum + gzipSync(script, { level: 9 }).length, 0) / 1024)
}
