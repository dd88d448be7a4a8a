// Checks that a room imports only rooms that stand before it in the order that the architecture names. The types of
// service calls are everybody's.
import { readdirSync, readFileSync } from 'node:fs'
import { dirname, join, resolve, sep } from 'node:path'

const rooms = resolve('src/features')
const architecture = readFileSync('docs/architecture.md', 'utf8')
const [, list] = /### The order of the rooms.*?```\n(.*?)```/s.exec(architecture)
const order = list.split('<').map((room) => room.trim())

function complain(text) {
  console.log(text)
  process.exitCode = 1
}

for (const room of readdirSync(rooms))
  if (!order.includes(room)) complain(`${room} stands in no place yet: add it to the order in docs/architecture.md`)

/** The room of an import, or nothing where it leads elsewhere. */
function roomOf(path, file) {
  const target = path.startsWith('.') ? resolve(dirname(file), path) : resolve(path.replace(/^@/, 'src'))
  const [room, ...rest] = target.startsWith(rooms + sep) ? target.slice(rooms.length + 1).split(sep) : []
  return rest.join() === 'calls' ? undefined : room
}

const files = readdirSync(rooms, { recursive: true }).filter((file) => /(?<!\.test)\.(ts|vue)$/.test(file))

for (const file of files) {
  const [room] = file.split(sep)
  for (const [index, line] of readFileSync(join(rooms, file), 'utf8').split('\n').entries())
    for (const [, path] of line.matchAll(/'((?:@\/features|\.\.)\/[^']+)'/g)) {
      const other = roomOf(path, join(rooms, file))
      if (order.indexOf(other) > order.indexOf(room))
        complain(
          `${join('src/features', file)}:${index + 1}: ${other} stands above ${room}: open its page by path, or move down what both need`,
        )
    }
}
