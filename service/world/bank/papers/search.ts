import type { FoundShiti, ShitiDetail } from '@/features/practice/calls'
import type { Learner } from '../../people/people'
import { inChinese } from '../../tutor/wording'
import type { World } from '../../world'
import { examsAsking } from '../access'
import type { Shiti } from '../attempts/shiti'
import { collections } from '../collections'
import { doneBy, latestIn } from '../figures'
import { crowdOf, everyArea, isAskedIn, shitisIn, wayTo } from './bank'
import { calculating } from './calculations'

const all = everyArea.flatMap(shitisIn)

const namesOf = (shiti: Shiti) => wayTo(shiti).map(({ name }) => name)

/** Left out by who types a text that has them. */
const quotes = /["“”《》]/g

/** As learners type it: "24小时", where a text has "24 小时". */
const plain = (...texts: (string | undefined)[]) =>
  texts
    .join('\n')
    .replaceAll(/<[^>]*>/g, '')
    .replaceAll(quotes, '')
    .replaceAll(/(?<=\p{Script=Han}) | (?=\p{Script=Han})/gu, '')
    .toLowerCase()

const wordsIn = (keywords: string) =>
  keywords
    .normalize('NFKC')
    .replaceAll(quotes, '')
    .toLowerCase()
    .split(/[^\p{L}\p{N}%]+/u)
    .filter(Boolean)

const stemOf = (shiti: Shiti) => plain(shiti.tigan, shiti.material?.text)
const withPoint = (shiti: Shiti) => plain(stemOf(shiti), namesOf(shiti).at(-1))
const withChapter = (shiti: Shiti) => plain(stemOf(shiti), ...namesOf(shiti))
const wholeOf = (shiti: Shiti) => plain(withChapter(shiti), ...shiti.options.map(({ value }) => value))

const isDrill = (shiti: Shiti) => wayTo(shiti)[0] === calculating

/**
 * The questions that have each of the words: first those that ask for it, then those on a point or in a chapter of that
 * name, then those that name it in an option. Drills come last: they differ in their figures only, and fill pages.
 */
function havingAll(words: string[], subjectPath: string) {
  if (!words.length) return []
  const asked = all.filter((shiti) => isAskedIn(shiti, subjectPath))
  const havingThem = (textOf: (shiti: Shiti) => string) =>
    asked.filter((shiti) => words.every((word) => textOf(shiti).includes(word)))
  const found = [...new Set([stemOf, withPoint, withChapter, wholeOf].flatMap(havingThem))]
  return found.toSorted((one, other) => Number(isDrill(one)) - Number(isDrill(other)))
}

/** What is found under no English short form, such as "WBS", is found by its Chinese name. */
export function shitisWith(keywords: string, subjectPath: string) {
  const found = havingAll(wordsIn(keywords), subjectPath)
  return found.length ? found : havingAll(wordsIn(inChinese(keywords, subjectPath)), subjectPath)
}

export const foundOf = (shiti: Shiti): FoundShiti => ({
  id: shiti.id,
  content: shiti.tigan,
  sectionNames: namesOf(shiti).join('，'),
})

export function detailOf(world: World, learner: Learner, shiti: Shiti): ShitiDetail {
  const { id, material } = shiti
  const own = latestIn(doneBy(world, learner)).get(id)?.log.answers[id]
  const myAnswer = own?.answer ?? ''
  const flag = (keys: string, key: string) => (keys.split(',').includes(key) ? 1 : 0)
  return {
    ...crowdOf(shiti),
    subjectPaths: examsAsking(world, learner, shiti),
    shitiType: shiti.shitiType,
    materialTigan: material?.text ?? '',
    tigan: shiti.tigan,
    optionList: shiti.options.map((option) => ({
      ...option,
      ischeck: flag(shiti.answer, option.key),
      myCheck: flag(myAnswer, option.key),
    })),
    audioUrl: shiti.audioUrl,
    answer: shiti.answer,
    myAnswer,
    introduction: own?.introduction ?? '',
    imgUrl: own?.imgUrl ?? '',
    analysis: shiti.analysis,
    videoPath: shiti.videoId,
    sectionPaths: wayTo(shiti)
      .map((section) => section.id)
      .join(','),
    sectionNames: namesOf(shiti).join(','),
    materialShitiIds: material ? all.filter((each) => each.material?.id === material.id).map((each) => each.id) : [],
    isCollection: collections(world, learner).some(({ stId }) => stId === id) ? 'Y' : 'N',
  }
}
