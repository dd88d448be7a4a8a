/*
 * Turns a learner's membership of a study class into three reports: the task counts, the figures
 * of last week and the totals since the class began. Each exported function takes a Member and
 * works from the class's tasks, the watch records and the answers; the two longer reports share
 * progressOn and minutesOf and differ in the days they pass. Contest results are added to the
 * totals alone. The classmates there are drawn from a generator named after the figure, so the
 * learner's own value is the only real one in a comparison.
 */
import { chapterTypes } from '@/config/kinds'
import type {
  ClassComparison,
  ClassTask,
  CumulativeLearning,
  StudyTarget,
  TaskProgress,
  WeekLearning,
} from '@/features/reports/calls'
import type { PaperLog } from '../bank/attempts/attempt'
import { logsIn } from '../bank/attempts/ownLogs'
import { fieldOf } from '../bank/attempts/ranking'
import { resultOf } from '../bank/attempts/report'
import { percent } from '../bank/figures'
import { banksAt, isFiledUnder } from '../bank/papers/bank'
import { videosOf } from '../courses/courses'
import type { LessonType } from '../courses/watching'
import { isDone, type StudyClass, type StudyTask } from '../learning/studyClasses'
import type { Learner } from '../people/people'
import { random } from '../random'
import { DAY, dayName, dayText, msOf } from '../time'
import type { World } from '../world'
import { answersSince, lastDays, lastWeek, minutesOn, shortDay, sum } from './weeklyFigures'

/** A learner in a class. */
export interface Member {
  world: World
  learner: Learner
  studyClass: StudyClass
}

/**
 * Days are compared as text, so the list must be written the same way as the day of a task.
 */
const tasksOn = ({ studyClass }: Member, days: string[]) => studyClass.tasks.filter(({ day }) => days.includes(day))

const openOf = ({ world, learner }: Member, tasks: StudyTask[]) => tasks.filter((task) => !isDone(world, learner, task))

/**
 * Only the open tasks are looked up, and the done ones are what remains. So completed and pending
 * add up to the total: of 10 tasks with 3 open, 7 are completed.
 */
export function taskCountsOf(member: Member): ClassTask {
  const { name, tasks } = member.studyClass
  const open = openOf(member, tasks)
  const required = (some: StudyTask[]) => some.filter(({ chapter }) => chapter.isRequired).length
  return {
    className: name,
    totalNum: tasks.length,
    requiredTotalNum: required(tasks),
    completedNum: tasks.length - open.length,
    requiredCompletedNum: required(tasks) - required(open),
    pendingNum: open.length,
    requiredPendingNum: required(open),
  }
}

/**
 * A day is complete when none of its tasks is open. With two tasks on Monday, one of them open,
 * and a finished one on Tuesday, 2 days less 1 open day leave 1 complete day, while 2 of 3 tasks
 * are done.
 */
function progressOn(member: Member, days: string[]): TaskProgress {
  const tasks = tasksOn(member, days)
  const open = openOf(member, tasks)
  const daysIn = (some: StudyTask[]) => new Set(some.map(({ day }) => day)).size
  return {
    taskDayNum: daysIn(tasks),
    taskDayCompleteNum: daysIn(tasks) - daysIn(open),
    taskTotalCount: tasks.length,
    taskCompleteCount: tasks.length - open.length,
  }
}

/** The target is the length of the videos that were set for these days. */
function minutesOf(member: Member, type: LessonType, days: string[]) {
  const { world, learner, studyClass } = member
  const videos = tasksOn(member, days).flatMap(({ chapter }) =>
    chapter.type === type ? videosOf(world, chapter.id) : [],
  )
  // Each video is rounded up by itself, so two of 90 seconds make a target of 4 minutes, not 3.
  // The studied minutes cover whatever was watched in the class's courses on these days, whether
  // it was set or not.
  return {
    target: sum(videos.map(({ seconds }) => Math.ceil(seconds / 60))),
    studied: sum(minutesOn(world, learner, studyClass.courseIds, type, days)),
  }
}

/**
 * Compares last week with the week before it, so both changes turn negative when a week falls
 * behind. The rate stops at 100: 50 minutes studied for a target of 40 still give 100.
 */
function targetOf(member: Member, type: LessonType): StudyTarget {
  const week = minutesOf(member, type, lastWeek(member.world))
  const before = minutesOf(member, type, lastWeek(member.world, 1))
  return {
    targetDuration: week.target,
    studyDuration: week.studied,
    // Who studies in a week for which nothing was set has left nothing undone.
    completionRate: Math.min(100, percent(week.studied, week.target || week.studied)),
    targetChangeDuration: week.target - before.target,
    studyChangeDuration: week.studied - before.studied,
  }
}

export function weekOf(member: Member): WeekLearning {
  const { world, learner, studyClass } = member
  const days = lastWeek(world)
  // The seventh day, a Sunday, has to be passed as the end, or the answers of the current week
  // would count too.
  const answers = answersSince(world, learner, studyClass.subjectPath, days[0], days[6])
  const [video, live] = [targetOf(member, chapterTypes.video), targetOf(member, chapterTypes.live)]
  return {
    ...progressOn(member, days),
    startTime: shortDay(days[0]!),
    endTime: shortDay(days[6]!),
    videoTime: video.studyDuration,
    zhiboTime: live.studyDuration,
    videoStudyResponse: video,
    zhiboStudyResponse: live,
    zuotiNumCount: answers.count,
    zuotiNumDeduplication: answers.questions,
    wrongNum: answers.wrong,
    zuotiCorrectRate: answers.rate,
  }
}

