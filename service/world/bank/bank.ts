import { random } from '../random'
import { calculating } from './calculations'
import cost from './content/cost'
import launch from './content/launch'
import risk from './content/risk'
import schedule from './content/schedule'
import scope from './content/scope'
import team from './content/team'
import type { Section, Shiti } from './shiti'

/** What the exams ask, by knowledge point. Both exams with a question bank share it. */
export const areas: Section[] = [launch, scope, schedule, cost, risk, team]

export const bankExams = ['1:103:163:', '1:103:111794:111802:']
export const hasBank = (subjectPath: string) => bankExams.includes(subjectPath)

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
for (const area of [...areas, calculating]) enter(area)

export const shitiOf = (id: unknown) => shitis.get(Number(id))
export const sectionOf = (id: unknown) => sections.get(Number(id))

/** The knowledge points that a question belongs to, from its area down. */
export const wayTo = (shiti: Shiti): Section[] => ways.get(shiti.id) ?? []

/** How all learners together fare with a question. */
export function crowdOf({ id, options, answer }: Shiti) {
  const { int, pick } = random(id)
  const wrong = options.filter(({ key }) => !answer.includes(key))
  return { rightRate: int(38, 93), errorProneItems: wrong.length ? pick(wrong).key : '' }
}
