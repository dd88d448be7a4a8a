import type { PassAnalysis, PassPossibility, ScoreLine } from '@/features/assessment/calls'
import { leadingExam } from '../exams/families'
import { cast } from '../people/people'
import { random } from '../random'
import { records, type World } from '../world'

const { path } = leadingExam('joint')

/** `line` is the national line for the total, which schools raise. */
export const majors = [
  { classifyId: `${path}3381:`, name: '工商管理 KEV', line: 162 },
  { classifyId: `${path}3382:`, name: '工程管理 MEM', line: 176 },
  { classifyId: `${path}3383:`, name: '公共管理 MPA', line: 173 },
  { classifyId: `${path}3384:`, name: '会计 MPAcc', line: 201 },
  { classifyId: `${path}3385:`, name: '高级工商管理 EKEV', line: 162 },
]

export const learnWays = [
  { value: 'FullTime', text: '全日制' },
  { value: 'PartTime', text: '非全日制' },
]

export const majorOf = (classifyId: string) => majors.find((major) => major.classifyId === classifyId)

/** The most sought-after first. The last takes students for the first time, so it has no lines yet. */
const schools = `
  京澜大学 沪浦交通大学 江岳大学 南屿大学 燕岭财经大学 东澜理工大学 西岭交通大学 楚泽大学
  锦川大学 海岱大学 湘岳财经大学 北原工业大学 钱湖工商大学 岭海理工大学 中洲师范大学 松岚科技大学
  徽岚大学 闽澜财经大学 渝岭工商大学 滇岳大学 陇川理工大学 桂屿师范大学 漠原大学 星湾科技大学`
  .trim()
  .split(/\s+/)
  .map((schoolName, rank) => ({ id: 9001 + rank, schoolName, rank }))

export const schoolOf = (id: unknown) => schools.find((school) => school.id === Number(id))

/** The leading schools offer everything, each of the others leaves something out. */
export function schoolsFor(classifyId: string, learnWay: string) {
  if (!majorOf(classifyId) || !learnWays.some(({ value }) => value === learnWay)) return []
  return schools.filter(({ id, rank }) => rank < 8 || random(`${id} ${classifyId} ${learnWay}`).chance(0.8))
}

export interface Choice {
  id: number
  learnerId: number
  schoolId: number
  classifyId: string
  learnWay: string
  areaCode: string
  /** How many different choices the learner has saved. */
  zxNum: number
}

export const choices = records<Choice>('schoolChoices', () => [
  {
    id: 1,
    learnerId: cast.free.id,
    schoolId: 9008,
    classifyId: majors[0]!.classifyId,
    learnWay: 'PartTime',
    areaCode: '42',
    zxNum: 1,
  },
])

/** What a school asks above the national line. */
const surplusOf = ({ schoolId }: Choice) => Math.max(0, 36 - 3 * schoolOf(schoolId)!.rank)

function lineOf(choice: Choice, year: number): ScoreLine {
  const { schoolId, classifyId, learnWay } = choice
  const totalScore = majorOf(classifyId)!.line + random(year).int(-3, 3) + surplusOf(choice)
  const foreignScore = Math.round(totalScore / 4)
  const course = `${schoolId} ${classifyId} ${learnWay}`
  const { int } = random(`${course} ${year}`)
  const zsNum = 10 * (random(course).int(4, 24) + int(-1, 1))
  return { totalScore, zhScore: 2 * foreignScore, foreignScore, zsNum, enrollmentNum: zsNum + int(-6, 9) }
}

/** Whoever misses one of the three lines is out, whatever the total. */
function possibilityOf(line: ScoreLine, zhScore: number, foreignScore: number): PassPossibility {
  const lead = zhScore + foreignScore - line.totalScore
  if (lead < 0 || zhScore < line.zhScore || foreignScore < line.foreignScore) return 'L'
  return lead < 15 ? 'M' : 'H'
}

export function analysisOf(world: World, choice: Choice, zhScore: number, foreignScore: number): PassAnalysis {
  // Schools publish a year's lines in spring, three months after its exam.
  const zsYear = Number(world.day(-90).slice(0, 4))
  const plan = { [zsYear + 1]: { zsNum: lineOf(choice, zsYear + 1).zsNum } }
  if (choice.schoolId === schools.at(-1)!.id) return { zsYear, zsMap: plan, schoolLinesName: '', passPossibility: 'U' }

  const past = Object.fromEntries([zsYear - 2, zsYear - 1, zsYear].map((year) => [year, lineOf(choice, year)]))
  return {
    zsYear,
    zsMap: { ...past, ...plan },
    schoolLinesName: surplusOf(choice) ? '自主划线' : '国家线',
    passPossibility: possibilityOf(past[zsYear]!, zhScore, foreignScore),
  }
}
