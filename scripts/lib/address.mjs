import { parseArgs } from 'node:util'
import { giveUp } from './machine.mjs'

/** The port asked for: `npm start -- --port 5000`, or PORT in the environment. */
export function wantedPort() {
  const { values } = parseArgs({ options: { port: { type: 'string' } }, strict: false })
  const port = Number(values.port ?? process.env.PORT ?? 8787)
  return port > 0 && port < 65536 ? port : giveUp('A port is a number below 65536: npm start -- --port 8787')
}

export const greet = (port, { cast, SMS_CODE }) =>
  console.log(`
QUZO runs at http://localhost:${port}

Log in with the phone number ${cast.enrolled.phone}
  SMS code ${SMS_CODE}, or password ${cast.enrolled.password}
The web site shows a code to scan at http://localhost:${port}/@w/main/www.quzo.example/login.html

Ctrl+C ends it.`)
