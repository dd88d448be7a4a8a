/*
 * Answers a learner's questions about an exam question by matching words and filling in fixed
 * sentences. `answerOn` looks the question up, `paragraphsOn` picks one kind of reply from the
 * wording, and the paragraphs are joined with blank lines. `followUps` suggests what to ask next,
 * in wordings that `paragraphsOn` recognises, so the two must change together. Nothing is stored
 * here: the caller passes in the round and what was already asked.
 */
import { isAllWords, type Shiti } from '../bank/attempts/shiti'
import { areasOf, shitiOf, shitisIn, wayTo } from '../bank/papers/bank'
import { keySentences } from '../courses/keySentences'
import { mainExam } from '../exams/examRecords'
import { suits } from '../exams/families'
import { terms } from '../reading/terms'
import { toText } from '../writings/older'

/* No language model stands behind the local tutor: it tells what the bank and the glossary say. */

const optionText = ({ key, value }: Shiti['options'][number]) => `${key}“${toText(value)}”`
/**
 * The answer lists its keys with commas: "A,C" makes A and C right.
 */
const isRight = ({ answer }: Shiti, { key }: Shiti['options'][number]) => answer.split(',').includes(key)

/**
 * Where no option matches the answer, as when there are none, the answer text itself is given for
 * reference.
 */
function solution(shiti: Shiti) {
  const right = shiti.options.filter((option) => isRight(shiti, option))
  return right.length ? `答案是 ${right.map(optionText).join('、')}。` : `参考答案：${toText(shiti.answer)}`
}

/** The glossary is that of project management. Other exams have what to remember of each of their points. */
const termsAt = (path: string) =>
  suits(mainExam.family, path)
    ? terms
    : areasOf(path).flatMap(({ children }) => children.map(({ name }) => ({ name, explanation: keySentences[name] })))

const termsIn = (text: string, path: string) => termsAt(path).filter(({ name }) => text.includes(name))
const definitionsIn = (text: string, path: string) =>
  termsIn(text, path).map(({ name, explanation }) => `${name}：${explanation}`)

/**
 * Searched for glossary terms only, never shown, so the plain commas between the parts don't
 * matter.
 */
const wholeOf = ({ tigan, analysis, options }: Shiti) => [tigan, analysis, ...options.map(optionText)].join()

const explain = (shiti: Shiti) => [
  `这道题考的是“${wayTo(shiti).at(-1)!.name}”。${solution(shiti)}`,
  `理由是：${toText(shiti.analysis)}`,
]

const judge = (shiti: Shiti, option: Shiti['options'][number]) => [
  `${optionText(option)}${isRight(shiti, option) ? '应当选。' : `不能选，${solution(shiti)}`}`,
  toText(shiti.analysis),
]

function placePoint(shiti: Shiti, path: string) {
  const way = wayTo(shiti).map(({ name }) => name)
  // Takes the deepest point on the way that has a key sentence, since not each level needs to have
  // one.
  const taught = way.findLast((name) => keySentences[name])
  return [
    `这道题的知识点是：${way.join(' → ')}。`,
    ...(taught ? [`要记住的是：${keySentences[taught]}`] : []),
    `放到这道题里：${toText(shiti.analysis)}`,
    ...definitionsIn(wholeOf(shiti), path),
  ]
}

function poseAnother(shiti: Shiti, round: number) {
  // Goes from the question's own point outwards. A set keeps the order of insertion and drops
  // repeats, so the nearest questions come first.
  const around = new Set(wayTo(shiti).toReversed().flatMap(shitisIn))
  const others = [...around].filter((each) => each !== shiti && isAllWords(each))
  // Each repeat of the request moves one further and then starts over: with 3 others, rounds 0 to
  // 3 give the first, second, third and first again.
  const other = others[round % others.length]!
  return [
    '来一道类似的题，先别往下看：',
    ...(other.material ? [toText(other.material.text)] : []),
    [toText(other.tigan), ...other.options.map(({ key, value }) => `${key}、${toText(value)}`)].join('\n'),
    `${solution(other)}${toText(other.analysis)}`,
  ]
}

const whatItDoes =
  '我能讲解这道题和它的选项、说出知识点、再出一道类似的题，也能解释讲义里的术语；其他问题请点“联系老师”。'

function paragraphsOn(asked: string, shiti: Shiti | undefined, round: number, path: string) {
  // A letter counts only when no Latin letter touches it, in either case: "为什么不选 B？" finds B, but
  // "Scrum" doesn't find C. This test comes first because such a text also holds "为什么", which
  // would otherwise get the general explanation.
  const option = shiti?.options.find(({ key }) => new RegExp(`(?<![a-z])${key}(?![a-z])`, 'i').test(asked))
  if (option) return judge(shiti!, option)
  if (shiti && asked.includes('类似')) return poseAnother(shiti, round)
  if (shiti && asked.includes('知识点')) return placePoint(shiti, path)
  if (shiti && /讲|解释|为什么|不懂|不明白/.test(asked)) return explain(shiti)
  const defined = definitionsIn(asked, path)
  return defined.length ? defined : [whatItDoes]
}

/** `round` counts how often the same was asked before in this conversation. */
export const answerOn = (asked: string, shitiId: number, round = 0, path = mainExam.path) =>
  paragraphsOn(asked, shitiOf(shitiId), round, path).join('\n\n')

/**
 * Must keep the word "类似", by which `paragraphsOn` knows the request.
 */
const another = '再出一道类似的题'

export const openingRemarks = ['请帮我讲解一下这道题', '这道题考查了哪些知识点？', another]

/** What a learner might want to know next, and hasn't asked yet. */
export function followUps(shitiId: number, asked: string[], path = mainExam.path) {
  const shiti = shitiOf(shitiId)
  if (!shiti) return []
  const wrong = shiti.options.filter((option) => !isRight(shiti, option)).map(({ key }) => `为什么不选 ${key}？`)
  const words = termsIn(wholeOf(shiti), path).map(({ name }) => `什么是${name}？`)
  const isNew = (text: string) => !asked.includes(text)
  // Gives at most one wrong option and one term, each the first whose exact text isn't in `asked`.
  // An empty array stands for none and vanishes in `flat`. The request for another question stays
  // even after it was asked, as each round brings a different one while there are more.
  return [wrong.find(isNew) ?? [], words.find(isNew) ?? [], another].flat()
}
