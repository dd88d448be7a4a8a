import type { Section } from '../bank/attempts/shiti'
import { areasOf } from '../bank/papers/bank'
import { recordAt } from '../exams/examRecords'
import { suits } from '../exams/families'
import { filmNames, films, type FilmName } from './films'
import type { Film } from './films/film'

const areasIn = (film: FilmName): Film['areas'] => films[film].areas

function helpsWith(path: string, name: FilmName) {
  const { areas, family }: Film = films[name]
  return !areas.length && (!family || suits(family, path))
}

const filmsByArea = new Map<string, FilmName[]>()
for (const film of filmNames) {
  for (const area of areasIn(film)) filmsByArea.set(area, [...(filmsByArea.get(area) ?? []), film])
}

/** The films that teach an area of knowledge, each a lesson of its own. */
export const filmsOn = ({ name }: Pick<Section, 'name'>): readonly FilmName[] => filmsByArea.get(name) ?? []

/** Those that teach any area of an exam or class. */
export const filmsOnAreas = (path: string) => areasOf(path).flatMap(filmsOn)

/** Those that a course for an exam may show. */
export function filmsAt(path: string) {
  return [...new Set([...filmsOnAreas(path), ...filmNames.filter((film) => helpsWith(path, film))])]
}

const pairsIn = (text: string) => [...text.matchAll(/(?=(\p{L}{2}))/gu)].map(([, pair]) => pair!)

const headlines = new Map(filmNames.map((film) => [film, `${films[film].title} ${areasIn(film).join(' ')}`]))

function suitable(path: string, title: string): FilmName {
  const subject = title.replace(recordAt(path)!.title, '')
  const area = areasOf(path).find(({ name }) => subject.includes(name))
  if (area) return filmsOn(area)[0]!
  const pairs = pairsIn(subject.replace(/项目|管理|怎么|怎样/g, ' '))
  const likeness = (film: FilmName) => pairs.filter((pair) => headlines.get(film)!.includes(pair)).length
  const best = filmsAt(path).reduce((one, other) => (likeness(other) > likeness(one) ? other : one))
  if (likeness(best)) return best
  return /讲[解评]/.test(title) ? 'mistakes' : 'exam-time'
}

const found = new Map<string, FilmName>()

/** The film that suits a title best, in a course for an exam. Classes come round by the hundred, with the same titles. */
export function filmFor(path: string, title: string) {
  const key = `${path} ${title}`
  if (!found.has(key)) found.set(key, suitable(path, title))
  return found.get(key)!
}
