// Prints the service calls that the local service doesn't answer yet, by group.
import { prepare } from './lib/machine.mjs'

prepare()
const { withModules } = await import('./lib/load.mjs')

const files = ['/src/config/api.ts', '/service/server/router.ts', '/service/protocol/params.ts']
await withModules(files, ({ api }, { isAnswered }, { tidy }) => {
  const paths = new Set(Object.values(api).flatMap((group) => Object.values(group).map(tidy)))
  const open = new Set([...paths].filter((path) => !isAnswered(path)))
  const answered = paths.size - open.size

  for (const [group, keys] of Object.entries(api)) {
    // A path that several groups share is named once, under the first of them.
    const missing = Object.entries(keys).filter(([, path]) => open.delete(tidy(path)))
    if (missing.length) console.log(`\n${group}`)
    for (const [key, path] of missing) console.log(`  ${key.padEnd(34)} ${path}`)
  }
  console.log(`\nanswered ${answered} of ${paths.size}`)
})
