import { examRecords, type Bank } from '../../exams/examRecords'
import { subjects } from '../../exams/subjects'
import { random } from '../../random'
import { shitisIn, type Section, type Shiti } from '../attempts/shiti'
import { contestAreas } from '../content/contests'

export const banks = examRecords.flatMap((exam) => exam.banks)

/** Whether what belongs to the exam or class `own` is listed under `path`. An exam lists what its classes have. */
export const isFiledUnder = (own: string, path: string) => Boolean(path) && own.startsWith(path)

/** The banks of an exam or a class. */
export const banksAt = (path: string): Bank[] => banks.filter((bank) => isFiledUnder(bank.path, path))

/** What an exam or a class asks, by area of knowledge. */
export const areasOf = (path: string): Section[] => banksAt(path).flatMap(({ areas }) => areas)

const withDrills = ({ areas, drills }: Pick<Bank, 'areas' | 'drills'>) => (drills ? [...areas, drills] : areas)

/** With them what is asked in papers only. */
export const sectionsOf = (path: string) => banksAt(path).flatMap(withDrills)

export const everyArea = Object.values(subjects).flatMap(withDrills)

export { shitisIn }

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

/** Contests ask what stands in no bank. In reports it belongs to its area. */
for (const { id, shitis: asked } of contestAreas)
  for (const shiti of asked) {
    shitis.set(shiti.id, shiti)
    ways.set(shiti.id, [sections.get(id)!])
  }

export const contestShitisOn = (area: Section) => contestAreas.find(({ id }) => id === area.id)?.shitis ?? []

const isOfContests = (shiti: Shiti) => contestShitisOn(wayTo(shiti)[0]!).includes(shiti)

export const shitiOf = (id: unknown) => shitis.get(Number(id))
export const sectionOf = (id: unknown) => sections.get(Number(id))

/** The knowledge points that a question belongs to, from its area down. */
export const wayTo = (shiti: Shiti): Section[] => ways.get(shiti.id) ?? []

export const isAskedIn = (shiti: Shiti, path: string) => sectionsOf(path).includes(wayTo(shiti)[0]!)

/** The exams and classes that ask a question outside contests. */
export const banksAsking = (shiti: Shiti) =>
  isOfContests(shiti) ? [] : banks.filter(({ path }) => isAskedIn(shiti, path))

/** How all learners together fare with a question. */
export function crowdOf({ id, options, answer }: Shiti) {
  const { int, pick } = random(id)
  const wrong = options.filter(({ key }) => !answer.includes(key))
  return { rightRate: int(38, 93), errorProneItems: wrong.length ? pick(wrong).key : '' }
}
