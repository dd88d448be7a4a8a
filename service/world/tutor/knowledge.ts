import { areasOf, shitisIn } from '../bank/papers/bank'
import { films, type FilmName } from '../courses/films'
import { keySentences } from '../courses/keySentences'
import { filmsAt } from '../courses/lessonFilms'
import { mainExam, recordAt } from '../exams/examRecords'
import { familyTexts, paragraphsOf, suits } from '../exams/families'
import { termsIn, type terms } from '../reading/terms'
import { toText } from '../writings/older'

export const sentencesOf = (html: string) =>
  (toText(html).match(/[^。；！？\n]+[。；！？]?/g) ?? []).map((sentence) => sentence.replace(/；$/, '。'))

/** Words with which people ask, and which don't say what about. */
const asking = new RegExp(
  [
    '为什么|什么|怎么样?|怎样|如何|是不是|能不能|可不可以|可以|应该|需要|哪[些个种]?|多少|几[个层种]?',
    '区别|区分|不同|一样|意思|时候|总是|一般|请问?|帮我|老师|讲解?|解释|说明|解析|一下|[没不]?[看听]?懂|记[混住]?',
    '这?道题|这[题类]|这里|题目|考试(?:费用)?|一共|项目|管理|时间|问题|[我你的了吗呢吧就和与跟是在有里]',
    '不够|原文|文中|句话|答案|选项|不选|该选',
    '第[一二三四五六][个种点步条]?|[这那一两][个种]|刚才|前面|后面|最后|例子|数字(?=[是从怎])|重点|情况|实际工作|准备(?!金)',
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
function best(passages: string[], clues: string[], least: number) {
  const hits = passages.map((passage) =>
    clues.reduce((sum, clue) => sum + Math.min(passage.split(clue).length - 1, 2), 0),
  )
  const most = Math.max(0, ...hits)
  return most < least ? undefined : passages[hits.indexOf(most)]
}

/** What an explanation itself says of it. */
export function saidOf(asked: string, analysis: string) {
  const clues = askedAbout(asked)
  return sentencesOf(analysis).filter((sentence) => clues.some((clue) => sentence.includes(clue)))
}

export const pointsAt = (path: string) =>
  areasOf(path)
    .flatMap(({ children }) => children)
    .map(({ name }) => name)

function handoutLinesAt(path: string) {
  const exam = recordAt(path)
  const sections = (exam && familyTexts[exam.family]?.handout.sections) ?? []
  return sections.flatMap(({ text }) => paragraphsOf(text))
}

/** What to remember of each point, after its name. */
const pointLinesAt = (path: string) => pointsAt(path).map((name) => `${name}：${keySentences[name]}`)

/** The lines that say what an asked word means: "元数据：说明数据的数据。" */
const definedOn = (asked: string, path: string) =>
  [...handoutLinesAt(path), ...pointLinesAt(path)]
    .filter((line) => {
      const [name = ''] = line.split(/：| = /)
      const isMeant = name.length > 2 ? asked.includes(name) : asked.startsWith(`${name}要记住`)
      return name !== line && isMeant
    })
    .join('\n')

export const definitionsOf = (found: typeof terms) => found.map(({ name, explanation }) => `${name}：${explanation}`)

/** What the glossary says of it: that of project management, as the same words mean something else to a bank. */
export const glossedOn = (asked: string, path: string) =>
  suits(mainExam.family, path) ? definitionsOf(termsIn(asked)) : []

/** Explanations begin with the rule, and go on to the choices of their question, which nobody sees here. */
const rulesAt = (path: string) =>
  areasOf(path)
    .flatMap(shitisIn)
    .flatMap(({ analysis }) => sentencesOf(analysis).slice(0, 1))

/**
 * What the exam's handout says of it, or its lessons, or else an explanation that begins with it, as a definition does,
 * or the point that it belongs to.
 */
export function taughtOn(asked: string, path: string) {
  const defined = definedOn(asked, path)
  if (defined) return defined
  const clues = askedAbout(asked)
  const scenes = filmsAt(path).flatMap((film) => films[film].scenes.map(({ says }) => says.join('')))
  const definitions = [...handoutLinesAt(path).flatMap(sentencesOf), ...rulesAt(path)]
    .filter((sentence) => !/\d.*=|\d 分/.test(sentence)) // a calculation or a marking scheme defines nothing
    .filter((sentence) => clues.some((clue) => sentence.replace(/^项目/, '').startsWith(clue)))
  return best(scenes, clues, 2) ?? best(definitions, clues, 1) ?? best(pointLinesAt(path), clues, 1)
}

/** What a lesson says of it, or in short all that it says, for whoever wants to know what matters in it. */
export function saidInLesson(asked: string, film: FilmName) {
  const scenes = films[film].scenes.map(({ heading, says }) => `${heading}：${says.join('')}`)
  return /重点|要点|总结|主要讲/.test(asked) ? scenes.join('\n') : best(scenes, askedAbout(asked), 1)
}

/** "还是不明白" asks nothing, and wants more help all the same. */
export const isAtALoss = (content: string) => /[不没][^，。！]{0,2}(明白|懂|清楚)/.test(content)

/** Whether a text wants to know something, and doesn't only thank. */
export const asksOn = (content: string) =>
  isAtALoss(content) || /[?？吗呢]|什么|怎|哪|为何/.test(content) || !/谢|明白|懂了|收到|好的|知道了/.test(content)

const whenExam =
  /考试(日期|[是在]?(什么时候|几号|哪天|几月|几点))[考开始呢啊]*([，。？?！\s]|$)|(什么时候|几号|哪天|几月)考试/

/** What the exam's makers lay down: who may sit it, when, for how long, and what it takes to pass. */
const formality = new RegExp(
  [
    '报名|报考|能报|够条件|缴费|准考证|证件|计算器|考场|成绩|学历|年限|机考|笔试|考试费|中文还是英文',
    '(?<!可)能考(吗|[，。？?！\\s]|$)|(?<!错)过.{0,5}[补重]考|证书.{0,4}(有效|过期|几年)',
    '([及合]格|通过|分数)线|多少分.{0,3}([及合]格|过)|[及合]格.{0,3}多少分',
    '(?<![备参思])考试?[要考有共一总]{0,4}(多久|多长时间|几个?小时|(多少|几)道?题)',
    whenExam.source,
  ].join('|'),
)

/** What the school sells and hands out. */
const business = new RegExp(
  [
    '(^|[，。？?！]|课程?|这个|[班费]|会员|题库|资料)[要是得]{0,2}多少钱|学费|优惠券|开发票|[能可想要申].{0,3}退(款|费|课)',
    '(什么时候|几点|几号|哪天)(开课|上课|开班|直播)|(讲义|课件|ppt|资料|回放).{0,3}(哪里|在哪|哪儿|有吗|有没有|下载|发)',
  ].join('|'),
  'i',
)

const isUnexplained = (asked: string, analysis: string) => !saidOf(asked, analysis).length

/** For what the exam's makers decide, unless the explanation of a question speaks of it. */
export const ruleOn = (asked: string, analysis = '') =>
  formality.test(asked) && isUnexplained(asked, analysis)
    ? '这类规定每期可能调整，请以主办方网站的最新公告为准。个人情况拿不准时，带上材料问学习顾问，逐条核对。'
    : undefined

/** For what isn't a teacher's business, unless the explanation of a question speaks of it. */
export const referralOn = (asked: string, analysis = '') =>
  business.test(asked) && isUnexplained(asked, analysis)
    ? '我只讲题目和知识点。价格、退款、开课时间和资料，请问学习顾问。'
    : undefined

/** Whether a text wants to know how to go about learning. */
export const asksHowToStudy = (asked: string) =>
  /复习|备考|冲刺|计划|时间|来[不得]及|先(?:补|看书|做题)|刷题|错题|怎么学|开始学|每天学|基础差|[没零]基础|没考过|做不完|不会做题/.test(
    asked,
  )

export const thanksBack = '不客气！还有哪里不清楚，随时问我。'
