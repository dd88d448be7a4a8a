import { isAllWords, type Shiti } from '../bank/attempts/shiti'
import { isAskedIn, shitiOf, shitisIn, wayTo } from '../bank/papers/bank'
import { keySentences } from '../courses/keySentences'
import { mainExam } from '../exams/examRecords'
import { suits } from '../exams/families'
import { terms, termsIn } from '../reading/terms'
import { toText } from '../writings/older'
import { practicalOn, referralOn } from './everyday'
import { atService } from './everydayTopics'
import {
  asksOn,
  definedOn,
  isAtALoss,
  isElsewhere,
  isUnheard,
  quotedOn,
  sentencesOf,
  taughtOn,
  thanksBack,
} from './knowledge'
import { definitionOf, pointsAt } from './passages'
import { cluesIn, meansQuestion, plainly } from './wording'

/* No language model stands behind the local tutor. It sorts what is asked by its words, and answers from the bank. */

const pointOf = (shiti: Shiti) => wayTo(shiti).at(-1)
const pointName = (shiti: Shiti) => pointOf(shiti)?.name ?? '综合知识'
const isRight = ({ answer }: Shiti, key: string) => answer.split(',').includes(key)
const optionText = ({ key, value }: Shiti['options'][number]) => `${key}“${toText(value)}”`
const termsOf = (shiti: Shiti) =>
  isAskedIn(shiti, mainExam.path) ? termsIn([shiti.tigan, shiti.analysis, ...shiti.options.map(optionText)].join()) : []

