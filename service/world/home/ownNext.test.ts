// @vitest-environment node
import { expect, test, vi } from 'vitest'
import { ownLives, statusOf } from '../courses/courses'
import { cast, learners } from '../people/people'
import { World } from '../world'
import { nextClass } from './ownNext'

test('home leads to the class that is on until it ends, then to the next one', () => {
  vi.useFakeTimers({ now: new Date(2026, 11, 28, 9, 30) })
  const world = new World('test')
  const learner = learners(world).byId(cast.enrolled.id)!
  const path = '1:103:163:'
  const [first, second] = ownLives(world, learner, path).filter(
    (plan) => plan.from !== '00:00' && statusOf(world, plan) === 'Expect',
  )
  const shown = () => nextClass(world, learner, path)!.title
  const titles = [first!, second!].map(({ name }) => name.split('：')[0])

  vi.setSystemTime(new Date(`${first!.day}T${first!.from}:30`))
  expect(shown()).toBe(titles[0])
  vi.setSystemTime(new Date(`${first!.day}T${first!.to}:59`).getTime() + 60_000)
  expect(shown()).toBe(titles[1])
  const onOlderHome = nextClass(world, learner, path, 'older')!
  expect(onOlderHome.url).toContain('/sub/course/main/info/info')
  vi.useRealTimers()
})
