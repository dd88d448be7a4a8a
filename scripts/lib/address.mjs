import { networkInterfaces } from 'node:os'
import { parseArgs } from 'node:util'
import { giveUp } from './machine.mjs'

/** The port asked for: `npm start -- --port 5000`, or PORT in the environment. */
export function wantedPort() {
  const { values } = parseArgs({ options: { port: { type: 'string' } }, strict: false })
  const port = Number(values.port ?? process.env.PORT ?? 8787)
  return port > 0 && port < 65536 ? port : giveUp('A port is a number below 65536: npm start -- --port 8787')
}

/** Only this machine gets in, unless `--host` names an address to listen on; alone it stands for all of them. */
export function wantedHost() {
  const at = process.argv.findIndex((word) => /^--host(=|$)/.test(word))
  if (at < 0) return '127.0.0.1'
  const named = process.argv[at].split('=')[1] ?? process.argv[at + 1]
  return named && !named.startsWith('-') ? named : '0.0.0.0'
}

/** Where a phone in the same network finds this machine. */
function outerAddresses() {
  const host = wantedHost()
  const all = Object.values(networkInterfaces()).flat()
  const outer = all.filter(({ family, internal }) => family === 'IPv4' && !internal).map(({ address }) => address)
  return outer.filter((address) => [address, '0.0.0.0'].includes(host))
}

const forPhones = (port) => outerAddresses().map((address) => `\nOn a phone in this network: http://${address}:${port}`)

export const greet = (port, { cast, SMS_CODE }) =>
  console.log(`
QUZO runs at http://localhost:${port}${forPhones(port).join('')}

Log in with the phone number ${cast.enrolled.phone}
  SMS code ${SMS_CODE}, or password ${cast.enrolled.password}
The web site shows a code to scan at http://localhost:${port}/@w/main/www.quzo.example/login.html

Ctrl+C ends it.`)
