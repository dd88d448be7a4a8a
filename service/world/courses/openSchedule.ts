/*
 * Builds the list of open classes from two sources: slots, whose dates are counted from the
 * beginning, and contests that have a lecture. The slots are those written out here and one more
 * for each exam that these leave without a class. classOf turns a slot into a class with its
 * dates, hours, film and teacher, while lectures takes day and hours from the contest itself.
 * openClasses joins the two, and both lookups by id read from it.
 */
import {
  clockText,
  contests,
  hasLecture,
  lectureIdOf,
  lectureName,
  lecturerOf,
  type Contest,
} from '../contests/contests'
import { classDates, inTurn } from '../cycles'
import { bankingExam, examRecords, mainExam } from '../exams/examRecords'
import { leadingExam } from '../exams/families'
import { dayText } from '../time'
import { beginningOf, published, type World } from '../world'
import type { FilmName } from './films'
import { filmFor, filmsOnAreas } from './lessonFilms'
import type { LivePlan } from './outline'
import { teacherIdFor } from './teachers'

/** An open class: a product that costs nothing and is one live class. */
export interface ScheduledClass extends Pick<
  LivePlan,
  'id' | 'name' | 'teacherId' | 'day' | 'firstDay' | 'from' | 'to'
> {
  platform?: LivePlan['platform']
  film: FilmName
  classifyId: string
  /** It explains a contest, which leads to it. */
  isLecture?: boolean
}

type Slot = Pick<ScheduledClass, 'id' | 'name' | 'platform'> & {
  /** Named where the title doesn't lead to it. */
  film?: FilmName
  /** Days from the beginning. */
  distance: number
  isWeekly?: boolean
  /** "next" is the full hour after the beginning, so that a class is about to begin. */
  hours?: [from: string, to: string] | 'next'
  /**
   * Left out for the main exam, which classOf fills in. A search of the written slots therefore
   * never finds that path, and the usual ones have to pass over the main exam explicitly.
   */
  classifyId?: string
}

const REVIEW = 5322

const allDay: Slot['hours'] = ['00:00', '23:59']
const noon: Slot['hours'] = ['12:15', '13:00']
const agile = { classifyId: leadingExam('agile').path }

/**
 * Bookings refer to a class by its id: the right to 5303 in the learners' rights means the class
 * with that number here, and its notice is made from this name and these hours.
 */
const written: Slot[] = [
  { id: 5301, name: '一小时理清新考纲', distance: -3, film: 'exam-outline' },
  { id: 5302, name: '报考问题全天讲', distance: 0, hours: allDay, film: 'exam-entry' },
  { id: 5303, name: '上班族的九十天备考计划', distance: 1, hours: noon },
  { id: 5304, name: '整点小课，十道题吃透关键路径', distance: 0, hours: 'next' },
  { id: 5305, name: '计算题自习室', distance: 0, hours: allDay, platform: 'Polyv', film: 'earned-value' },
  { id: 5306, name: '睡前复盘今天的错题', distance: 0, hours: ['22:30', '23:15'] },
  { id: 5307, name: '午间三刻钟学会拆工作包', distance: 5, hours: noon },
  { id: 5308, name: '干系人情景题怎么做', distance: 3, platform: 'Gensee', film: 'stakeholders' },
  { id: 5309, name: '挣值公式不用背', distance: 4 },
  { id: 5310, name: '风险登记册怎么写', distance: -1 },
  { id: 5311, name: '高分学员谈考场时间分配', distance: -1, hours: noon },
  { id: 5312, name: '拆工作包的常见错误', distance: -5, film: 'hundred-percent' },
  { id: 5313, name: '团队起冲突时先做什么', distance: -8, film: 'team-stages' },
  { id: 5314, name: '报考材料怎样一次备齐', distance: -12, film: 'exam-entry' },
  { id: 5315, name: '敏捷教练讲常见疑问', distance: 0, hours: allDay, platform: 'Gensee', ...agile },
  { id: 5316, name: '用户故事怎样才算写好', distance: -4, ...agile },
  { id: 5317, name: '银行从业考情分析', distance: -4, film: 'exam-outline', classifyId: bankingExam.path },
  { id: 5318, name: '银行从业备考常见问题', distance: 1, film: 'study-plan', classifyId: bankingExam.path },
  { id: 5319, name: '在职备考怎样挤出时间', distance: 5, classifyId: leadingExam('degree').path },
  { id: 5320, name: '条件充分性判断怎样选', distance: -3, classifyId: leadingExam('joint').path },
  { id: REVIEW, name: '考前押题直播', distance: 3, isWeekly: true, film: 'exam-time' },
  {
    id: 280013488,
    name: '联考真题解析与择校建议',
    distance: 2,
    classifyId: leadingExam('joint').path,
    film: 'sufficient-condition',
  },
]

