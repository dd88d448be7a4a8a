import { areasOf, shitisIn } from '../bank/papers/bank'
import { films } from '../courses/films'
import type { Scene } from '../courses/films/film'
import { keySentences } from '../courses/keySentences'
import { filmsAt } from '../courses/lessonFilms'
import { mainExam, recordAt, type Family } from '../exams/examRecords'
import { families, familyTexts, leadingExam, paragraphsOf, suits } from '../exams/families'
import { handouts } from '../reading/handouts'
import { terms, type Term } from '../reading/terms'
import { toText } from '../writings/older'
import { namedIn, piecesOf, wordsIn } from './wording'

/* What there is to read for an exam, and which words belong to it. */

export const pointsAt = (path: string) =>
  areasOf(path)
    .flatMap(({ children }) => children)
    .map(({ name }) => name)

/** What the first family learns its words and formulas from. */
const sheets = ['计算题公式一页纸', '易混概念对照表', '项目文件速查']
const sheetLines = handouts.filter(({ title }) => sheets.includes(title)).flatMap(({ paragraphs }) => paragraphs)

function handoutLinesAt(path: string) {
  const exam = recordAt(path)
  if (exam?.family === mainExam.family) return sheetLines
  const sections = (exam && familyTexts[exam.family]?.handout.sections) ?? []
  // What is asked there stays with its answer.
  return sections.flatMap(({ text }) => paragraphsOf(text.replace('\n答：', '')))
}

/** What to remember of each point, after its name. */
const pointLinesAt = (path: string) => pointsAt(path).map((name) => `${name}：${keySentences[name]}`)

export const definitionOf = ({ name, explanation }: Term) => `${name}：${explanation}`

/**
 * Lines such as "元数据：说明数据的数据。" The glossary speaks of projects: the same words mean something else to a bank.
 */
export const linesAt = (path: string) => [
  ...(suits(mainExam.family, path) ? terms.map(definitionOf) : []),
  ...handoutLinesAt(path),
  ...pointLinesAt(path),
]

export const nameOf = (line: string) => line.split(/：| = /)[0]!

/** What can be found by its own words, or less surely by those of the question that it explains. */
export interface Passage {
  says: string
  words: Set<string>
  wordsExplained: Set<string>
}

export const toPassage = (says: string, explains = ''): Passage => ({
  says,
  words: new Set(piecesOf(says)),
  wordsExplained: new Set(piecesOf(explains)),
})

export const holds = ({ words, wordsExplained }: Passage, word: string) => words.has(word) || wordsExplained.has(word)

/** What the picture of a scene names, though nobody may say it aloud. */
export const namesShown = (scene: Scene) =>
  Object.values(scene)
    .flat()
    .flatMap((item) => (Array.isArray(item) ? [String(item[0])] : []))

function readingOf(family: Family) {
  const { path } = leadingExam(family)
  const lines = linesAt(path)
  const shitis = areasOf(path).flatMap(shitisIn)
  const scenes = filmsAt(path).flatMap((film): Scene[] => films[film].scenes)
  const explanations = shitis.map(({ tigan, options, answer, analysis }) => {
    const right = options.filter(({ key }) => answer.includes(key)).map(({ value }) => value)
    return toPassage(toText(analysis), toText([tigan, ...right].join('\n')))
  })
  const shortOptions = shitis
    .flatMap(({ options }) => options.map(({ value }) => toText(value)))
    .filter((value) => value.length < 7)
  const headings = lines.filter((line) => nameOf(line) !== line).map(nameOf)
  const names = [...headings, ...areasOf(path).map(({ name }) => name), ...shortOptions]
  return {
    passages: [
      ...lines.map((line) => toPassage(line)),
      ...explanations,
      ...scenes.map((scene) => toPassage(scene.says.join(''), namesShown(scene).join('\n'))),
    ],
    /** The words by which the exam calls its matters. */
    names: new Set(names.flatMap(wordsIn)),
  }
}

const readings = new Map<Family, ReturnType<typeof readingOf>>()

function readingIn(family: Family) {
  if (!readings.has(family)) readings.set(family, readingOf(family))
  return readings.get(family)!
}

export function passagesAt(path: string) {
  const family = recordAt(path)?.family
  return family ? readingIn(family).passages : []
}

/** How much of what a family reads holds a word. */
function shareOf(word: string, family: Family) {
  const { passages } = readingIn(family)
  return passages.filter((passage) => holds(passage, word)).length / passages.length
}

const sharesOf = (word: string) => [...families.keys()].map((family) => shareOf(word, family))

/** Whether the exam calls one of its matters so, and other subjects seldom use the word. */
function isName(word: string, path: string) {
  const family = recordAt(path)?.family
  if (!family || !readingIn(family).names.has(word)) return false
  const usual = sharesOf(word).reduce((sum, each) => sum + each, 0) / families.size
  return shareOf(word, family) > 2.5 * usual
}

/** Whether hardly another subject has a word of this one. */
function isRareElsewhere(word: string, path: string) {
  const family = recordAt(path)?.family
  return !!family && shareOf(word, family) > 0 && sharesOf(word).filter(Boolean).length < 3
}

/** Whether it surely speaks of the exam's matters. */
export const namesSubject = (text: string, path: string) => namedIn(text).some((word) => isName(word, path))

/** The words that belong to what the exam teaches, and not to how everybody talks. */
export const subjectWordsIn = (text: string, path: string) =>
  namedIn(text).filter((word) => isName(word, path) || isRareElsewhere(word, path))

/** What a text speaks of, whether it is taught or not. A word that most subjects have names nothing. */
export const matterIn = (text: string) => namedIn(text).filter((word) => sharesOf(word).filter(Boolean).length < 5)

/** As a definition does, and a calculation doesn't. */
const begins = (says: string, word: string) => !says.includes('=') && says.replace(/^项目/, '').startsWith(word)

/**
 * The passage that holds most of what is asked, and no less than the given share of it; of equals the first. The fewer
 * passages have a word, the more it tells. One that none has may be just a way of asking, and counts half, or not at all
 * where two known words meet. If words of the subject are named, a passage without any is none.
 */
export function closestIn(passages: Passage[], asked: string, share = 0.5, telling: string[] = []) {
  const rarest = Math.log(passages.length + 1)
  const holdersOf = (word: string) => passages.filter((passage) => holds(passage, word)).length
  const known = wordsIn(asked).filter(holdersOf)
  const isJoint = (word: string) =>
    known.some((each) => each.endsWith(word[0]!)) && known.some((each) => each.startsWith(word.at(-1)!))
  const weightOf = (word: string) =>
    known.includes(word) ? rarest - Math.log(holdersOf(word)) : isJoint(word) ? 0 : rarest / 2
  const words = wordsIn(asked).map((word) => ({ word, weight: weightOf(word) }))
  const least = share * words.reduce((sum, { weight }) => sum + weight, 0)
  const held = passages.map((passage) => {
    if (telling.length && !telling.some((word) => holds(passage, word))) return 0
    return words.reduce((sum, { word, weight }) => {
      const part = begins(passage.says, word) ? 1.2 : passage.words.has(word) ? 1 : holds(passage, word) ? 0.6 : 0
      return sum + part * weight
    }, 0)
  })
  const most = Math.max(0, ...held)
  return most > 0 && most >= least ? passages[held.indexOf(most)]!.says : undefined
}
