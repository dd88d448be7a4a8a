import { random } from '../../random'
import { calculating } from './calculations'
import exposure from '../content/banking/exposure'
import law from '../content/banking/law'
import wealth from '../content/banking/wealth'
import cost from '../content/cost'
import { composite, english } from '../content/joint/areas'
import launch from '../content/launch'
import risk from '../content/risk'
import schedule from '../content/schedule'
import scope from '../content/scope'
import team from '../content/team'
import type { Section, Shiti } from '../attempts/shiti'

/** What project management asks, by knowledge point. Both of its exams with a question bank share it. */
export const areas: Section[] = [launch, scope, schedule, cost, risk, team]

export const bankExams = ['1:103:163:', '1:103:111794:111802:']
export const hasBank = (subjectPath: string) => bankExams.includes(subjectPath)

export const bankingExam = '1:109:301:'
const jointExam = '2:338:'

const banksOf = (exam: string, banks: { id: number; name: string; areas: Section[] }[]) =>
  banks.map((bank) => ({ ...bank, exam, path: `${exam}${bank.id}:` }))

export const bankingBanks = banksOf(bankingExam, [
  { id: 302, name: '法律法规与综合能力', areas: law },
  { id: 303, name: '个人理财', areas: wealth },
  { id: 304, name: '风险管理', areas: exposure },
])

const jointBanks = banksOf(jointExam, [
  { id: 339, name: '综合能力', areas: composite },
  { id: 340, name: '英语二', areas: english },
])

/** In the exams of the older family, each class has a bank of its own. */
export const classBanks = [...bankingBanks, ...jointBanks]

export const bankPaths = [...bankExams, ...classBanks.map(({ path }) => path)]

export type ClassBank = (typeof classBanks)[number]

/** Whether what belongs to the exam or class `own` is listed under `path`. An exam lists what its classes have. */
export const isFiledUnder = (own: string, path: string) =>
  hasBank(path) ? hasBank(own) : Boolean(path) && own.startsWith(path)

/** The areas of knowledge of an exam or a class. */
export const areasOf = (path: string): Section[] =>
  hasBank(path) ? areas : classBanks.filter((bank) => isFiledUnder(bank.path, path)).flatMap((bank) => bank.areas)

/** With them what is asked in papers only. */
export const sectionsOf = (path: string) => (hasBank(path) ? [...areas, calculating] : areasOf(path))

export const everyArea = [...areas, calculating, ...classBanks.flatMap((bank) => bank.areas)]

export const shitisIn = (section: Section): Shiti[] => [...section.shitis, ...section.children.flatMap(shitisIn)]

const shitis = new Map<number, Shiti>()
const ways = new Map<number, Section[]>()
const sections = new Map<number, Section>()

function enter(section: Section, above: Section[] = []) {
  const way = [...above, section]
  sections.set(section.id, section)
  for (const shiti of section.shitis) {
    shitis.set(shiti.id, shiti)
    ways.set(shiti.id, way)
  }
  for (const child of section.children) enter(child, way)
}
for (const area of everyArea) enter(area)

export const shitiOf = (id: unknown) => shitis.get(Number(id))
export const sectionOf = (id: unknown) => sections.get(Number(id))

/** The knowledge points that a question belongs to, from its area down. */
export const wayTo = (shiti: Shiti): Section[] => ways.get(shiti.id) ?? []

export const isAskedIn = (shiti: Shiti, path: string) => sectionsOf(path).includes(wayTo(shiti)[0]!)

/** How all learners together fare with a question. */
export function crowdOf({ id, options, answer }: Shiti) {
  const { int, pick } = random(id)
  const wrong = options.filter(({ key }) => !answer.includes(key))
  return { rightRate: int(38, 93), errorProneItems: wrong.length ? pick(wrong).key : '' }
}
