import type { Shiti } from '../bank/attempts/shiti'
import { areasOf, shitisIn } from '../bank/papers/bank'
import { films, type FilmName } from '../courses/films'
import { keySentences } from '../courses/keySentences'
import { filmsAt } from '../courses/lessonFilms'
import { mainExam, recordAt } from '../exams/examRecords'
import { familyTexts, paragraphsOf, suits } from '../exams/families'
import { handouts } from '../reading/handouts'
import { terms, termsIn } from '../reading/terms'
import { toText } from '../writings/older'

export const sentencesOf = (html: string) =>
  (toText(html).match(/[^。；！？\n]+[。；！？]?/g) ?? []).map((sentence) => sentence.replace(/；$/, '。'))

/** Words with which people ask, and which don't say what about. */
const asking = new RegExp(
  [
    '为什么|什么|谁来?|属于|怎么样?|怎样|如何|是不是|能不能|可不可以|可以|应该|需要|哪[些个种]?|多少|几[个层种]?',
    '区别|区分|不同|一样|一回事|意思|时候|总是|一般|请问?|帮我|老师|讲解?|解释|说明|解析|一下|[没不]?[看听]?懂|记[混住]?',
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

const askedAbout = (asked: string) => cluesIn(asked.replace(asking, ' '))

/** The passage that speaks most of what is asked; of equals the first. */
function best(passages: string[], clues: string[], least: number, weightOf = (_clue: string) => 1) {
  const hits = passages.map((passage) =>
    clues
      .filter((clue) => passage.includes(clue))
      .reduce((sum, clue) => sum + Math.min(passage.split(clue).length - 1, 2) * weightOf(clue), 0),
  )
  const most = Math.max(0, ...hits)
  return most < least ? undefined : passages[hits.indexOf(most)]
}

/** The sentences of an explanation that speak of it. */
export function saidOf(asked: string, analysis: string) {
  const clues = askedAbout(asked)
  return sentencesOf(analysis).filter((sentence) => clues.some((clue) => sentence.includes(clue)))
}

export function quotedOn(asked: string, analysis: string) {
  const said = saidOf(asked, analysis).join('')
  return said && `解析里讲到：${said}`
}

/** What was found by its words alone says so: it may not be what was meant. */
const closest = (passage: string | undefined, place = '讲义和课程里的这一段') =>
  passage && `和这个问题最接近的，是${place}：\n${passage}\n如果想问的不是它，请说得再具体一点。`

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

const speaksOfBoth = (asked: string) => {
  const both = comparedIn(asked)
  return (passage: string) => both.every((name) => passage.includes(name))
}

/** Short words stand in many others. */
const isAskedFor = (name: string, asked: string) =>
  asked.startsWith(`${name}要记住`) || asked.startsWith(`${name}是什么`) || asked.startsWith(`什么是${name}`)

/** The lines that say what an asked word means: "元数据：说明数据的数据。" */
const definedOn = (asked: string, path: string) =>
  [...handoutLinesAt(path), ...pointLinesAt(path)]
    .filter((line) => {
      const [name = ''] = line.split(/：| = /)
      const pair = comparedIn(asked)
      const isPair = pair.length > 0 && name.includes('与') && pair.every((each) => name.split('与').includes(each))
      const isMeant = isPair || (name.length > 2 ? asked.includes(name) : isAskedFor(name, asked))
      return name !== line && isMeant
    })
    .join('\n')

export const definitionsOf = (found: typeof terms) => found.map(({ name, explanation }) => `${name}：${explanation}`)

/** What the glossary says of it: that of project management, as the same words mean something else to a bank. */
export const glossedOn = (asked: string, path: string) =>
  suits(mainExam.family, path)
    ? definitionsOf(terms.filter((term) => termsIn(asked).includes(term) || asked.includes(term.english)))
    : []

/** Whether a text names a word that the exam teaches. */
export const namesWord = (text: string, path: string) =>
  Boolean(definedOn(text, path)) || glossedOn(text, path).length > 0

const formulasOn = (clues: string[], path: string) =>
  handoutLinesAt(path)
    .flatMap(sentencesOf)
    .filter((sentence) => sentence.includes(' = ') && clues.some((clue) => sentence.includes(clue)))
    .join('\n')

/** Explanations begin with the rule, and go on to the choices of their question, which nobody sees here. */
const rulesAt = (path: string) =>
  areasOf(path)
    .flatMap(shitisIn)
    .flatMap(({ analysis }) => sentencesOf(analysis).slice(0, 1))

/** What can be read of a question without its options. */
function toldOf({ tigan, options, answer, analysis }: Shiti) {
  const right = options.filter(({ key }) => answer.split(',').includes(key)).map(({ value }) => toText(value))
  return `${toText(tigan)}\n答案：${right.join('；')}。\n${toText(analysis)}`
}

/** The question that speaks most of all that is asked. Short words stand in too many. */
function questionOn(asked: string, path: string) {
  const clues = askedAbout(asked)
  if (!clues.length || clues.some((clue) => clue.length < 3)) return undefined
  const questions = areasOf(path)
    .flatMap(shitisIn)
    .filter(({ options, material }) => options.length && !material)
    .map(toldOf)
    .filter((text) => clues.every((clue) => text.includes(clue)))
  return best(questions.filter(speaksOfBoth(asked)), clues, 1)
}

/**
 * What the exam's handout says of it, or its lessons, or else an explanation that begins with it, as a definition does,
 * or the point that it belongs to, or a question on it.
 */
export function taughtOn(asked: string, path: string) {
  const defined = definedOn(asked, path)
  if (defined) return defined
  const clues = askedAbout(asked)
  const formulas = /公式|怎么算/.test(asked) && formulasOn(clues, path)
  if (formulas) return formulas
  const scenes = filmsAt(path)
    .flatMap((film) => films[film].scenes.map(({ says }) => says.join('')))
    .filter(speaksOfBoth(asked))
  const definitions = [...handoutLinesAt(path).flatMap(sentencesOf), ...rulesAt(path)]
    .filter((sentence) => !/\d.*=|=.*=|\d 分/.test(sentence)) // a calculation or a marking scheme defines nothing
    .filter((sentence) => clues.some((clue) => sentence.replace(/^项目/, '').startsWith(clue)))
    .filter(speaksOfBoth(asked))
  const points = pointLinesAt(path).filter(speaksOfBoth(asked))
  return (
    closest(best(scenes, clues, 2) ?? best(definitions, clues, 1) ?? best(points, clues, 1)) ??
    closest(questionOn(asked, path), '题库里的这一题')
  )
}

/** Every two characters in a row of what is asked, of which the text speaks more than once: those are its subject. */
const subjectsIn = (asked: string, text: string) =>
  [...asked.replace(asking, ' ').matchAll(/(?=(\p{Script=Han}{2}))/gu)]
    .map(([, pair]) => pair!)
    .filter((pair) => text.split(pair).length > 2)

/** What a lesson says of it, or in short all that it says, for whoever wants to know what matters in it. */
export function saidInLesson(asked: string, film: FilmName) {
  const scenes = films[film].scenes.map(({ heading, says }) => `${heading}：${says.join('')}`)
  const all = scenes.join('\n')
  if (/重点|要点|总结|主要讲/.test(asked)) return all
  // A word that many scenes say, such as that of the title, hardly tells which one is meant.
  const weightOf = (clue: string) => 1 / scenes.filter((scene) => scene.includes(clue)).length
  const spoken = best(scenes, askedAbout(asked), 1 / scenes.length, weightOf)
  return closest(spoken ?? best(scenes, subjectsIn(asked, all), 1))
}

/**
 * Whoever asks what to do, or what comes first, isn't helped by the meaning of a word that they name. What is taught of the
 * rest tells them.
 */
export function stepsOn(asked: string, path: string) {
  const meaning = glossedOn(asked, path).join('\n')
  const asksForSteps = /(?<![优预事领])先(?![后有])|怎么办|(怎么|怎样|如何)(处理|应对|解决|防止|避免)/.test(asked)
  if (!meaning || !asksForSteps) return undefined
  const rest = termsIn(asked).reduce((text, { name }) => text.replaceAll(name, '，'), asked)
  return taughtOn(rest, path) ?? closest(meaning)
}

/** Whether a text wants to know what something is, and names it. */
export const asksForMeaning = (asked: string) =>
  /(?<!为)什么是|(?<!答案|原因|理由|重点|这)是什么|区[别分]|一回事|是谁(?!\p{L}{2})|公式/u.test(asked) &&
  askedAbout(asked).length > 0

/** "还是不明白" asks nothing, and wants more help all the same. */
export const isAtALoss = (content: string) => /[不没][^，。！]{0,2}(明白|懂|清楚)/.test(content)

/** Whether a text wants to know something, and doesn't only thank. */
export const asksOn = (content: string) =>
  isAtALoss(content) || /[?？吗呢]|什么|怎|哪|为何/.test(content) || !/谢|明白|懂了|收到|好的|知道了/.test(content)

/** Whether a text wants to know how to go about learning. */
export const asksHowToStudy = (asked: string) =>
  /复习|备考|冲刺|计划|时间|来[不得]及|先(?:补|看书|做题)|刷题|错题|怎么学|开始学|每天学|基础差|[没零]基础|没考过|总.{0,2}做错|做不完|不会做题/.test(
    asked,
  )

export const thanksBack = '不客气！还有哪里不清楚，随时问我。'
