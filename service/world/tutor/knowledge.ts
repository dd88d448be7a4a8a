import { films, type FilmName } from '../courses/films'
import type { Scene } from '../courses/films/film'
import { terms } from '../reading/terms'
import { toText } from '../writings/older'
import {
  closestIn,
  holds,
  linesAt,
  matterIn,
  nameOf,
  namesShown,
  namesSubject,
  passagesAt,
  subjectWordsIn,
  toPassage,
  type Passage,
} from './passages'
import { cluesAsked, inChinese, missesQuestion, piecesOf, wordsIn } from './wording'

export const sentencesOf = (html: string) =>
  (toText(html).match(/[^。；！？\n]+[。；！？]?[”’]*/g) ?? []).map((sentence) => sentence.replace(/；$/, '。'))

/** The sentences of an explanation that speak of it. */
export function saidOf(asked: string, analysis: string) {
  const clues = cluesAsked(asked)
  return sentencesOf(analysis).filter((sentence) => clues.some((clue) => sentence.includes(clue)))
}

/** Of two things that are compared, nobody wants to hear of one only. */
export function quotedOn(asked: string, analysis: string) {
  const said = saidOf(asked, analysis).join('')
  const isComplete = comparedIn(asked).every((each) => said.includes(each))
  return said && isComplete ? `解析里讲到：${said}` : ''
}

/** The two things whose difference is asked for. */
function comparedIn(asked: string) {
  const [, one, other] =
    asked.match(
      /(?:请问|老师|想问)*([\p{L}\d]+?) ?[和与跟] ?([\p{L}\d]+?) ?(?:之间|到底|究竟|的|有?什么|有何|怎么|是不是|是)*(?:区别|不同|区分|一回事)/u,
    ) ?? []
  return one && other ? [one, other] : []
}

/** Short words stand in many others, unless the glossary has them. */
const isNamedIn = (asked: string, name: string) =>
  name.length > 2 || terms.some((term) => term.name === name)
    ? asked.includes(name)
    : [`${name}要记住`, `${name}是什么`, `什么是${name}`].some((beginning) => asked.startsWith(beginning))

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

/** What the asked words mean, for who asks for nothing else, such as what to do. */
export function definedOn(asked: string, path: string) {
  const text = inChinese(asked, path)
  const lines = definitionsIn(text, path)
  const rest = lines
    .flatMap((line) => nameOf(line).split('与'))
    .reduce((left, name) => left.replaceAll(name, ' '), text)
  return wordsIn(rest).length || asked.includes('怎么办') ? '' : lines.join('\n')
}

/** What was found by its words alone says so: it may not be what was meant. */
const closest = (passage: string | undefined) =>
  passage && `和这个问题最接近的，是讲义、课程和解析里的这一段：\n${passage}\n如果想问的不是它，请说得再具体一点。`

/**
 * What the exam's handouts, lessons and explanations say of it. Who names a word of the exam surely asks about them, and
 * hears at least what it means.
 */
export function taughtOn(asked: string, path: string) {
  if (missesQuestion.test(asked)) return undefined
  const text = inChinese(asked, path)
  const named = definitionsIn(text, path).join('\n')
  // A mere figure stands in many calculations.
  const words = [...subjectWordsIn(text, path), ...matterIn(text)].filter((word) => !/^\d+$/.test(word))
  if (!named && !words.length) return undefined
  // The surer it is that the exam's matters are asked about, the less of the question a passage has to hold.
  const share = named ? 0.45 : namesSubject(text, path) ? 0.5 : 0.65
  // What something is, only those tell that have its whole name, if in two parts: one piece is then where they meet.
  const asksMeaning = /什么是|是什么|什么叫|什么意思/.test(asked)
  const pieces = wordsIn(text)
  const hasName = (passage: Passage) =>
    pieces.every((piece, at) => {
      const around = [pieces[at - 1], pieces[at + 1]]
      return holds(passage, piece) || around.every((part) => part && passage.words.has(part))
    })
  const passages = asksMeaning ? passagesAt(path).filter(hasName) : passagesAt(path)
  const formulas = /公式|怎么算/.test(asked) ? linesAt(path).filter((line) => /^\D+ = /.test(line)) : []
  const found =
    closestIn(
      formulas.map((line) => toPassage(line)),
      text,
      0.65,
    ) ??
    closestIn(passages, text, share, words) ??
    named
  return definedOn(asked, path) || closest(found) || undefined
}

