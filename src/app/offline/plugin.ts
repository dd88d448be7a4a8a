import type { Plugin } from 'vite'
import { VitePWA } from 'vite-plugin-pwa'

const name = 'serviceWorker.js'

/** Writes the service worker of a build, with the list of the files it keeps. */
export const offlineFiles = (): Plugin[] => [
  ...VitePWA({
    strategies: 'injectManifest',
    srcDir: 'src/app/offline',
    filename: name,
    manifest: false,
    injectRegister: false,
    injectManifest: {
      globPatterns: ['**/*'],
      globIgnores: ['importmap.json'], // which the page holds
      dontCacheBustURLsMatching: /^assets\//, // whose names change with their content
    },
  }),
  {
    name: 'no-offline-files',
    apply: 'serve',
    configureServer({ middlewares }) {
      // Takes over from the worker of a built app that ran at this address, and leaves everything to the network.
      middlewares.use(`/${name}`, (_, response) => {
        response.setHeader('content-type', 'text/javascript').end("addEventListener('install', () => skipWaiting())")
      })
    },
  },
]