/** An exam without a class of its own has one on what learners often ask. */
const usual = examRecords
  .filter(({ path }) => path !== mainExam.path && !written.some(({ classifyId }) => classifyId === path))
  .map(({ id, path, title }, at): Slot => {
    const name = `${title} 备考常见问题`
    // The id comes from the exam, so it stays the same when the list changes: exam 12 gets 1205.
    // The distance goes by place, from 1 to 6 and then from 1 again.
    return { id: id * 100 + 5, name, distance: (at % 6) + 1, film: 'study-plan', classifyId: path }
  })

const slots = [...written, ...usual]

const hourOf = (time: string) => Number(time.slice(11, 13))

function hoursOf(world: World, { hours = ['20:00', '21:30'] }: Slot) {
  if (hours !== 'next') return { from: hours[0], to: hours[1] }
  // A beginning at 14:20 gives 15:00 to 15:45. At 23:10 the remainder turns 24 into 00.
  const hour = String((hourOf(beginningOf(world)) + 1) % 24).padStart(2, '0')
  return { from: `${hour}:00`, to: `${hour}:45` }
}

function classOf(world: World, slot: Slot): ScheduledClass {
  const { id, name, platform, distance, isWeekly, hours, classifyId = mainExam.path } = slot
  // After 23:00 the next full hour belongs to the following day, so the distance grows by one.
  // Without that, the class would be dated to the morning already past.
  const isAtMidnight = hours === 'next' && hourOf(beginningOf(world)) === 23
  return {
    ...{ id, name, classifyId, ...(platform && { platform }) },
    film: slot.film ?? filmFor(classifyId, name),
    teacherId: teacherIdFor(classifyId, id),
    ...hoursOf(world, slot),
    ...classDates(world, distance + Number(isAtMidnight), isWeekly ? 7 : 21),
  }
}

/** What was asked comes from all areas, so each lecture goes into another one. */
const filmOf = ({ turn, examPath, classPath = examPath }: Contest, name: string) =>
  inTurn(filmsOnAreas(classPath), turn) ?? filmFor(examPath, name)

const lectures = (world: World) =>
  contests(world)
    .filter(hasLecture)
    .map((contest): ScheduledClass => {
      const name = lectureName(contest)
      const { live, liveEnd, examPath: classifyId } = contest
      const day = dayText(new Date(live))
      // Both days are the same, since a lecture is held once, on the date that its contest sets.
      return {
        ...{ id: lectureIdOf(contest), name, film: filmOf(contest, name), classifyId, isLecture: true },
        teacherId: lecturerOf(contest),
        ...{ day, firstDay: day, from: clockText(live), to: clockText(liveEnd) },
      }
    })

export const openClasses = published((world) => [...slots.map((slot) => classOf(world, slot)), ...lectures(world)])

/**
 * Undefined for an id that no class has; of two with the same id, the first counts, and slots come
 * before lectures.
 */
export const openClassOf = (world: World, id: number) => openClasses(world).find((each) => each.id === id)

/**
 * There is a match as long as a written slot carries REVIEW.
 */
export const weeklyReview = (world: World) => openClassOf(world, REVIEW)!
