import { createServer, type Server } from 'node:http'
import { appFiles } from './appFiles'
import { serveContent, type ServiceOptions } from './router'

interface Options extends ServiceOptions {
  /** Where the built app lies. */
  app: string
  port: number
  /** The address to listen on; by default only this machine gets in. */
  host?: string
}

/** Serves the built app and its services on one port. Rejects when the port is taken. */
export function serve({ app, port, host = '127.0.0.1', ...options }: Options): Promise<Server> {
  const serveApp = appFiles(app)
  const server = createServer((request, response) => {
    const isCall = request.url?.startsWith('/@w/')
    const served = isCall ? serveContent(request, response, options) : serveApp(request, response)
    served.catch((error: unknown) => {
      console.error(error)
      if (!response.headersSent) response.writeHead(500)
      response.end()
    })
  })
  return new Promise((resolve, reject) => server.once('error', reject).listen(port, host, () => resolve(server)))
}

export { cast, SMS_CODE } from '../world/people/people'
