import { createHash } from 'node:crypto'
import { readdirSync, readFileSync, writeFileSync } from 'node:fs'
import { join, sep } from 'node:path'
import type { Plugin } from 'vite'

const WORKER = '/serviceWorker.js'

/** Writes the service worker of a build, with the list of the files it keeps. */
export const offlineFiles = (): Plugin[] => [
  {
    name: 'offline-files',
    apply: (_, { command, isSsrBuild }) => command === 'build' && !isSsrBuild,
    writeBundle({ dir }) {
      const entries = readdirSync(dir!, { recursive: true, withFileTypes: true }).filter((entry) => entry.isFile())
      const paths = entries.map((entry) => join(entry.parentPath, entry.name)).toSorted()
      const build = createHash('sha256')
      for (const path of paths) build.update(path).update(readFileSync(path))

      const files = paths.map((path) => path.slice(dir!.length).replaceAll(sep, '/').replace('/index.html', '/'))
      const known = `const BUILD = '${build.digest('hex').slice(0, 12)}'\nconst FILES = ${JSON.stringify(files)}\n`
      writeFileSync(join(dir!, WORKER), known + readFileSync('src/app/offline/worker.js', 'utf8'))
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
