import { createServer } from 'node:http'
import type { AddressInfo } from 'node:net'
import { serveContent } from './router'

/** For tests: the services on a port of their own, until `close`. */
export async function startService() {
  const server = createServer((call, answer) => void serveContent(call, answer))
  await new Promise<void>((resolve) => server.listen(0, resolve))
  return { origin: `http://localhost:${(server.address() as AddressInfo).port}`, close: () => server.close() }
}
