// Checks format, lint rules and types.
import { checks } from './lib/checks.mjs'
import { prepare } from './lib/machine.mjs'

prepare()
await Promise.all(checks())
