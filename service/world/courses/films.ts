import { config } from '@/config'
import { subjectOf } from '../exams/families'
import { subjects, type Subject } from '../exams/subjects'
import { agile } from './films/agile'
import { banking } from './films/banking'
import { controlled } from './films/controlled'
import { data } from './films/data'
import type { Film } from './films/film'
import { programme } from './films/programme'
import { projects } from './films/projects'
import { school } from './films/school'
import { study } from './films/study'

/** What lessons, replays and explanations show. `npm run films` makes the files out of these texts. */
export const films = {
  ...projects,
  ...agile,
  ...controlled,
  ...programme,
  ...data,
  ...banking,
  ...school,
  ...study,
}

export type FilmName = keyof typeof films

export const filmNames = Object.keys(films) as FilmName[]

export const isFilm = (name: string): name is FilmName => Object.hasOwn(films, name)

/** The names of the subjects that a film is about. */
export function subjectsOf(film: FilmName) {
  const { areas, family }: Film = films[film]
  if (family) return [subjectOf(family)]
  const isTaught = (subject: Subject) => subject.areas.some(({ name }) => areas.includes(name))
  return Object.values(subjects)
    .filter(isTaught)
    .map(({ name }) => name)
}

/** The lines of the picture in each definition, the best first. */
export const linesOf = { SD: 540, FD: 270 } as const

export type Definition = keyof typeof linesOf

/** A short film is so small that a lower definition would spare nobody anything. */
export const definitionsOf = (film: FilmName): Definition[] => (films[film].seconds < 100 ? ['SD'] : ['SD', 'FD'])

export const filmFile = (film: FilmName, definition: Definition) => `${film}-${linesOf[definition]}.mp4`

/** What a player plays and a download fetches. */
export const filmAddress = (film: FilmName, definition: Definition = 'SD') =>
  `${config.hosts.staticUrl}/films/${filmFile(film, definition)}`

export const subtitleAddress = (film: FilmName) => `${config.hosts.staticUrl}/films/${film}.vtt`
