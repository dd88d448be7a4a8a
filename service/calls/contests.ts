/*
 * Runs the contests from listing through sign-up to the start of a paper. Lists are worked out
 * against the world's clock, and texts for dates and live lessons are built by the helpers at the
 * top. Signing up adds to the world's sign-ups, takesPart decides whether somebody is in, and
 * STARTEXAM needs that before it opens an attempt. Attempts are stored as paper logs that carry
 * the contest's actId.
 */
import { api } from '@/config/api'
import { handlers, refuse } from '../protocol/answers'
import { num, paged } from '../protocol/params'
import { begin } from '../world/bank/attempt'
import { hasBank } from '../world/bank/bank'
import { CONTEST, paperOf } from '../world/bank/papers'
import { paperLogs } from '../world/bank/paperLogs'
import { contests, contestTypes, signUps, takesPart, type Contest } from '../world/contests'
import { teacher } from '../world/people'
import { timeText } from '../world/time'
import type { World } from '../world/world'

/** "2月9日 09:00" */
function dateText(time: number) {
  const date = new Date(time)
  // Characters 11 to 15 of the time text are the hours and minutes. Months count from 0, hence the
  // 1 added.
  return `${date.getMonth() + 1}月${date.getDate()}日 ${timeText(date).slice(11, 16)}`
}

const clockText = (time: number) => timeText(new Date(time)).slice(11, 16)

/**
 * Throws the refusal instead of returning it, so callers can use the contest without a check.
 */
const contestOf = (world: World, actId: unknown) => {
  const contest = contests(world).find((each) => each.actId === num(actId))
  if (!contest) throw refuse('NO_ACT', '没有找到这场考试')
  return contest
}

const states = ['not_start', 'running', 'over'] as const

/**
 * The number is also the index into states. The end is tested first, since a contest that is over
 * has started as well. Both comparisons are strict: a start exactly now still gives 0, and an end
 * exactly now gives 1.
 */
const stateOf = ({ start, end }: Contest, now: number) => (end < now ? 2 : start < now ? 1 : 0)

const liveOf = ({ title, live }: Contest) => ({ title: `${title} 试题讲解`, time: dateText(live) })

export default handlers({
  [api.NewMock.ACTLIST]: ({ world, learner, params }) => {
    const { subjectPath } = params
    const now = world.ms
    // Contests stay listed for 6e8 milliseconds after their end, a little under seven days. false
    // counts as 0 and true as 1, so those not yet over come first, and within both halves the
    // earlier start leads.
    const offered = contests(world)
      .filter(({ end, type }) => hasBank(subjectPath) && type !== 'mockExam' && end > now - 6e8)
      .sort((one, other) => Number(one.end < now) - Number(other.end < now) || one.start - other.start)
    const { datas, ...pages } = paged(offered, params)
    return {
      ...pages,
      datas: datas.map((contest) => ({
        id: contest.id,
        relateActId: contest.actId,
        title: contest.title,
        startDate: dateText(contest.start),
        endDate: clockText(contest.end),
        actStatus: stateOf(contest, now),
        reserved: takesPart(world, learner, contest, subjectPath),
        courses: [
          { chapterName: liveOf(contest).title, teacherName: teacher.name, zhiboTime: liveOf(contest).time, skuId: 0 },
        ],
      })),
    }
  },

  [api.NewMock.MYRECORD_NEW]: ({ world, me, params }) => {
    const { subjectPath, type } = params
    const now = world.ms
    // Unlike the offered list, this one has no time limit and doesn't leave out 'mockExam', so old
    // contests remain in the record.
    const own = contests(world)
      .filter((contest) => hasBank(subjectPath) && takesPart(world, me, contest, subjectPath))
      .filter((contest) => !type || contest.type === type)
    const { datas, ...pages } = paged(own, params)
    return {
      ...pages,
      datas: datas.map((contest) => {
        const actTime = `${dateText(contest.start)}-${clockText(contest.end)}`
        return {
          id: contest.actId,
          title: contest.title,
          typeName: contestTypes[contest.type],
          actState: states[stateOf(contest, now)],
          actTime,
          paperList: [{ time: actTime }],
          zhiboList: contest.type === 'mock' ? [liveOf(contest)] : [],
        }
      }),
    }
  },

  [api.NewMock.SIGNUP]: ({ world, me, params: { actId, subjectPath } }) => {
    const contest = contestOf(world, actId)
    if (contest.end < world.ms) return refuse('ACT_END', '考试已结束')
    // Somebody who already takes part isn't added again, so repeating the call changes nothing.
    if (!takesPart(world, me, contest, subjectPath)) signUps(world).add({ learnerId: me.id, actId: contest.actId })
  },

  // Who comes back finds the attempt that is open. After the contest its papers are there to practise.
  [api.NewMock.STARTEXAM]: ({ world, me, params: { actId, paperId, subjectPath, isRedo } }) => {
    const contest = contestOf(world, actId)
    // The paper must belong to this contest; otherwise this is false, and the refusal below is the
    // same as for somebody who hasn't signed up.
    const paper = contest.paperIds.includes(num(paperId)) && paperOf(world, paperId)
    const now = world.ms
    if (!paper || !takesPart(world, me, contest, subjectPath)) return refuse('NO_AUTH', '请先报名')
    if (contest.start > now) return refuse('NOT_START', '考试未开始')

    // Both ids must match, so attempts at the same paper outside this contest don't count.
    const own = paperLogs(world, me).filter((log) => log.actId === contest.actId && log.dataId === paper.id)
    const open = own.find(({ workState }) => workState !== 'End')
    if (open) return open.id
    // While the contest runs, a finished paper can be started again with isRedo 'Y' alone. Once it
    // is over, this no longer holds anyone back.
    if (own.length && contest.end > now && isRedo !== 'Y') return refuse('EXAM_END', '您已经交卷')

    const { paperName, groups, duration } = paper
    const item = { subjectPath, paperType: CONTEST, dataId: paper.id, paperName, groups, duration }
    // With papers 11, 12 and 13, paper 12 leads on to 13, and 13 reads past the end and gives
    // undefined, so the last paper has no successor.
    const next = contest.paperIds[contest.paperIds.indexOf(paper.id) + 1]
    const log = begin({ ...item, learnerId: me.id, testModel: 'Exam', actId: contest.actId, lkPaperId: next }, now)
    return paperLogs(world).add(log).id
  },
})
