import { readFile } from 'node:fs/promises'
import type { Plugin } from 'vite'

const gallery = '/src/app/gallery/gallery.html'

/** Puts the local service into Vite's own server. An edit of the service works at the next call, its world stays. */
export const localService = (): Plugin => ({
  name: 'local-service',
  apply: 'serve',
  config: ({ server }) => ({
    server: {
      // Both "localhost" and "127.0.0.1" reach this host; who may call, the service says itself.
      host: server?.host ?? '127.0.0.1',
      cors: false,
      // A build or a learner's tap is no reason to load the page again.
      watch: { ignored: ['**/.build/**', '**/.data/**', '**/test-results/**'] },
    },
  }),
  configureServer(server) {
    const load = <Module>(file: string) => server.ssrLoadModule(file) as Promise<Module>

    server.middlewares.use(async (request, response, next) => {
      const [path] = request.url!.split('?')
      try {
        if (path!.startsWith('/@w/')) {
          const { serveContent } = await load<typeof import('./router')>('/service/server/router.ts')
          await serveContent(request, response)
        } else if (path === '/' || request.url === gallery) {
          const { withWire } = await load<typeof import('./page')>('/service/server/page.ts')
          const file = path === gallery ? `.${gallery}` : 'index.html'
          const html = await server.transformIndexHtml(path!, await readFile(file, 'utf8'))
          response.setHeader('content-type', 'text/html').end(withWire(html, request.headers.host))
        } else next()
      } catch (error) {
        next(error)
      }
    })
  },
})
