// Checks that the app and the service name pages by link('/…') alone, which knows the paths and encodes the queries.
import { readdirSync, readFileSync } from 'node:fs'
import { join } from 'node:path'

const files = ['src', 'service']
  .flatMap((tree) => readdirSync(tree, { recursive: true }).map((file) => join(tree, file)))
  .filter((file) => /(?<!\.test)\.(ts|vue)$/.test(file))
  .filter((file) => !/(config.link|queries)\.ts$/.test(file))

/** Types name them, too: `usePageQuery<'/…'>`, `PageQueries['/…']`. */
const loosePath =
  /(?<!(?:\blink\(|Query<|\bPageQueries\[)\s*)(?<quote>['"`])\/(?:sub|subView|pages)\/[\w-]+\/[\w$].*?\k<quote>/g

for (const file of files) {
  const text = readFileSync(file, 'utf8')
  for (const { 0: path, index } of text.matchAll(loosePath)) {
    const line = text.slice(0, index).split('\n').length
    console.log(
      `${file}:${line}: ${path} names a page: write link('/…', { … }), which checks the path and encodes the query`,
    )
    process.exitCode = 1
  }
}
