// Serves the app and its services from their sources; an edit shows at once.
import { greet, wantedHost, wantedPort } from './lib/address.mjs'
import { lendStreamKey } from './lib/build.mjs'
import { prepare } from './lib/machine.mjs'

prepare()
lendStreamKey()
const { createServer } = await import('vite')
const server = await createServer({ server: { port: wantedPort(), host: wantedHost() } })
await server.listen()
greet(server.httpServer.address().port, await server.ssrLoadModule('/service/world/people/people.ts'))
