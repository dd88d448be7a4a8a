import { createHash } from 'node:crypto'
import { readdirSync, readFileSync, writeFileSync } from 'node:fs'
import { extname, join, sep } from 'node:path'
import type { Plugin, Rolldown } from 'vite'

const WORKER = '/serviceWorker.js'

/** What weighs less, in bytes, travels in a parcel: hundreds of requests take a phone far longer than what they bring. */
const SMALL = 32_000

/** Writes the service worker of a build, with the list of the files it keeps. */
export const offlineFiles = (): Plugin[] => [
  {
    name: 'offline-files',
    apply: (_, { command, isSsrBuild }) => command === 'build' && !isSsrBuild,
    generateBundle: {
      order: 'post',
      handler(_options, bundle) {
        delete bundle['importmap.json'] // which the page holds
      },
    },
    writeBundle({ dir }, bundle) {
      const files = filesOf(dir!)
      const isSmall = (path: string) => path.startsWith('/assets/') && files.get(path)!.length < SMALL
      const paths = [...files.keys()]
      const small = paths.filter(isSmall)
      const roomOf = roomsIn(bundle)
      const parcels = [...new Set(small.map(roomOf))].map((room) => {
        const held = small.filter((path) => roomOf(path) === room)
        const bodies = held.map((path) => files.get(path)!)
        const path = `/assets/${room}-${hashOf(...bodies)}.txt` // which most hosts send compressed
        writeFileSync(join(dir!, path), Buffer.concat(bodies))
        return { path, sizes: Object.fromEntries(held.map((each, index) => [each, bodies[index]!.length])) }
      })

      const told = Object.entries({
        BUILD: hashOf(...[...files].flat()),
        FILES: paths.filter((path) => !isSmall(path)).map((path) => path.replace('/index.html', '/')),
        PARCELS: parcels,
      }).map(([name, value]) => `const ${name} = ${JSON.stringify(value)}\n`)
      writeFileSync(join(dir!, WORKER), told.join('') + readFileSync('src/app/offline/worker.js', 'utf8'))
    },
  },
  {
    name: 'no-offline-files',
    apply: 'serve',
    configureServer({ middlewares }) {
      // Takes over from the worker of a built app that ran at this address, and leaves everything to the network.
      middlewares.use(WORKER, (_, response) => {
        response.setHeader('content-type', 'text/javascript').end("addEventListener('install', () => skipWaiting())")
      })
    },
  },
]

const hashOf = (...contents: (string | Buffer)[]) => {
  const hash = createHash('sha256')
  for (const content of contents) hash.update(content)
  return hash.digest('hex').slice(0, 12)
}

function filesOf(folder: string) {
  const entries = readdirSync(folder, { recursive: true, withFileTypes: true }).filter((entry) => entry.isFile())
  const paths = entries.map((entry) => join(entry.parentPath, entry.name)).toSorted()
  return new Map(paths.map((path) => [path.slice(folder.length).replaceAll(sep, '/'), readFileSync(path)]))
}

/** A room's files share a parcel, so that an update brings only the rooms that it changed. The rest goes by its kind. */
function roomsIn(bundle: Rolldown.OutputBundle) {
  const rooms = new Map<string, string>()
  for (const file of Object.values(bundle)) {
    if (file.type !== 'chunk') continue
    const room = /[\\/]features[\\/](\w+)/.exec(file.moduleIds.at(-1) ?? '')?.[1]
    if (room) for (const name of [file.fileName, ...file.viteMetadata!.importedCss]) rooms.set(`/${name}`, room)
  }
  return (path: string) => rooms.get(path) ?? extname(path).slice(1)
}
