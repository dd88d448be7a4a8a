// @vitest-environment node
import { appendFileSync, mkdtempSync, readFileSync, rmSync, writeFileSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { beforeEach, expect, test } from 'vitest'
import { config } from '@/config'
import { addChanges, readState, writeState } from './stateFile'

let file: string
beforeEach(() => {
  const folder = mkdtempSync(join(tmpdir(), 'quzo-'))
  file = join(folder, 'world.json')
  return () => rmSync(folder, { recursive: true })
})

const letters = (...texts: string[]) => texts.map((text, at) => ({ id: at + 1, text }))

test('rows that change, come and go are found again, also behind a line that was cut off', () => {
  const world = { rows: { letters: letters('a', 'b', 'c', 'd') as object[], notes: [] as object[] }, clockShift: 0 }
  const kept = { ...world, rows: world.rows as never }
  let saved = writeState(file, kept)
  const steps = [
    () => Object.assign(world.rows.letters[1]!, { text: 'B' }),
    () => world.rows.letters.splice(0, 1),
    () => (world.rows.letters.push({ id: 5, text: 'e\n' }), world.rows.notes.push({ id: 1 })),
    () => world.rows.letters.reverse(),
    () => world.rows.letters.splice(1, 3),
    () => (kept.clockShift = 5000),
  ]
  for (const step of steps) {
    step()
    saved = addChanges(file, saved, kept, ['letters', 'notes'])
    expect(readState(file)).toEqual(kept)
  }
  appendFileSync(file, readFileSync(file, 'utf8').trimEnd().split('\n').at(-2)!.slice(0, -9))
  expect(readState(file)).toEqual(kept)
})

test('a file of an earlier release is read, and one that grows with every change is written anew in time', () => {
  const world = { rows: { letters: letters('a') }, clockShift: 7 }
  writeFileSync(file, JSON.stringify(world))
  expect(readState(file)).toEqual(world)

  let saved = writeState(file, world)
  for (let turn = 0; turn < 40; turn++) {
    world.rows.letters[0]!.text = String(turn).repeat(50_000)
    saved = addChanges(file, saved, world, ['letters'])
  }
  expect(readFileSync(file).length).toBeLessThan(2_000_000)
  expect(readState(file)).toEqual(world)
})

test('a build for other hosts finds the pictures of a kept world at its own', () => {
  const pictured = (host: string) => ({ rows: { letters: letters(`<img src="${host}/a.png">`) }, clockShift: 0 })
  const { staticUrl } = config.hosts
  writeState(file, pictured(staticUrl))
  writeFileSync(file, readFileSync(file, 'utf8').replaceAll(staticUrl, 'https://pictures.example.org'))
  expect(readState(file)).toEqual(pictured(staticUrl))
})
