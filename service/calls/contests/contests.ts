/*
 * Answers the calls about mock exam contests, from the schedule and a learner's own records to
 * sign-up, starting a paper and the rankings. A handler for one contest looks it up either by `id`
 * through `scheduled` or by `actId` through `contestOf`, and `found` turns a miss into a refusal.
 * Small helpers then shape the contest for the page, asking for its phase and whether the learner
 * takes part. Nothing is kept in this module: sign-ups and attempts are reached through `world`,
 * which each handler passes along.
 */
import { api } from '@/config/api'
import { contestPhases } from '@/config/kinds'
import type { CampaignContest, ContestRecord, ContestRow } from '@/features/contests/calls'
import { answer, handlers, refuse } from '../../protocol/answers'
import { list, num, paged } from '../../protocol/params'
import { shitisOf } from '../../world/bank/attempts/attempt'
import { giveUp, logsOf } from '../../world/bank/attempts/ownLogs'
import { rankingOf, type Result } from '../../world/bank/attempts/ranking'
import { type Paper } from '../../world/bank/papers/papers'
import { campaignOf, examOfPage } from '../../world/contests/contestCampaign'
import { sit } from '../../world/contests/contestEntries'
import { attemptsAt, mockPaperOf, statusWithoutAttempt } from '../../world/contests/contestPapers'
import {
  clockText,
  contestOf,
  contests,
  contestsOf,
  contestTypes,
  dateText,
  hasLecture,
  hoursOf,
  lectureIdOf,
  lectureName,
  lecturerOf,
  phaseOf,
  type Contest,
} from '../../world/contests/contests'
import { signUp, takesPart } from '../../world/contests/signUps'
import { teacherOf } from '../../world/courses/teachers'
import type { ExamRecord } from '../../world/exams/examRecords'
import type { Learner } from '../../world/people/people'
import { DAY, timeText } from '../../world/time'
import type { World } from '../../world/world'

/**
 * Throws the refusal instead of returning it, so that callers can use the result as a contest
 * within an expression.
 */
function found(contest: Contest | undefined) {
  if (!contest) throw refuse('NO_ACT', '没有找到这场考试')
  return contest
}

/**
 * Matches the contest's own `id`, although the two calls that use it name the parameter `actId`.
 * `rowOf` sends that same `id`, with the real `actId` beside it as `relateActId`.
 */
const scheduled = (world: World, mockId: unknown) => found(contests(world).find(({ id }) => id === num(mockId)))

/** What is to come, soonest first, and then the past week. */
const schedule = (world: World, subjectPath: string) =>
  contestsOf(world, subjectPath)
    .filter((contest) => hasLecture(contest) && contest.end > world.ms - 7 * DAY)
    .sort((one, other) => Number(one.end < world.ms) - Number(other.end < world.ms) || one.start - other.start)

/**
 * Gives one entry or none, so callers can map over it or read `[0]?.` without asking about the
 * lecture again.
 */
const livesOf = (contest: Contest) =>
  hasLecture(contest) ? [{ title: lectureName(contest), time: dateText(contest.live) }] : []

/**
 * `learner` may be null here. The teacher is looked up only for a contest with a lecture, and its
 * lecturer must then be a known teacher.
 */
const rowOf = (world: World, learner: Learner | null, contest: Contest): ContestRow => ({
  id: contest.id,
  relateActId: contest.actId,
  title: contest.title,
  startDate: dateText(contest.start),
  endDate: clockText(contest.end),
  actStatus: phaseOf(world, contest),
  reserved: takesPart(world, learner, contest),
  courses: livesOf(contest).map(({ title, time }) => ({
    chapterName: title,
    teacherName: teacherOf(lecturerOf(contest))!.name,
    zhiboTime: time,
    skuId: lectureIdOf(contest),
  })),
})

/**
 * Takes `startDate`, `endDate` and `courses` out of the row before the rest is spread, since the
 * campaign page reads the dates under other names and only the first lecture's title.
 */
const advertised = (exam: ExamRecord, { startDate, endDate, courses, ...row }: ContestRow): CampaignContest => ({
  ...row,
  subjectName: exam.title,
  subjectPath: exam.path,
  examStartTime: startDate,
  examEndTime: endDate,
  courseName: courses[0]?.chapterName ?? '',
})

/**
 * `id` is the `actId` here, unlike in `rowOf`. The phase serves as index into the three state
 * names, so phases have to stay numbered 0, 1, 2 in that order.
 */
const recordOf = (world: World, contest: Contest): ContestRecord => ({
  id: contest.actId,
  title: contest.title,
  typeName: contestTypes[contest.type],
  actState: (['not_start', 'running', 'over'] as const)[phaseOf(world, contest)],
  actTime: hoursOf(contest),
  paperList: contest.papers.map(({ paperName, duration }) => ({ time: `${paperName} ${duration} 分钟` })),
  zhiboList: livesOf(contest),
})

