/*
 * Plays a learner with a fresh plan through the service calls and checks what the plan and the
 * study log then say. `newLearner` gives each test its own world, so nothing carries over between
 * them. `study` opens a group and reports on it, as one visit; time passes by moving the world's
 * clock.
 */
import { describe, expect, it } from 'vitest'
import { api } from '@/config/api'
import type { WordMark } from '@/features/vocabulary/calls'
import vocabulary from '../../calls/vocabulary/vocabulary'
import { caller } from '../../server/testCalls'
import { learners } from '../people/people'
import { DAY } from '../time'
import { World } from '../world'

async function newLearner() {
  const world = new World('words')
  const call = caller(world, learners(world).byId(1002)!, vocabulary)
  const plan = async () => (await call(api.Word.RAVELIN, { wordBookId: 2 })).model!
  const { planId } = await plan()
  // Five new words a day is also the most that a group takes, so one group uses up the day.
  await call(api.Word.SAVEPLAN, { planId, planReciteNum: 5, alertTime: '9:00' })
  const start = async () => (await call(api.Word.START, { planId, sortType: 'Order', forceSort: '1' })).model!

  /** Marks the first so many words of the next group as known. */
  async function study(known: number, report: 'Y' | 'N') {
    const { taskId, datas } = await start()
    const markAt = (index: number): WordMark => (index < known ? 'Study' : '')
    // The words go back as they came, with a mark added. An empty mark leaves a word open, and no
    // misses means that a due word counts as known.
    const data = JSON.stringify(datas.map((word, index) => ({ ...word, wordState: markAt(index), unknowNum: 0 })))
    await call(api.Word.REPORT, { taskId, data, report, duration: 60 })
  }
  return { world, call, plan, start, study }
}

describe('a word plan', () => {
  it('goes on with a group that was left where it was left, and counts its words once', async () => {
    const { plan, start, study } = await newLearner()
    await study(2, 'N')
    expect(await plan()).toMatchObject({ taskState: 'Process', reciteNum: 2 })
    // This opens a visit that is never reported. It has no seconds, so the duration of 2 below
    // comes from the two reports of 60 each.
    const { reciteNum, datas } = await start()
    expect(reciteNum).toBe(2)
    // 2001 and 2002 were marked in the first visit and aren't dealt again.
    expect(datas.map(({ wordId }) => wordId)).toEqual([2003, 2004, 2005])

    await study(3, 'Y')
    expect(await plan()).toMatchObject({ taskState: 'Finish', reciteNum: 5, reciteCnt: 5, duration: 2 })
  })

  it('has done with a group that was left after its last word', async () => {
    const { plan, study } = await newLearner()
    // The report says 'N', yet no word is left to mark, so there is nothing to go back to.
    await study(5, 'N')
    expect(await plan()).toMatchObject({ taskState: 'Finish', reciteNum: 5 })
  })

  it('asks for a word after one, two and four days, and then no more', async () => {
    const { world, call, plan, study } = await newLearner()
    const firstFive = async (wordState: 'Review' | 'Finish') => {
      const log = await call(api.Word.STUDYLOG, { wordBookId: 2, wordState, page: 1, startDate: '', endDate: '' })
      // Later groups bring new words that are under review as well. Without this filter they would
      // spoil the counts of five.
      return log.model!.datas.filter(({ wordId }) => wordId <= 2005)
    }
    await study(5, 'Y')
    for (const days of [1, 2, 4]) {
      expect(await firstFive('Review')).toHaveLength(5)
      world.clockShift += days * DAY
      // Ten covers a full group: five new words come first, then five due ones. The due words are
      // taken in the order in which they were learnt, so 2001 to 2005 get their turn before later
      // words that are due on the same day.
      await study(10, 'Y')
    }
    expect(await firstFive('Finish')).toHaveLength(5)
    // Studied on days 0, 1, 3 and 7.
    expect((await plan()).reciteDayCnt).toBe(4)
  })

  it('is closed to another learner', async () => {
    const { call } = await newLearner()
    // Plan 1 and group 1 do exist, seeded for `cast.enrolled`, so a missing row isn't what gives
    // this answer.
    expect((await call(api.Word.SORT_SAVE, { planId: 1, sortType: 'Disorder' })).resultCode).toBe('NOT_FOUND')
    expect((await call(api.Word.REPORTLIST, { taskId: 1, page: 1 })).resultCode).toBe('NOT_FOUND')
  })
})
