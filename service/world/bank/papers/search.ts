/*
 * Finds questions by typed words, and turns a question into a short search result or its full
 * detail. The search runs over one flat list that is built when the module loads, and it compares
 * texts stripped of markup. The detail joins the question with the learner's latest answer and the
 * collection.
 */
import type { FoundShiti, ShitiDetail } from '@/features/practice/calls'
import type { Learner } from '../../people/people'
import type { World } from '../../world'
import type { Shiti } from '../attempts/shiti'
import { collections } from '../collections'
import { doneBy, latestIn } from '../figures'
import { crowdOf, everyArea, isAskedIn, shitisIn, wayTo } from './bank'

const all = everyArea.flatMap(shitisIn)

const namesOf = (shiti: Shiti) => wayTo(shiti).map(({ name }) => name)

/**
 * Line breaks keep the parts apart, so no word matches across two of them. With blanks gone, "粉刷完成
 * 24 小时" contains the typed "粉刷完成24小时".
 */
const textOf = ({ tigan, material, options }: Shiti, names: string[]) =>
  [tigan, material?.text, ...options.map(({ value }) => value), ...names]
    .join('\n')
    .replaceAll(/<[^>]*>|[ “”]/g, '')
    .toLowerCase()

/** The questions that have each of the words, or are on a point of that name. Blanks and marks are typed in many ways. */
export function shitisWith(keywords: string, subjectPath: string) {
  const words = keywords.toLowerCase().match(/[\p{L}\p{N}%]+/gu)
  // Input without a letter, digit or percent sign finds nothing; an empty list of words would
  // match every question.
  if (!words) return []
  return all.filter((shiti) => {
    const text = textOf(shiti, namesOf(shiti))
    return words.every((word) => text.includes(word)) && isAskedIn(shiti, subjectPath)
  })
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
  // Whole keys are compared, so "A,C" gives 1 for A and C and 0 for B.
  const flag = (keys: string, key: string) => (keys.split(',').includes(key) ? 1 : 0)
  return {
    ...crowdOf(shiti),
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