/**
 * Includes the learner, who takes one of the 36 places; TERM_SIZE counts the others alone.
 */
const CLASS_SIZE = 36
const TERM_SIZE = 180

/** The others have no accounts here. Each has reached a share of what there is to reach, always the same one. */
function among(figure: string, own: number, reachable: number): ClassComparison {
  // The others reach the mean of two draws, from 30 percent (15 and 45) up to 100 percent of what
  // is reachable. The order of the draws matters: another draw in between would change everyone
  // after it.
  const { int } = random(figure)
  const others = Array.from({ length: TERM_SIZE }, () => Math.round((reachable * (int(15, 100) + int(45, 100))) / 200))
  // The classmates are the first 35 of the same others, so the best of the class can't exceed the
  // best of all.
  const classmates = [own, ...others.slice(0, CLASS_SIZE - 1)]
  return {
    ave: Math.round(sum(classmates) / CLASS_SIZE),
    classmax: Math.max(...classmates),
    max: Math.max(own, ...others),
  }
}

/** Contests take turns with few papers: only the day tells one from the other. */
function testName({ paperName, startedAt }: PaperLog) {
  const day = dayName(dayText(new Date(startedAt)))
  return paperName.includes(day) ? paperName : `${paperName} ${day}`
}

/** The exam's contests and evaluations in which the learner has a place. */
function testsOf({ world, learner, studyClass }: Member) {
  // Papers that are unranked or not yet handed in are left out before any result is worked out.
  const sat = logsIn(world, learner, studyClass.subjectPath).filter(
    ({ isRanked, workState }) => isRanked && workState === 'End',
  )
  // Where resultOf and fieldOf share a key, the one from fieldOf wins, as it is spread last.
  const tests = sat
    .map((log) => ({ log, ...resultOf(world, log), ...fieldOf(world, log) }))
    .filter(({ isChecked }) => isChecked)
  /** Of a hundred: a short paper has nine points, a long one more than a hundred. */
  const mean = (scoreOf: (test: (typeof tests)[number]) => number, some = tests) =>
    Math.round(sum(some.map((test) => percent(scoreOf(test), test.paperScore))) / (some.length || 1))
  const subjects = banksAt(studyClass.subjectPath).flatMap(({ name, path }) => {
    const own = tests.filter(({ log }) => isFiledUnder(log.subjectPath, path))
    // The score ranges hold how many people fell in each, so their sum is the size of a contest's
    // field.
    const entrants = own.map(({ rangeScoreList }) => sum(rangeScoreList.map(({ userNum }) => userNum)))
    // Drops a subject without contests, and must stand before Math.max, which gives -Infinity for
    // an empty list.
    if (!own.length) return []
    // The count is the largest single field and not a sum: contests with 40 and 55 entrants give
    // 55.
    return { subject: name, count: Math.max(...entrants), avgScore: mean(({ avgScore }) => avgScore, own) }
  })
  // Scores of 60 out of 120 and 9 out of 9 become 50 and 100, so the average is 75. Without any
  // contest the divisor is 1 and the average 0.
  return {
    ave: mean(({ myScore }) => myScore),
    examDataResponseList: tests.map(({ log, myScore, paperScore, place, avgScore, maxScore }) => ({
      examName: testName(log),
      score: myScore,
      totalScore: paperScore,
      rank: place,
      ave: avgScore,
      heigh: maxScore,
    })),
    subjectExamResponseList: subjects,
  }
}

/**
 * Sets what the classmates can reach in answers: 10 days of class make 350.
 */
const QUESTIONS_A_DAY = 35

export function totalOf(member: Member): CumulativeLearning {
  const { world, learner, studyClass } = member
  // Rounding up takes in the day that is under way: three and a half days after the start there
  // are 4 days, the first day and today included. Before the start the count isn't positive and
  // the list stays empty.
  const days = lastDays(world, Math.ceil((world.ms - msOf(`${studyClass.firstDay} 00:00:00`)) / DAY))
  const progress = progressOn(member, days)
  const [video, live] = [minutesOf(member, chapterTypes.video, days), minutesOf(member, chapterTypes.live, days)]
  // Holds days to come as well, and a day once for each of its tasks. That suits the target,
  // because tasksOn picks each task once, but studied minutes would be counted repeatedly, so only
  // the target may be read from it.
  const everyDay = studyClass.tasks.map(({ day }) => day)
  const answers = answersSince(world, learner, studyClass.subjectPath, studyClass.firstDay)
  return {
    ...progress,
    ...testsOf(member),
    taskNumData: among('days', progress.taskDayCompleteNum, progress.taskDayNum),
    taskProgressData: among('tasks', progress.taskCompleteCount, progress.taskTotalCount),
    videoStudyTime: video.studied,
    // Some watch ahead of the plan, some watch a lesson twice.
    videoStudyTotalTime: Math.max(minutesOf(member, chapterTypes.video, everyDay).target, video.studied),
    videoStudyTimeData: among('video', video.studied, video.target),
    zhiboStudyTime: live.studied,
    zhiboStudyTimeData: among('live', live.studied, live.target),
    zuotiNum: answers.count,
    zuotiData: among('answers', answers.count, days.length * QUESTIONS_A_DAY),
    rightRate: answers.rate,
    rightRateData: among('rate', answers.rate || 0, 100),
  }
}
