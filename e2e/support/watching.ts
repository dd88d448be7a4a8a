import { config } from '@/config'
import { api } from '@/config/api'
import type { ChapterNode } from '@/features/course/calls'
import { cast } from '../../service/world/people/people'
import { expect, type Learner } from './learner'

export const playPage = (courseId: number, courseItemId: number) =>
  `/subView/course/main/play/play?courseId=${courseId}&courseItemId=${courseItemId}`

/** The player on the learner's top page, and its controls. */
export function playerOf({ top }: Learner) {
  const box = top.getByLabel('播放器')
  const film = box.locator('video')
  const second = () => film.evaluate((video: HTMLVideoElement) => video.currentTime)
  return {
    film,
    second,
    reaches: (wanted: number) => expect.poll(second, { timeout: 40_000, intervals: [100] }).toBeGreaterThan(wanted),
    shows: (name: string) => expect(film).toHaveAttribute('src', new RegExp(name)),
    /** The controls hide while the film runs, and a tap for them would race with that. */
    press: (name: string) => box.getByRole('button', { name, exact: true, includeHidden: true }).dispatchEvent('click'),
    skipTo: (wanted: number) => film.evaluate((video: HTMLVideoElement, to) => (video.currentTime = to), wanted),
  }
}

/** A stopwatch of the test's own for each film, which lasts over reloads. Start it before the app. */
export async function timeFilms({ page }: Learner) {
  await page.addInitScript(() => {
    const running = new Map<HTMLVideoElement, { name: string; since: number }>()
    function stop(video: HTMLVideoElement) {
      const run = running.get(video)
      running.delete(video)
      if (run) sessionStorage[run.name] = Number(sessionStorage[run.name] ?? 0) + (performance.now() - run.since) / 1000
    }
    function start({ target }: Event) {
      const video = target as HTMLVideoElement
      if (running.has(video)) return
      running.set(video, { name: video.src.replace(/.*\/(.*)-\d+\.mp4.*/, '$1'), since: performance.now() })
      for (const end of ['pause', 'emptied']) video.addEventListener(end, () => stop(video))
    }
    document.addEventListener('playing', start, true)
    addEventListener('pagehide', () => running.forEach((_, video) => stop(video)))
  })
  return (film: string) => page.evaluate((name) => Number(sessionStorage[name] ?? 0), film)
}

/** The seconds that the service holds for a lesson. */
export async function secondsHeld({ page, world }: Learner, lesson: number, token: string = cast.tokens.live) {
  const address = `/@w/${world.name}/${new URL(config.newReqHost).host}/${api.NewCourse.COURSE_SHIPIN_LIST}`
  const answer = await page.request.post(address, { form: { courseId: Math.floor(lesson / 100), token } })
  const all = (nodes: ChapterNode[]): ChapterNode[] => nodes.flatMap((node) => [node, ...all(node.children ?? [])])
  return all((await answer.json()).model).find(({ id }) => id === lesson)!.userStudyDuration
}

/** Logs carry whole seconds, and the stopwatch of a busy machine is late. */
export async function expectHeld(held: () => Promise<number>, watched: number, slack = 1.5) {
  expect(watched).toBeGreaterThan(2)
  await expect.poll(async () => Math.abs((await held()) - watched)).toBeLessThan(slack)
}