/** What a lesson says of it, or in short all that it says, for whoever wants to know what matters in it. */
export function saidInLesson(asked: string, film: FilmName) {
  const scenes = films[film].scenes.map(({ heading, says }) => toPassage(`${heading}：${says.join('')}`))
  if (/重点|要点|总结|主要讲|讲了/.test(asked)) return scenes.map(({ says }) => says).join('\n')
  const isShown = (scene: Scene) => namesShown(scene).some((name) => isNamedIn(asked, name))
  const shown = scenes.filter((_, at) => isShown(films[film].scenes[at]!))
  if (shown.length) return closest(closestIn(shown, asked, 0) ?? shown[0]!.says)
  return matterIn(asked).length ? closest(closestIn(scenes, asked, 0.2)) : undefined
}

const speaksOf = (words: string[], text: string) => {
  const here = new Set(piecesOf(text))
  return words.some((word) => here.has(word))
}

/** Whether a text speaks of something that the exam teaches, but not at hand. */
export function isElsewhere(asked: string, atHand: string, path: string) {
  const words = subjectWordsIn(inChinese(asked, path), path)
  return words.length > 0 && !speaksOf(words, atHand)
}

/** Whether a text names something of which nothing is said at hand. */
export function isUnheard(asked: string, atHand: string) {
  const words = matterIn(asked)
  return words.length > 0 && !speaksOf(words, atHand)
}

/** "还是不明白" asks nothing, and wants more help all the same. */
export const isAtALoss = (content: string) =>
  /[不没][^，。！]{0,2}(明白|懂|清楚|理解|看出|知道)|想不通|晕(?!轮)|糊涂|雾水|[懵蒙]了/.test(content)

const thanks =
  /谢|明白(?!一?[点些])|懂了|知道[了啦]|原来(如此|是?这样)|辛苦|厉害|[真太很]的?[好棒](?![的处])|学到了|豁然开朗|(没有?(问题|疑问)|解决)了$|[讲说]得[真很]?(清楚|明白)(?!一?[点些])|thank|thx/i
const agreement =
  /^我?(ok+(ay)?|已?收到|[好行嗯哦噢对]的?|会了|没问题|同意|赞同?|(一起)?加油|拜拜|再见|\p{Emoji_Presentation})+[了啦啊呀嘞呢]*([我谢老]|$)/iu
/** A favour is asked for, also by "谢谢老师讲一下". */
const favour = /[讲说释明析译看答]一?下/
const request = /请|麻烦|帮[我忙]|求|想[问了知]|举个?例|不太?会/
/** Asked without a question mark. "我去做几道题" and "我看看有没有时间" only tell what comes next. */
const wantsToKnow =
  /多([久长]|少(?!懂))|谁(?!都)|[对是]吧|(?<![看试])(有没有|([能会要可是])不\3)|(?<![了做练看背记写刷好差]|[多再]\p{Script=Han}{0,2})几\p{Script=Han}{0,3}$/u
/** What learners remark along with their thanks. */
const remark = /我[再先去会试回自]|[讲说写解]得|清楚了|会了$|到了$|解决了|原来|有(道理|帮助|收获)/

/** Who says thanks after something else has asked for it. What follows them is mostly a remark. */
function onlyThanks(content: string) {
  const clauses = content
    .split(/[\s，。！；,.!;~～]+/)
    .filter((clause) => clause && !/^(老师好?|[您你]好)+$/.test(clause))
  const isWish = (clause: string) => favour.test(clause) || wantsToKnow.test(clause)
  const areThanks = clauses.map((clause) => !isWish(clause) && (thanks.test(clause) || agreement.test(clause)))
  const last = areThanks.lastIndexOf(true)
  const isAsked = (clause: string, at: number) =>
    !areThanks[at] && !remark.test(clause) && (at < last || isWish(clause) || request.test(clause))
  return last >= 0 && !clauses.some(isAsked)
}

/** Whether a text wants to know something, and doesn't only thank. */
export const asksOn = (content: string) =>
  isAtALoss(content) || /[?？吗呢]|什么|怎|哪|为何|再[讲说来出举]|不[对好行]/.test(content) || !onlyThanks(content)

export const thanksBack = '不客气！还有哪里不清楚，随时问我。'
