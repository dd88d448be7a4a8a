import { createServer, type Server } from 'node:http'
import { appFiles } from './appFiles'
import { serveContent } from './router'
import { saveNow } from './worlds'

interface Options {
  /** Where the built app lies. */
  app: string
  port: number
}

/** Serves the built app and its services on one port. Rejects when the port is taken. */
export function serve({ app, port }: Options): Promise<Server> {
  const serveApp = appFiles(app)
  const server = createServer((request, response) => {
    const serveIt = request.url?.startsWith('/@w/') ? serveContent : serveApp
    serveIt(request, response).catch((error: unknown) => {
      console.error(error)
      if (!response.headersSent) response.writeHead(500)
      response.end()
    })
  })
  for (const signal of ['SIGINT', 'SIGTERM'] as const) {
    process.once(signal, () => {
      saveNow()
      process.exit()
    })
  }
  return new Promise((resolve, reject) => server.once('error', reject).listen(port, () => resolve(server)))
}

export { cast, SMS_CODE } from '../world/people'