/**
 * Leaves `learnerId` out of what is sent. Sixteen characters keep a time such as `2030-05-01
 * 09:30:12` down to the minute.
 */
const shown = ({ name, img, score, endedAt }: Result) => ({
  name,
  img,
  score,
  endTime: timeText(new Date(endedAt)).slice(0, 16),
})

/**
 * Keeps the order of `paperIds` and skips papers without an open attempt, so the first element
 * belongs to the earliest named paper that has one.
 */
const openAttempts = (world: World, me: Learner, contest: Contest, paperIds: unknown[]) =>
  paperIds.flatMap((id) => attemptsAt(world, me, contest, { id: num(id) }).open ?? [])

/** A start names the first paper also where only the one that follows it is left to do. */
function paperToStart(world: World, me: Learner, contest: Contest, named: Paper, isRedo: boolean) {
  // `named` must be the very object out of `contest.papers`: for a copy `indexOf` gives -1, and
  // the first paper would pass for the next one.
  const next = contest.papers[contest.papers.indexOf(named) + 1]
  const isDone = (paper: Paper) => attemptsAt(world, me, contest, paper).handedIn
  // With paper A handed in and B not, naming A starts B. A redo stays with A, and so does a start
  // when both are handed in.
  const paper = next && !isRedo && isDone(named) && !isDone(next) ? next : named
  // A paper that was handed in can be taken again only after the contest; until then a redo is
  // refused too.
  if (isDone(paper) && phaseOf(world, contest) !== contestPhases.over) throw refuse('EXAM_END', '您已经交卷')
  return paper
}

/**
 * The statuses that keep a learner from starting, with the arguments for `refuse`. A status that
 * isn't listed lets the start go on.
 */
const closed: Record<string, [code: string, text: string]> = {
  book: ['NO_AUTH', '请先报名'],
  wait: ['NOT_START', '考试未开始'],
  end: ['ACT_END', '考试已结束'],
}

