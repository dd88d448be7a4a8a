/*
 * Works out what a learner has watched and answered for one exam, which classifyId names. Watched
 * spans are split into live and video, and each kind gets a total, today's minutes and the last
 * seven days. Answers get overall figures and the same figures by area, once for all time and once
 * for today. Every minute figure goes through minutesOf, which keeps totals and days in step.
 */
import { chapterTypes } from '@/config/kinds'
import type { BankFigures, WatchFigures } from '@/features/messages/calls'
import type { Section } from '../bank/attempts/shiti'
import { dayOf, doneIn, rightRateOf } from '../bank/figures'
import { sectionsOf, wayTo } from '../bank/papers/bank'
import { courseOf } from '../courses/courses'
import { latelyWatched, type Span } from '../courses/watching'
import type { Learner } from '../people/people'
import { dayText } from '../time'
import type { World } from '../world'
import { sum } from './weeklyFigures'

/**
 * A span belongs to the day on which it ended, so one that runs past midnight counts wholly for
 * the later day.
 */
const dayOfSpan = ({ endedAt }: Span) => dayText(new Date(endedAt))

/** A minute that was begun counts, on each day anew: so the days add up to the total. */
function minutesOf(spans: Span[]) {
  const secondsOn = (day: string) => sum(spans.filter((span) => dayOfSpan(span) === day).map(({ seconds }) => seconds))
  // With 30 seconds yesterday and 20 today this gives 1 + 1 = 2 minutes, where rounding the sum
  // once would give 1.
  return sum([...new Set(spans.map(dayOfSpan))].map((day) => Math.ceil(secondsOn(day) / 60)))
}

function weekOf(world: World, spans: Span[]) {
  // Today must stay last, since watchFiguresOf reads today's minutes from the end of the list.
  return [-6, -5, -4, -3, -2, -1, 0].map((distance) => {
    const dataDay = world.date(distance)
    return { dataDay, durationMinute: minutesOf(spans.filter((span) => dayOfSpan(span) === dataDay)) }
  })
}

/** What a learner has watched of an exam's courses. */
export function watchFiguresOf(world: World, learner: Learner, classifyId: string): WatchFigures {
  // The exam must match exactly; a chapter whose course isn't found drops out.
  const watched = latelyWatched(world, learner).filter(
    ({ chapter }) => courseOf(world, chapter.courseId)?.classifyId === classifyId,
  )
  // Whatever isn't live counts as video.
  const spansOf = (isLive: boolean) =>
    watched.flatMap(({ chapter, record }) => ((chapter.type === chapterTypes.live) === isLive ? record.spans : []))
  const [live, video] = [spansOf(true), spansOf(false)]
  const [liveDataList, videoDataList] = [weekOf(world, live), weekOf(world, video)]
  // The total is in hours, rounded up to a tenth: 61 minutes give 11 tenths, so 1.1. Live and
  // video of one day are joined before rounding, so it can be less than both totals together.
  return {
    totalDuration: Math.ceil(minutesOf([...live, ...video]) / 6) / 10,
    liveTodayDuration: liveDataList.at(-1)!.durationMinute,
    liveTotalDuration: minutesOf(live),
    videoTodayDuration: videoDataList.at(-1)!.durationMinute,
    videoTotalDuration: minutesOf(video),
    liveDataList,
    videoDataList,
  }
}

type Answers = ReturnType<typeof doneIn>

const figuresOf = (answers: Answers) => ({
  total: answers.length,
  errorTotal: answers.filter(({ right }) => right === 'N').length,
  rightRate: rightRateOf(answers),
})

/**
 * An answer belongs to an area that lies anywhere on the way to its question. Areas without
 * answers are left out.
 */
const byArea = (areas: Section[], answers: Answers) =>
  areas
    .map(({ id, name }) => ({
      name,
      ...figuresOf(answers.filter(({ shiti }) => wayTo(shiti).some((step) => step.id === id))),
    }))
    .filter(({ total }) => total)

/** What a learner has answered of an exam's bank. */
export function bankFiguresOf(world: World, learner: Learner, classifyId: string): BankFigures {
  const areas = sectionsOf(classifyId)
  const all = doneIn(world, learner, classifyId)
  const today = all.filter((answer) => dayOf(answer) === world.today)
  const [todayDataList, dataList] = [byArea(areas, today), byArea(areas, all)]
  return { ...figuresOf(all), todayTotal: today.length, todayDataList, dataList }
}
