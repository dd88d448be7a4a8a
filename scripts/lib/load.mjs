import { createServer } from 'vite'

/** Runs a function on TypeScript modules of the project, as in `withModules(['/src/config/api.ts'], …)`. */
export async function withModules(files, use) {
  const server = await createServer({
    server: { middlewareMode: true, ws: false, watch: null },
    appType: 'custom',
    logLevel: 'error',
    optimizeDeps: { noDiscovery: true, include: [] },
  })
  try {
    return await use(...(await Promise.all(files.map((file) => server.ssrLoadModule(file)))))
  } finally {
    await server.close()
  }
}