export default handlers({
  [api.NewMock.ACTLIST]: ({ world, learner, params }) => {
    const rows = schedule(world, params.subjectPath).map((each) => rowOf(world, learner, each))
    return paged(rows, params)
  },

  [api.NewMock.ACTLIST_DETAIL]: ({ world, learner, params }) => rowOf(world, learner, scheduled(world, params.actId)),

  [api.NewExam.MOCK_ACT_LIST]: ({ world, learner, params }) => {
    const exam = examOfPage(num(params.pageId))
    // `schedule` puts unfinished rounds first, so `rounds[0]` is the running or next one, or the
    // earliest of the past week if all are over. The refusal below guarantees that it exists.
    const rounds = exam ? schedule(world, exam.path).filter(({ isRound }) => isRound) : []
    if (!exam || !rounds.length) return refuse('NO_PAGE', '活动不存在或已下线')
    return {
      ...campaignOf(world, learner, exam, new Date(rounds[0]!.start)),
      relatedActs: rounds.map((each) => advertised(exam, rowOf(world, learner, each))),
    }
  },

  [api.NewMock.MYRECORD_NEW]: ({ world, me, params }) => {
    // Attempts count beside sign-ups, so a contest that was sat without signing up still shows
    // among the records.
    const sat = new Set(logsOf(world, me).map(({ actId }) => actId))
    // Sorting is stable, so the second sort only moves finished contests back and keeps nearest
    // first within both groups. With starts one day ago (over), in ten days and in three, the
    // order is three, ten, one day ago. An empty `type` lets every type through.
    const own = contestsOf(world, params.subjectPath)
      .filter((contest) => sat.has(contest.actId) || takesPart(world, me, contest))
      .filter(({ type }) => !params.type || type === params.type)
      .sort((one, other) => Math.abs(one.start - world.ms) - Math.abs(other.start - world.ms))
      .sort((one, other) => Number(one.end < world.ms) - Number(other.end < world.ms))
    return paged(
      own.map((contest) => recordOf(world, contest)),
      params,
    )
  },

  [api.NewMock.DETAIL]: ({ world, learner, params }) => {
    // The paper status is `N` only while the contest is ahead, and the paper list holds a single
    // entry that stands for the whole contest.
    const contest = found(contestOf(world, params.actId))
    return {
      title: contest.title,
      paperTime: hoursOf(contest),
      zhiboTime: livesOf(contest)[0]?.time ?? '',
      mockId: contest.id,
      actPaperStatus: phaseOf(world, contest) === contestPhases.ahead ? 'N' : 'Y',
      paperList: [mockPaperOf(world, learner, contest)],
    }
  },

  [api.NewMock.INTOC]: ({ world, params }) => {
    const contest = found(contestOf(world, params.actId))
    const line = (paper: Paper) => `<li>${paper.paperName}：${shitisOf(paper).length} 题，${paper.duration} 分钟</li>`
    // A monthly exam is no round but shares the text of the rounds about sitting it later.
    const isDaily = !contest.isRound && contest.type !== 'monthlyExam'
    const missed = isDaily
      ? '这场考试每天都有，错过了可以参加下一场。'
      : '已报名的考生可以在一周内补考；考后六周内，试卷对所有人开放练习。'
    return `<h3>${contest.title}</h3><p>考试时间：${hoursOf(contest)}</p>
      <h3>试卷</h3><ul>${contest.papers.map(line).join('')}</ul>
      <h3>成绩与排名</h3><p>开考后不能暂停，时间到了自动交卷。只有考试时段内的第一次作答计入排行榜，分数相同时先交卷的排在前面。</p>
      <h3>错过了怎么办</h3><p>${missed}</p>`
  },

  // Only the refusal matters to the caller; `void` drops the contest so that it isn't sent.
  [api.NewCourse.ACT_VERIFY]: ({ world, params }) => void found(contestOf(world, params['actId'])),

  [api.NewMock.SIGNUP]: ({ world, me, params }) => {
    const contest = found(contestOf(world, params.actId))
    return phaseOf(world, contest) === contestPhases.over ? refuse('ACT_END', '考试已结束') : signUp(world, me, contest)
  },

  [api.NewMock.ACTLIST_YUYUE]: ({ world, me, params }) => {
    const contest = scheduled(world, params.actId)
    if (phaseOf(world, contest) === contestPhases.over) return refuse('ACT_END', '考试已结束')
    // Whether the learner takes part already is read before `signUp` runs and handed to it, which
    // the plain sign-up call doesn't do.
    signUp(world, me, contest, takesPart(world, me, contest))
    return answer<null, never>({ success: true })
  },

  // Sends the first open attempt in the order of the asked papers, or an empty text if there is
  // none.
  [api.NewExam.ACTQUERYTEST]: ({ world, me, params: { actId, paperIds } }) => ({
    paperLogId: openAttempts(world, me, found(contestOf(world, actId)), list(paperIds))[0]?.id ?? '',
  }),

  [api.NewExam.ACTTESTEND]: ({ world, me, params: { actId, paperIds } }) => {
    const open = openAttempts(world, me, found(contestOf(world, actId)), list(paperIds))
    // Checked over all open attempts before the first is given up, so one ranked attempt leaves
    // the others untouched as well.
    if (open.some(({ isRanked }) => isRanked)) return refuse('RANKED', '正式考试不能重新开始，请继续答题')
    for (const log of open) giveUp(world, log)
  },

  // Who comes back finds the attempt that is open. After the contest its papers are there to practise. Whoever came by a
  // friend's link may have chosen another exam than the contest's, or none.
  [api.NewMock.STARTEXAM]: ({ world, me, params: { actId, paperId, isRedo } }) => {
    const contest = found(contestOf(world, actId))
    const ids = contest.papers.map(({ id }) => id)
    // An unknown paper gives index -1 and thus undefined, which the next line refuses.
    const named = contest.papers[ids.indexOf(num(paperId))]
    if (!named) return refuse('NO_PAPER', '试卷不存在')
    // Looks at all papers of the contest, so an open attempt wins over the named paper and over a
    // redo.
    const [open] = openAttempts(world, me, contest, ids)
    if (open) return open.id

    const status = statusWithoutAttempt(world, me, contest)
    // Whoever has handed in the first paper passes this gate whatever the status, and can go on to
    // the second. `paperToStart` may still refuse.
    if (closed[status] && !attemptsAt(world, me, contest, contest.papers[0]!).handedIn) return refuse(...closed[status])

    return sit(world, me, contest, paperToStart(world, me, contest, named, isRedo === 'Y')).id
  },

  [api.NewMock.RANK]: ({ world, params }) => {
    const { actId, papers } = found(contestOf(world, params.actId))
    // Paging counts papers, not places: each paper carries its full list. A place is the position
    // plus one, so equal scores still get different places.
    const rankings = papers.map((paper) => ({
      paperId: paper.id,
      paperName: paper.paperName,
      rankList: rankingOf(world, actId, paper).map((result, at) => ({ id: at + 1, ...shown(result) })),
    }))
    return paged(rankings, params)
  },

  [api.NewMock.MYRANK]: ({ world, me, params }) => {
    // An unknown contest or paper gives null here, the same as a learner who isn't ranked, rather
    // than a refusal.
    const contest = contestOf(world, params.actId)
    const paper = contest?.papers.find(({ id }) => id === num(params.paperId))
    const ranking = contest && paper ? rankingOf(world, contest.actId, paper) : []
    const own = ranking.find(({ learnerId }) => learnerId === me.id)
    return own ? { level: ranking.indexOf(own) + 1, ...shown(own) } : null
  },
})
