// Prints the rows of scripts/bench/, or of the files there whose names hold one of the given words.
import { readdirSync } from 'node:fs'
import { prepare } from './lib/machine.mjs'

prepare()
const { browser } = await import('./lib/slowPhone.mjs')

const words = process.argv.slice(3)
const files = readdirSync('scripts/bench').filter((file) => !words.length || words.some((word) => file.includes(word)))

const units = {
  ms: (time) => `${(time / 1000).toFixed(2)} s`,
  KB: (size) => `${size} KB`,
  '%': (share) => `${share.toFixed(1)} %`,
  MB: (size) => `${size.toFixed(1)} MB`,
}

function print({ what, value, aim, unit = 'ms' }) {
  const shown = units[unit]
  console.log(`${what.padEnd(38)}${shown(value).padStart(9)}   aim ${shown(aim)}${value > aim ? '   missed' : ''}`)
}

console.log()
for (const file of files) {
  try {
    const { default: measure } = await import(`./bench/${file}`)
    for (const row of await measure()) print(row)
  } catch (error) {
    console.error(`${file} could not be measured: ${error.message}`)
    process.exitCode = 1
  }
}

await browser.close()
process.exit()