/** The one that is named by its place among those on a text, as in "第二问" or "空(2)". */
export function partNamed(asked: string, parts: Shiti[]): Shiti | undefined {
  const [, label, place = label] = asked.match(/(?:问题|空) ?[（(]?(\d)|第 ?([\d一二三四五六])个?(?:问|空|小题)/) ?? []
  const number = '一二三四五六'.indexOf(place ?? '0') + 1 || Number(place)
  return parts[number - 1]
}

function partMeant(asked: string, shiti: Shiti) {
  const { material } = shiti
  const isOnText = (each: Shiti) => !!material && each.material?.id === material.id
  return partNamed(asked, shitisIn(wayTo(shiti)[0]!).filter(isOnText)) ?? shiti
}

export function solution(shiti: Shiti) {
  const right = shiti.options.filter(({ key }) => isRight(shiti, key))
  return right.length ? `答案是 ${right.map(optionText).join('、')}。` : `参考答案：${toText(shiti.answer)}`
}

/** All that can be read of it. */
export const wholeOf = ({ tigan, material, options, analysis }: Shiti) =>
  [material?.text ?? '', tigan, ...options.map(({ value }) => value), analysis].join('\n')

/** Whether somebody sends the question itself, and so asks for its explanation. A single word is asked about. */
export const isCopied = (asked: string, shiti: Shiti) =>
  asked.trim().length > 8 && toText(wholeOf(shiti)).includes(asked.trim())

const speaksOfQuestion = (asked: string, shiti: Shiti) => isCopied(asked, shiti) || meansQuestion.test(asked)

/** Whether the explanation doesn't speak of what somebody at a question asks. Then the answer leaves open if it fits. */
export const isUnclear = (asked: string, shiti: Shiti) =>
  !speaksOfQuestion(asked, shiti) &&
  !isAtALoss(asked) &&
  !/为什么不|不[行能].*吗/.test(asked) &&
  isUnheard(asked, shiti.analysis)

const asksMeaning = /区别|不同|不一样|是什么|什么是|什么叫|什么意思/

/**
 * Whether somebody at a question wants to know something of the subject that the question doesn't speak of, or what a word
 * means that it only uses.
 */
export const asksBeyond = (asked: string, shiti: Shiti, path: string) =>
  !speaksOfQuestion(asked, shiti) &&
  (isElsewhere(asked, wholeOf(shiti), path) || (asksMeaning.test(asked) && isUnclear(asked, shiti)))

/** What comes last, but for a note such as "（选两项）" or a list of what an essay has to say. */
const questionIn = ({ tigan }: Shiti) => sentencesOf(tigan).findLast((sentence) => !/^（|^\d\./.test(sentence)) ?? ''

const explain = (shiti: Shiti) => [
  `这道题考的是“${pointName(shiti)}”。先抓住题干的落点：${questionIn(shiti)}`,
  solution(shiti),
  `理由是：${toText(shiti.analysis)}`,
  shiti.options.length
    ? '如果还有哪个选项拿不准，告诉我它的字母，我单独讲；想问的是别的，请说得再具体一点。'
    : '如果有哪个术语没弄懂，直接问我它是什么意思；想问的是别的，请说得再具体一点。',
]

const findWhole = (mark: string) =>
  /^\w/.test(mark) ? new RegExp(`(?<![\\w.])${mark}(?!\\.?\\w)`, 'i') : new RegExp(mark)

/**
 * What an option is known by: those of its figures that the question lacks. Where it has no figures, words that neither
 * the question nor another option has; of these, "the" or "is" say little.
 */
function marksOf({ tigan, options }: Shiti, option: Shiti['options'][number]) {
  const value = toText(option.value)
  const figures = value.match(/\d+(?:\.\d+)?/g)
  if (figures) return figures.map(findWhole).filter((mark) => !mark.test(toText(tigan)))
  const others = options.filter((each) => each !== option).map((each) => each.value)
  const around = [tigan, ...others].map(toText).join('\n')
  const words = cluesIn(value)
  const telling = words.filter((word) => !/^[a-z]{1,3}$/i.test(word))
  return (telling.length ? telling : words).map(findWhole).filter((mark) => !mark.test(around))
}

/** The sentences of the analysis that speak of an option. */
function reasonsOn(shiti: Shiti, option: Shiti['options'][number]) {
  const marks = marksOf(shiti, option)
  const own = sentencesOf(shiti.analysis).filter((sentence) => marks.some((mark) => mark.test(sentence)))
  return own.join('') || toText(shiti.analysis)
}

function judge(shiti: Shiti, keys: string[]) {
  const options = shiti.options.filter(({ key }) => keys.includes(key))
  if (!options.length) return [`这道题没有选项 ${keys.join('、')}。`, solution(shiti)]
  const verdicts = options.flatMap((option) => [
    `${optionText(option)}${isRight(shiti, option.key) ? '应当选。' : '不能选。'}`,
    reasonsOn(shiti, option),
  ])
  return options.every(({ key }) => isRight(shiti, key)) ? verdicts : [...verdicts, `对照一下：${solution(shiti)}`]
}

const asksOfOptions = /选|答案|错|正确|不[是对行]|对[吗不]|项(?!目)|^\s*\w\s*呢?[？?]?$/

/**
 * Where activities or roles have letters, too, and more of them than there are options, a letter means an option only to
 * who speaks of options. "I" is a word.
 */
function isLetterOfMatter(key: string, asked: string, { tigan, analysis, options }: Shiti) {
  const letters: string[] = toText(`${tigan}\n${analysis}`).match(/(?<![\w.])[A-HJ-Z](?!\.?\w)/g) ?? []
  const isOption = (letter: string) => options.some((option) => option.key === letter)
  return letters.includes(key) && !letters.every(isOption) && !asksOfOptions.test(asked)
}

/**
 * The options that somebody asks about by their letters, or as in "为什么不是项目章程". In English words, as in "I'd" or
 * "a friend", a letter names none.
 */
function optionsNamed(asked: string, shiti: Shiti) {
  const { options } = shiti
  const letters = asked.match(/(?<![a-z]['’]?)(?:a(?! [a-z]{2})|[b-f])(?![a-z])/gi)
  if (letters)
    return letters.map((letter) => letter.toUpperCase()).filter((key) => !isLetterOfMatter(key, asked, shiti))
  if (!/为什么不[是选用能]|不[行对]/.test(asked)) return []
  const named = options.filter(({ value }) => {
    const [before, after] = asked.split(toText(value))
    return after !== undefined && !/[\w.]$/.test(before!) && !/^\.?\w/.test(after)
  })
  const isPart = (value: string) => named.some((other) => other.value !== value && other.value.includes(value))
  return named.filter(({ value }) => !isPart(value)).map(({ key }) => key)
}

/** What is said of these options. */
export function judgedBy(asked: string, shiti: Shiti) {
  const keys = optionsNamed(asked, shiti)
  return keys.length && shiti.options.length ? judge(shiti, keys) : undefined
}

function placePoint(shiti: Shiti) {
  const way = wayTo(shiti).map(({ name }) => name)
  const point = way.findLast((name) => keySentences[name])
  return [
    `这道题的知识点是：${way.join(' → ')}。`,
    ...(point ? [`“${point}”要记住的是：${keySentences[point]}`] : []),
    `这道题的关键是：${toText(shiti.analysis)}`,
    ...termsOf(shiti).slice(0, 3).map(definitionOf),
    `弄懂之后，到题库里把“${pointName(shiti)}”连着练几道，印象最深。`,
  ]
}

/** Those on a text are long, so they come only where there are no others. */
function similarTo(shiti: Shiti) {
  const around = new Set(wayTo(shiti).toReversed().flatMap(shitisIn))
  const others = [...around].filter((each) => each !== shiti && each.options.length && isAllWords(each))
  const short = others.filter(({ material }) => !material)
  return short.length ? short : others
}

const posed = ({ tigan, options }: Shiti) =>
  [toText(tigan), ...options.map(({ key, value }) => `${key}、${toText(value)}`)].join('\n')

/** The other question that an answer poses. */
export function posedIn(answer: string, shitiId: number) {
  const shiti = shitiOf(shitiId)
  return shiti && similarTo(shiti).find((other) => answer.includes(posed(other)))
}

function similar(shiti: Shiti, round: number) {
  const others = similarTo(shiti)
  const other = others[round % others.length]
  if (!other) return explain(shiti)
  return [
    `来一道“${pointName(other)}”的题，先别往下看：`,
    ...(other.material ? [toText(other.material.text)] : []),
    posed(other),
    `${solution(other)}${toText(other.analysis)}`,
  ]
}

/** Whether another question is wanted. What is alike may also be something else, as in "公司没有类似的项目". */
export const wantsAnother = (asked: string) =>
  /举.*例|例子|再出|(?:再来|换)一?(?:[道题]|个(?:题|$))|下一[道题]|[来出][一几两][道题]/.test(asked) ||
  /(?<!每日一|[么何样教熟训演排])练(?!习模式|吗)/.test(asked) ||
  /^(?!.*(怎么|如何)).*(类似|相似)(的?(试?题|练习)|的([吗么呢，。？?！]|$))/.test(asked)

const method = (shiti: Shiti) => [
  `“${pointName(shiti)}”的题可以分三步做。`,
  `第一步，先读最后一句，弄清问的是什么：${questionIn(shiti)}`,
  `第二步，抓住关键：${sentencesOf(shiti.analysis)[0] ?? ''}`,
  `第三步，再核对一遍。${solution(shiti)}`,
]

/** The glossary is that of project management; the same words mean something else to a bank. */
const hasGlossary = (path: string) => suits(mainExam.family, path)

const noAnswer = (path: string) => {
  const example = hasGlossary(path) ? '，比如“什么是关键路径”' : ''
  return [
    '这个问题我还答不上来，可以点“联系老师”来问。',
    `想弄懂某一道题，请从它的解析下面打开我；也可以直接问我一个术语${example}。`,
    `使用 App 的问题，${atService}。`,
  ]
}

function paragraphsOn(asked: string, shiti: Shiti | undefined, path: string, round: number) {
  const practical = practicalOn(asked, path, shiti && wholeOf(shiti))
  const verdict = shiti && judgedBy(asked, shiti)
  if (verdict) return [...verdict, practical ?? []].flat()
  if (practical) return [practical]
  if (!shiti) {
    const answer = definedOn(asked, path) || referralOn(asked, path) || taughtOn(asked, path)
    return answer ? [answer] : noAnswer(path)
  }
  if (wantsAnother(asked)) return similar(shiti, round)
  const defined = definedOn(asked, path)
  if (defined) return [defined, `回到这道题：${solution(shiti)}`]
  if (/知识点|考点|考什么/.test(asked)) return placePoint(shiti)
  const isBeyond = asksBeyond(asked, shiti, path)
  const wantsMethod = !isBeyond && /思路|技巧|方法|步骤|怎么[做记练]|简单|白话/.test(asked)
  if (isAtALoss(asked) || wantsMethod) return method(shiti)
  const quoted = !isCopied(asked, shiti) && quotedOn(asked, shiti.analysis)
  if (quoted && !round) return [quoted, `回到这道题：${solution(shiti)}`]
  const referral = referralOn(asked, path, wholeOf(shiti))
  if (referral) return [referral]
  const taught = isBeyond && taughtOn(asked, path)
  if (taught) return [taught, `回到这道题：${solution(shiti)}`]
  if (isUnclear(asked, shiti))
    return [
      `如果问的是这道题：${solution(shiti)}${toText(shiti.analysis)}`,
      '如果问的是别的，讲义和解析里没有找到，可以点“联系老师”来问。',
    ]
  return round % 2 ? method(shiti) : explain(shiti)
}

/** `round` counts how often the same was asked before in this conversation. */
export function answerOn(written: string, shitiId: number, round = 0, path = mainExam.path) {
  const asked = plainly(written)
  if (!asksOn(asked)) return thanksBack
  const shiti = shitiOf(shitiId)
  const opening = round && shiti && !wantsAnother(asked) ? ['好的，我再讲一遍。'] : []
  return [...opening, ...paragraphsOn(asked, shiti && partMeant(asked, shiti), path, round)].join('\n\n')
}

export const openingRemarks = ['请帮我讲解一下这道题', '这道题考查了哪些知识点？', '这类题有什么解题思路？']

/** What a learner might want to know next, and hasn't asked yet. The wrong options that they chose come first. */
export function followUps(shitiId: number, asked: string[], chosen = '', path = mainExam.path) {
  const shiti = shitiOf(shitiId)
  const judged = shiti ? asked.flatMap((text) => optionsNamed(text, shiti)) : []
  const wrong = (shiti?.options ?? [])
    .filter(({ key }) => !isRight(shiti!, key) && !judged.includes(key))
    .sort((one, other) => Number(chosen.includes(other.key)) - Number(chosen.includes(one.key)))
    .map(({ key }) => `为什么不选 ${key}？`)
  const known = shiti ? termsOf(shiti) : hasGlossary(path) ? terms : []
  const words = known.map(({ name }) => `什么是${name}？`)
  const points = hasGlossary(path) ? [] : pointsAt(path).map((name) => `${name}要记住什么？`)
  const more = shiti && similarTo(shiti).length ? ['再出一道类似的题'] : []
  const kinds = shiti ? [wrong, words, [...more, ...openingRemarks]] : [words, points]
  return kinds.flatMap((texts) => texts.filter((text) => !asked.includes(text)).slice(0, 1))
}
