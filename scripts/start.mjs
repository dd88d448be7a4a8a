// Builds the app where needed and serves it together with its services.
import { resolve } from 'node:path'
import { pathToFileURL } from 'node:url'
import { greet, wantedHost, wantedPort } from './lib/address.mjs'
import { build, lendStreamKey } from './lib/build.mjs'
import { giveUp, prepare } from './lib/machine.mjs'

prepare()
lendStreamKey()
const { app, service } = build()
/**
 * Imported only now, because build() tells where the server lies.
 */
const { serve, ...people } = await import(pathToFileURL(resolve(service, 'server.js')))

const wanted = wantedPort()
let port = wanted
// listens() reads `port` anew at each try, so counting up here moves it to the next one.
while (!(await listens())) port++
if (port !== wanted) console.log(`Port ${wanted} is taken by another program, so this copy uses ${port}.`)
greet(port, people)

async function listens() {
  try {
    return await serve({ app, port, host: wantedHost(), controls: process.argv.includes('--controls') })
  } catch (error) {
    // Null asks for the next port. From 8787 on, the last try is 8837; if that is taken too, the
    // error ends the command.
    if (error.code === 'EADDRINUSE' && port < wanted + 50) return null
    if (error.code === 'EACCES')
      giveUp(`Port ${port} is reserved by the system. Choose another: npm start -- --port 8787`)
    throw error
  }
}
