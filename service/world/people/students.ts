/*
 * Derives what a learner's account shows about studying: classes attended, exams with an enrolment
 * page, credits and points. Student cards and development units are kept as records, while
 * classes, credits and points are worked out at each call from rights, certificates, open classes
 * and study days. Attended classes feed both the enrolled exams and the lookup by subject, so a
 * change in which rights count reaches both.
 */
import type { Background, CreditKind, CreditRow, ExamExperience, StudyExperience } from '@/features/my/calls'
import { attendedOpenClasses } from '../courses/completion'
import { isValid, rights } from '../courses/rights'
import { examRecords } from '../exams/examRecords'
import { certificatesOf } from '../learning/certificates'
import { studyDaysOf } from '../learning/checkIns'
import { productOf } from '../shop/products'
import { classNameOf } from '../shop/sku'
import { records, type World } from '../world'
import { cast, type Learner } from './people'

/**
 * The records seeded below belong to this one learner; their shorthand `learnerId` refers to it.
 */
const { id: learnerId } = cast.enrolled

/** The name on it is the learner's `realName`. */
interface StudentCard extends Background {
  id: number
  learnerId: number
  identityCard: string
  phone: string
  studyExprList: StudyExperience[]
  examExprList: ExamExperience[]
}

export const studentCards = records<StudentCard>('studentCards', () => [
  {
    id: 1,
    learnerId,
    identityCard: '310104199203150021',
    phone: '13800000001',
    xueli: 3,
    studyTime: 1.5,
    zhuanye: '信息管理',
    englishLevel: '六级',
    zhuanyeLevel: '熟练',
    practiceExpr: '五年软件交付经验，带过两个十人左右的项目。',
    studyExprList: [{ startDate: '2010-09-01', endDate: '2014-06-30', schoolName: '东海理工大学' }],
    examExprList: [{ examDate: '2021-11-06', examName: '系统集成项目管理工程师' }],
  },
])

/** The classes in which a learner is a student now, each under all of its exams. */
export const attendedClasses = (world: World, learner: Learner) =>
  rights(world, learner).flatMap((right) => {
    const sku = productOf(world, right.skuId)
    // A right whose product isn't found, isn't of level L2 or is no longer valid gives an empty
    // array, which flatMap drops.
    if (sku?.level !== 'L2' || !isValid(world, right)) return []
    const { id: skuId, classifyId: first, alsoFor } = sku
    const held = { skuId, name: classNameOf(sku), until: right.until.slice(0, 10) }
    // One class gives an entry for each of its exams: with two paths in `alsoFor`, three entries
    // share skuId, name and until and differ in `classifyId`. Two classes may cover the same exam,
    // which is why `enrolledExams` passes the paths through a Set.
    return [first, ...alsoFor].map((classifyId) => ({ ...held, classifyId }))
  })

/** The exams that the maker enrols its students for, by the names of their web pages. */
export const enrolmentPages: Record<string, string> = Object.fromEntries(
  examRecords.flatMap(({ enrolmentPage, path }) => (enrolmentPage ? [[enrolmentPage, path]] : [])),
)

/** The exams whose enrolment page the learner may open. */
export const enrolledExams = (world: World, learner: Learner) =>
  [...new Set(attendedClasses(world, learner).map(({ classifyId }) => classifyId))].filter((path) =>
    Object.values(enrolmentPages).includes(path),
  )

export const classesIn = (world: World, learner: Learner, subjectPath: unknown) =>
  attendedClasses(world, learner).filter(({ classifyId }) => classifyId === subjectPath)

interface Credit extends CreditRow {
  id: number
  learnerId: number
}

/**
 * The score is positive for 'Use' as well as for 'Score', so a sum of units has to look at the
 * type.
 */
const developmentUnits = records<Credit>('developmentUnits', (world) => [
  { id: 1, learnerId, name: '敏捷实践线上沙龙', type: 'Score', score: 5, createTime: world.day(-40, '21:30') },
  { id: 2, learnerId, name: '项目风险管理工作坊', type: 'Score', score: 12, createTime: world.day(-25, '17:00') },
  { id: 3, learnerId, name: '申报证书续期', type: 'Use', score: 5, createTime: world.day(-9, '10:12') },
])

/** Units come from events and open classes, hours from the courses completed. The newest first. */
export function creditsOf(world: World, learner: Learner, kind: CreditKind): CreditRow[] {
  const gained = (name: string, score: number, createTime: string): CreditRow => ({
    name,
    type: 'Score',
    score,
    createTime,
  })
  // A kind other than 'PDH' takes the second branch. Development units are copied field by field
  // to keep `id` and `learnerId` out of the result, and each open class attended counts as one
  // unit.
  const rows =
    kind === 'PDH'
      ? certificatesOf(world, learner).map(({ course, hours, issuedAt }) => gained(course, hours, issuedAt))
      : [
          ...developmentUnits(world, learner).map(({ name, type, score, createTime }) => ({
            name,
            type,
            score,
            createTime,
          })),
          ...attendedOpenClasses(world, learner).map(({ name, time }) => gained(name, 1, time)),
        ]
  // Comparing times as strings works only while all sources write them in the same format, largest
  // unit first.
  return rows.toSorted((one, other) => other.createTime.localeCompare(one.createTime))
}

/** What a learner has points for. */
export function pointsOf(world: World, learner: Learner) {
  const days = studyDaysOf(world, learner)
  // Without study days the first row is left out instead of showing zero points. Twelve days and
  // two certificates give 60, 100 and 100, so `pointTotal` returns 260.
  return [
    ...(days ? [{ name: `累计学习 ${days} 天`, points: days * 5 }] : []),
    ...certificatesOf(world, learner).map(({ course }) => ({ name: `学完《${course}》`, points: 100 })),
  ]
}

export const pointTotal = (world: World, learner: Learner) =>
  pointsOf(world, learner).reduce((sum, { points }) => sum + points, 0)
