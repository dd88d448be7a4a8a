// Builds the app and its service.
import { build } from './lib/build.mjs'
import { giveUp, prepare } from './lib/machine.mjs'
import { START_AIM, startScript } from './lib/startScript.mjs'

const needed = ['API', 'STUDY', 'CONF', 'AGREE', 'M', 'WWW', 'STATIC', 'LOG', 'PAY', 'AI', 'VOD', 'STORE']

prepare()
await findForgottenHosts()
const size = startScript(build().app)
console.log(`Start script: ${size} KB compressed, at most ${START_AIM} are allowed`)
if (size > START_AIM) giveUp('The start script is too large: load with import() what the first page can do without.')

/** A build that names none is for the local service. */
async function findForgottenHosts() {
  const { loadEnv } = await import('vite') // may have been installed just now
  const { VITE_STREAM_KEY: streamKey, ...named } = loadEnv('production', process.cwd(), [
    'VITE_HOST_',
    'VITE_STREAM_KEY',
  ])
  const forgotten = needed.map((host) => `VITE_HOST_${host}`).filter((host) => !/^https:\/\/./.test(named[host]))
  if (forgotten.length && Object.keys(named).length)
    giveUp(`These hosts have no https address yet: ${forgotten.join(', ')}. Name them in .env.local.`)
  if (Object.keys(named).length && !streamKey)
    console.log('VITE_STREAM_KEY is not set: on HarmonyOS the tutor will not answer.')
}
