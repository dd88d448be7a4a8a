import { areasOf, shitisIn } from '../bank/papers/bank'
import { films, type FilmName } from '../courses/films'
import { keySentences } from '../courses/keySentences'
import { filmsAt } from '../courses/lessonFilms'
import { mainExam, recordAt } from '../exams/examRecords'
import { familyTexts, paragraphsOf, suits } from '../exams/families'
import { handouts } from '../reading/handouts'
import { terms, type Term } from '../reading/terms'
import { toText } from '../writings/older'

export const sentencesOf = (html: string) =>
  (toText(html).match(/[^。；！？\n]+[。；！？]?/g) ?? []).map((sentence) => sentence.replace(/；$/, '。'))

/** Words with which people ask, and which don't say what about. */
const asking = new RegExp(
  [
    '为[什啥]么?|什么|啥|咋|干嘛|到底|公式|怎么[算用]|谁来?|属于|包括|怎么样?|怎样|如何|是不是|能不能|可不可以|可以|应该|需要|哪[些个种里儿]?|多少|几[个层种]?',
    '区别|区分|不同|一样|一回事|意思|时候|总是|一般|请问|请(?!求)|帮我|老师|讲解?|解释|说明|解析|一下|[没不]?[看听]?懂|记[混住]?',
    '这?道题|这[题类]|这里|题目|考试(?:费用)?|一共|项目|管理|时间|问题|[我你的了吗呢吧就和与跟是在有里]',
    '不够|原文|文中|句话|答案|选项|不选|该选',
    '重新|真的|这样|第[一二三四五六][个种点步条]?|[这那一两][个种]|刚才|前面|后面|最后|例子|数字(?=[是从怎])|重点|情况|实际工作|准备(?!金)',
    String.raw`\b(?:please|explain|tell|help|why|what|how|who|which|when|where|can|could|does|is|are|was|were|not|me|you)\b`,
    String.raw`\b(?:the|this|that|it|in|of|to|for|with|and|or|as|so|an?|english|chinese|question|answer|option)\b`,
  ].join('|'),
  'gi',
)

/**
 * What a text speaks of: its short words, and every three characters in a row of the longer ones. Words of other
 * scripts stay whole, as three letters stand in many.
 */
export function cluesIn(text: string) {
  const words = text.match(/\p{Script=Han}{2,}|[^\P{L}\p{Script=Han}]{2,}|\d{2,}/gu) ?? []
  const runs = (word: string) => Array.from({ length: word.length - 2 }, (_, at) => word.slice(at, at + 3))
  const isLong = (word: string) => word.length > 3 && /\p{Script=Han}/u.test(word)
  return [...new Set(words.flatMap((word) => (isLong(word) ? runs(word) : [word])))]
}

/** Learners say some terms in English, the glossary explains them in Chinese. */
const inChinese = (asked: string) =>
  terms.reduce((text, { name, english }) => text.replace(new RegExp(String.raw`\b${english}\b`, 'i'), name), asked)

/** Every two characters in a row of what is asked about, and the words of other scripts. */
const wordsIn = (asked: string) => [
  ...new Set(
    (asked.replace(asking, ' ').match(/\p{Script=Han}{2,}|[a-z]{2,}|\d{2,}/giu) ?? []).flatMap((word) =>
      /[a-z\d]/i.test(word) ? [word.toLowerCase()] : Array.from(word.slice(1), (last, at) => word[at]! + last),
    ),
  ),
]

const askedAbout = (asked: string) => cluesIn(asked.replace(asking, ' '))

/** The sentences of an explanation that speak of it. */
export function saidOf(asked: string, analysis: string) {
  const clues = askedAbout(asked)
  return sentencesOf(analysis).filter((sentence) => clues.some((clue) => sentence.includes(clue)))
}

export function quotedOn(asked: string, analysis: string) {
  const said = saidOf(asked, analysis).join('')
  return said && `解析里讲到：${said}`
}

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
  return sections.flatMap(({ text }) => paragraphsOf(text))
}

/** What to remember of each point, after its name. */
const pointLinesAt = (path: string) => pointsAt(path).map((name) => `${name}：${keySentences[name]}`)

