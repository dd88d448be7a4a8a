// Builds the app and its service.
import { build } from './lib/build.mjs'
import { prepare } from './lib/machine.mjs'
import { startScript } from './lib/startScript.mjs'

prepare()
const { app } = build()
console.log(`Start script: ${startScript(app)} KB compressed, the aim is 120`)
