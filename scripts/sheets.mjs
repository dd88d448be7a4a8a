// Walks over the pages of some rooms, or of all, and lays their screenshots side by side: full, empty and failed.
import { spawnSync } from 'node:child_process'
import { existsSync, mkdirSync, readdirSync, readFileSync, rmSync } from 'node:fs'
import { join } from 'node:path'
import { chromium, prepare } from './lib/machine.mjs'

const PAGES_PER_SHEET = 4
const states = ['full', 'empty', 'failed']
const shots = join('.build', 'shots')
const sheets = join('.build', 'sheets')

prepare()
// Emptied first, or pictures of an earlier walk would be laid out among the new ones.
for (const folder of [shots, sheets]) {
  rmSync(folder, { recursive: true, force: true })
  mkdirSync(folder, { recursive: true })
}

// An argument is a room, or any part of a page's path.
const only = process.argv
  .slice(3)
  .map((word) => (existsSync(join('src', 'features', word)) ? `\\b${word}: ` : word))
  .join('|')
/**
 * Words are joined as alternatives: a room `exam` and a word `foo` give `\bexam: |foo`. Without
 * words there is no --grep, and the whole walk runs.
 */
const walk = ['playwright', 'test', 'everyPage', '--retries=0', '--reporter=dot', ...(only ? ['--grep', only] : [])]
// A failed walk sets the exit code but doesn't stop the script, so its pictures still reach the
// sheets. The status is null when the walk ended by a signal or never started, which counts as 1.
process.exitCode = spawnSync('npx', walk, { stdio: 'inherit', env: { ...process.env, QUZO_SHOTS: shots } }).status ?? 1

const playwright = await import('@playwright/test')
const browser = await playwright.chromium.launch({ executablePath: chromium() })
/**
 * Half of the width is 990, enough for three pictures of 320 with their margins: 3 × 324 + 8 =
 * 980.
 */
const page = await browser.newPage({ viewport: { width: 1980, height: 600 } })

for (const room of readdirSync(shots)) {
  const files = readdirSync(join(shots, room))
  // Files are named "<path> <state>.png", so up to three of them fold into one path.
  const paths = [...new Set(files.map((file) => file.split(' ')[0]))]
  const picture = (file) =>
    files.includes(file) ? `<img src="data:image/png;base64,${readFileSync(join(shots, room, file), 'base64')}">` : ''
  const figure = (path) =>
    `<figure><p>${decodeURIComponent(path)}</p>${states.map((state) => picture(`${path} ${state}.png`)).join('')}</figure>`

  // splice takes the paths away, which ends the loop: nine paths make sheets of 4, 4 and 1.
  for (let sheet = 1; paths.length; sheet++) {
    await page.setContent(`<style>
      body { display: grid; grid-template-columns: 1fr 1fr; margin: 0; background: #555; color: #fff; font: 14px sans-serif }
      figure, p { margin: 4px } img { width: 320px; margin-right: 4px }
    </style>${paths.splice(0, PAGES_PER_SHEET).map(figure).join('')}`)
    const path = join(sheets, `${room}-${sheet}.png`)
    await page.screenshot({ path, fullPage: true })
    console.log(path)
  }
}
await browser.close()