/** The two things whose difference is asked for. */
function comparedIn(asked: string) {
  const [, one, other] =
    asked.match(
      /(?:请问|老师|想问)*([\p{L}\d]+?) ?[和与跟] ?([\p{L}\d]+?) ?(?:之间|的|有什么|有啥|有何|怎么|是不是|是)*(?:区别|不同|区分|一回事)/u,
    ) ?? []
  return one && other ? [one, other] : []
}

/** Short words stand in many others, unless the glossary has them. */
const isNamedIn = (asked: string, name: string) =>
  name.length > 2 || terms.some((term) => term.name === name)
    ? asked.includes(name)
    : [`${name}要记住`, `${name}是什么`, `什么是${name}`].some((beginning) => asked.startsWith(beginning))

export const definitionOf = ({ name, explanation }: Term) => `${name}：${explanation}`

/**
 * Lines such as "元数据：说明数据的数据。" The glossary speaks of projects: the same words mean something else to a bank.
 */
const linesAt = (path: string) => [
  ...(suits(mainExam.family, path) ? terms.map(definitionOf) : []),
  ...handoutLinesAt(path),
  ...pointLinesAt(path),
]

const nameOf = (line: string) => line.split(/：| = /)[0]!

/** The lines that say what an asked word means, one for each. */
function definitionsIn(asked: string, path: string) {
  const pair = comparedIn(asked)
  const isPair = (name: string) => pair.length > 0 && pair.every((each) => name.split('与').includes(each))
  const lines = linesAt(path).filter((line) => {
    const name = nameOf(line)
    return name !== line && (isPair(name) || isNamedIn(asked, name))
  })
  return lines.filter((line, at) => lines.findIndex((each) => nameOf(each) === nameOf(line)) === at)
}

/** Whether a text names a word that the exam teaches. */
export const namesWord = (text: string, path: string) => definitionsIn(inChinese(text), path).length > 0

/** What the asked words mean, for who asks for nothing else, such as what to do. */
export function definedOn(asked: string, path: string) {
  const text = inChinese(asked)
  const lines = definitionsIn(text, path)
  const rest = lines
    .flatMap((line) => nameOf(line).split('与'))
    .reduce((left, name) => left.replaceAll(name, ' '), text)
  return wordsIn(rest).length || asked.includes('怎么办') ? '' : lines.join('\n')
}

/** What can be found by its own words, or less surely by those of the question that it explains. */
interface Passage {
  says: string
  explains?: string
}

const toPassage = (says: string): Passage => ({ says })

function passagesAt(path: string): Passage[] {
  const scenes = filmsAt(path).flatMap((film) => films[film].scenes.map(({ says }) => says.join('')))
  const explanations = areasOf(path)
    .flatMap(shitisIn)
    .map(({ tigan, analysis }) => ({ says: toText(analysis), explains: toText(tigan) }))
  return [...linesAt(path).map(toPassage), ...explanations, ...scenes.map(toPassage)]
}

/** As a definition does, and a calculation doesn't. */
const begins = (says: string, word: string) => !says.includes('=') && says.replace(/^项目/, '').startsWith(word)

/**
 * The passage that holds most of what is asked, and no less than the given share of it; of equals the first. The fewer
 * passages have a word, the more it tells. One that none has may be just a way of asking, and counts half, or not at all
 * where two known words meet.
 */
function closestIn(passages: Passage[], asked: string, share = 0.5) {
  const texts = passages.map(({ says, explains = '' }) => [says.toLowerCase(), explains.toLowerCase()] as const)
  const rarest = Math.log(texts.length + 1)
  const holdersOf = (word: string) => texts.filter((text) => text.join('\n').includes(word)).length
  const known = wordsIn(asked).filter(holdersOf)
  const isJoint = (word: string) =>
    known.some((each) => each.endsWith(word[0]!)) && known.some((each) => each.startsWith(word.at(-1)!))
  const weightOf = (word: string) =>
    known.includes(word) ? rarest - Math.log(holdersOf(word)) : isJoint(word) ? 0 : rarest / 2
  const words = wordsIn(asked).map((word) => ({ word, weight: weightOf(word) }))
  const least = share * words.reduce((sum, { weight }) => sum + weight, 0)
  const held = texts.map(([says, explains]) =>
    words.reduce((sum, { word, weight }) => {
      const part = begins(says, word) ? 1.2 : says.includes(word) ? 1 : explains.includes(word) ? 0.6 : 0
      return sum + part * weight
    }, 0),
  )
  const most = Math.max(0, ...held)
  return most > 0 && most >= least ? passages[held.indexOf(most)]!.says : undefined
}

