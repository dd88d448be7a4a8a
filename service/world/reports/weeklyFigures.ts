/*
 * Works out a learner's watching minutes and answer figures for stretches of days, and holds the
 * helpers for days and sums that the class and study reports share. Days are texts of year, month
 * and day, counted back from the world's clock, so shifting that clock moves every stretch. Watch
 * records become minutes per day in minutesOn, and finished answers become counts and rates in
 * answersSince. Both report builders here only choose the days and arrange the results.
 */
import { chapterTypes } from '@/config/kinds'
import type { ViewTimeCount, ZuotiStatistics } from '@/features/reports/calls'
import { dayOf, doneIn, rightRateOf } from '../bank/figures'
import { chapterOf } from '../courses/courses'
import { watchRecords, type LessonType } from '../courses/watching'
import type { Learner } from '../people/people'
import { dayText } from '../time'
import type { World } from '../world'

/**
 * An empty list gives 0, which callers rely on for days and classes without anything in them.
 */
export const sum = (values: number[]) => values.reduce((total, value) => total + value, 0)

/** So many days, the oldest first, up to today or to some days ago. */
export const lastDays = (world: World, count: number, daysAgo = 0) =>
  Array.from({ length: count }, (_, at) => world.date(at + 1 - count - daysAgo))

/**
 * Sunday is 0 in getDay and becomes 7, so a week begins on Monday. On a Wednesday this is 3, and
 * three days ago was the Sunday on which last week ended.
 */
const daysOfThisWeek = (world: World) => world.clock.getDay() || 7

/** The week before this one, from Monday to Sunday, or one so many weeks earlier. */
export const lastWeek = (world: World, weeksEarlier = 0) => lastDays(world, 7, daysOfThisWeek(world) + 7 * weeksEarlier)

/** "1/31" */
export const shortDay = (day: string) => day.split('-').slice(1).map(Number).join('/')

/** Minutes watched on each of the days. A minute that was begun counts. */
export function minutesOn(world: World, learner: Learner, courseIds: number[], type: LessonType, days: string[]) {
  const spans = watchRecords(world, learner)
    .filter(({ courseId, chapterId }) => courseIds.includes(courseId) && chapterOf(world, chapterId)?.type === type)
    .flatMap((record) => record.spans)
  const secondsOn = (day: string) =>
    sum(spans.filter(({ endedAt }) => dayText(new Date(endedAt)) === day).map(({ seconds }) => seconds))
  // Gives one number for each day asked for, in the same order and 0 where nothing was watched;
  // viewingOf pairs them by position.
  return days.map((day) => Math.ceil(secondsOn(day) / 60))
}

export function viewingOf(world: World, learner: Learner, courseIds: number[]): ViewTimeCount {
  const days = lastWeek(world)
  const video = minutesOn(world, learner, courseIds, chapterTypes.video, days)
  const live = minutesOn(world, learner, courseIds, chapterTypes.live, days)
  return {
    videoViewTimeData: days.map((day, at) => ({ date: shortDay(day), videoDuration: video[at]! })),
    liveViewTimeData: days.map((day, at) => ({ date: shortDay(day), zhiboDuration: live[at]! })),
    videoData: { totalStydyTime: sum(video) },
    liveData: { totalStydyTime: sum(live) },
    videoDuration: sum(video),
    zhiboDuration: sum(live),
  }
}

/** The answers given from a day on, up to another one or today. */
export function answersSince(world: World, learner: Learner, subjectPath: string, firstDay = '', lastDay?: string) {
  // Comparing as text works because the days are written year first. Both ends are included.
  const isIn = (day: string) => day >= firstDay && (!lastDay || day <= lastDay)
  const answers = doneIn(world, learner, subjectPath).filter((done) => isIn(dayOf(done)))
  // A question answered three times adds 3 to count but 1 to questions.
  return {
    count: answers.length,
    questions: new Set(answers.map(({ shiti }) => shiti.id)).size,
    wrong: answers.filter(({ right }) => right === 'N').length,
    rate: rightRateOf(answers),
  }
}

export function statisticsOf(world: World, learner: Learner, subjectPath: string): ZuotiStatistics {
  // The oldest of this week's days is its Monday: on a Wednesday three days are listed, beginning
  // two days ago. On a Monday it is today, and the figures for week and day agree.
  const [monday] = lastDays(world, daysOfThisWeek(world))
  const all = answersSince(world, learner, subjectPath)
  const week = answersSince(world, learner, subjectPath, monday)
  const today = answersSince(world, learner, subjectPath, world.today)
  return {
    answerNum: all.count,
    rightRate: all.rate,
    totalCountByWeek: week.count,
    wrongCountByWeek: week.wrong,
    rightRateByWeek: week.rate,
    totalCountByToday: today.count,
    wrongCountByToday: today.wrong,
    rightRateByToday: today.rate,
  }
}
