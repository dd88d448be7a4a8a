// Builds the app and its service.
import { build } from './lib/build.mjs'
import { giveUp, prepare } from './lib/machine.mjs'
import { START_AIM, startScript } from './lib/startScript.mjs'

prepare()
const size = startScript(build().app)
console.log(`Start script: ${size} KB compressed, at most ${START_AIM} are allowed`)
if (size > START_AIM) giveUp('The start script is too large: load with import() what the first page can do without.')