/** What was found by its words alone says so: it may not be what was meant. */
const closest = (passage: string | undefined) =>
  passage && `和这个问题最接近的，是讲义、课程和解析里的这一段：\n${passage}\n如果想问的不是它，请说得再具体一点。`

/** What is asked about whatever is at hand, as in "能举个例子吗" or "突破口是什么". */
const ofAnyQuestion = new RegExp(
  [
    '举[个些]?例?|例子|画个?图|图解|详细|具体|通俗|白话|窍门|诀窍|口诀|技巧|捷径|规律|标准(?!差)|简便|算法|解法|记忆|关键词|题干|陷阱|易错|干扰项|翻译|语法点?|固定搭配|实际|现实',
    '依据|逻辑|思路|意图|本质|核心|原理|突破口|切入点|错因|出处|体现|出来|得出|提示|下手|过程(?!组)|步骤|排除法?|理解|分析|下次|避免',
    '再[讲说来]?|一[遍步点]|一句话|说?清楚|更多|慢|有点|完全|全程|跟不上|看出|[懵蒙]了?|晕(?!轮)|太?绕|好难|(?<![需要])求',
  ].join('|'),
  'g',
)

const namedIn = (asked: string) => wordsIn(asked.replace(ofAnyQuestion, ' '))

/**
 * What the exam's handouts, lessons and explanations say of it. Who names a word of the exam surely asks about them, and
 * hears at least what it means.
 */
export function taughtOn(asked: string, path: string) {
  const text = inChinese(asked)
  if (!namedIn(text).length) return undefined
  const named = definitionsIn(text, path).join('\n')
  const formulas = /公式|怎么算/.test(asked) ? linesAt(path).filter((line) => /^\D+ = /.test(line)) : []
  const found =
    closestIn(formulas.map(toPassage), text) ?? closestIn(passagesAt(path), text, named ? 0.35 : 0.5) ?? named
  return definedOn(asked, path) || closest(found) || undefined
}

/** What a lesson says of it, or in short all that it says, for whoever wants to know what matters in it. */
export function saidInLesson(asked: string, film: FilmName) {
  const scenes = films[film].scenes.map(({ heading, says }) => ({ says: `${heading}：${says.join('')}` }))
  if (/重点|要点|总结|主要讲|讲了/.test(asked)) return scenes.map(({ says }) => says).join('\n')
  return closest(closestIn(scenes, asked, 0.1))
}

/** Whether a text wants to know what something is, and names it. */
export const asksForMeaning = (asked: string) =>
  /(?<!为)什么是|(?<!答案|原因|理由|重点|这)是什么|区[别分]|一回事|是谁(?!\p{L}{2})|公式/u.test(asked) &&
  namedIn(asked).length > 0

/** Whether a text wants to know about something that isn't spoken of at hand. A short word seldom names anything. */
export function isElsewhere(asked: string, atHand: string) {
  const words = namedIn(asked)
  const isNamed = words.length > 2 || words.some((word) => /[a-z\d]/.test(word))
  const isQuestion = /[?？吗呢啥咋怎哪谁几]|什么|为何|多少/.test(asked)
  return isQuestion && isNamed && !words.some((word) => atHand.toLowerCase().includes(word))
}

/** "还是不明白" asks nothing, and wants more help all the same. */
export const isAtALoss = (content: string) =>
  /[不没][^，。！]{0,2}(明白|懂|清楚|理解|看出)|想不通|晕(?!轮)|糊涂|雾水|[懵蒙]了/.test(content)

/** Whether a text wants to know something, and doesn't only thank. */
export const asksOn = (content: string) =>
  isAtALoss(content) || /[?？吗呢]|什么|怎|哪|为何/.test(content) || !/谢|明白|懂了|收到|好的|知道了/.test(content)

export const thanksBack = '不客气！还有哪里不清楚，随时问我。'
