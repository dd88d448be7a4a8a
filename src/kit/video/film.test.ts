import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { useWireTable } from '@/kit/network/wire'
import { fakeVideo } from './fakeVideo'
import { Film } from './film'

const source = { url: 'https://films.example/one.mp4' }
const films: Film[] = []

function makeFilm(duration?: number) {
  const told: unknown[] = []
  const tell = (what: unknown) => told.push(what)
  const film = new Film({ onState: tell, onSecond: tell, onFailure: ({ errCode }) => tell(errCode) })
  films.push(film)
  document.body.append(film.element)
  return { film, told, ...fakeVideo(film.element, duration) }
}

beforeEach(() => {
  vi.useFakeTimers()
  useWireTable({ base: 'http://localhost/@w', hosts: ['films.example'] })
})
afterEach(() => {
  for (const film of films.splice(0)) film.dispose()
  vi.useRealTimers()
})

it('tells every second at triple speed, only the landing of a seek, and no pause before the end', async () => {
  const { film, told, run } = makeFilm(50)
  film.setSpeed(3)
  film.load(source)
  await run(1)
  film.seekTo(47)
  await run(2)
  expect(told).toEqual(['start', 1, 2, 3, 47, 48, 49, 50, 'complete'])
})

it('tells nothing more of a source that was replaced, and no pause before the first start', async () => {
  const { film, told, run } = makeFilm()
  film.load(source)
  await run(1)
  film.pause()
  film.load(source)
  film.pause()
  await run(2)
  film.start()
  await run(1)
  expect(told).toEqual(['start', 1, 'start', 1])
})

it.each([
  [30, 30],
  [90, 0],
])('asked to start at %i of 90 seconds, starts at %i', async (asked, position) => {
  const { film, run } = makeFilm()
  film.load(source, asked)
  await run(1)
  expect(film.state.position).toBe(position + 1)
})

it('plays silently until the next touch when the browser refuses sound', async () => {
  const { film, told, run } = makeFilm()
  vi.spyOn(film.element, 'play').mockRejectedValueOnce(new DOMException('', 'NotAllowedError'))
  film.load(source)
  await run(0)
  expect([told, film.element.muted]).toEqual([['start'], true])
  document.dispatchEvent(new Event('pointerup'))
  expect(film.element.muted).toBe(false)
})

it('gives the sound up to a film that starts', async () => {
  const [first, second] = [makeFilm(), makeFilm()]
  first.film.load(source)
  await first.run(0)
  second.film.load(source)
  await second.run(0)
  expect([first.told, second.told]).toEqual([['start', 'pause'], ['start']])
})

it.each([
  [{ url: 'https://elsewhere.example/one.mp4' }, 'UNREACHABLE'],
  [{}, 'NO_SOURCE'],
])('fails aloud for %o', async (broken, code) => {
  const { film, told, run } = makeFilm()
  film.load(broken)
  await run(0)
  expect([told, film.state.phase]).toEqual([[code], 'failed'])
})

it('gives a stalled film up, and tries again where it stopped', async () => {
  const { film, told, run } = makeFilm()
  film.load(source, 30)
  await run(0)
  film.element.dispatchEvent(new Event('waiting'))
  await vi.advanceTimersByTimeAsync(21_000)
  film.retry()
  await run(0)
  expect(told.filter((each) => typeof each === 'string')).toEqual(['start', 'pause', 'TIMEOUT', 'start'])
  expect(film.element.currentTime).toBe(30)
})
