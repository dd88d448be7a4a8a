import { createServer } from 'node:http'
import type { AddressInfo } from 'node:net'
import { serveContent, type ServiceOptions } from './router'

/** For tests: the services on a port of their own, until `close`. */
export async function startService(options: ServiceOptions = { controls: true }) {
  const server = createServer((call, answer) => void serveContent(call, answer, options))
  await new Promise<void>((resolve) => server.listen(0, '127.0.0.1', resolve))
  return { origin: `http://localhost:${(server.address() as AddressInfo).port}`, close: () => server.close() }
}
