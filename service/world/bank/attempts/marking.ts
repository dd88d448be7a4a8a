import type { RemarkState } from '@/features/answering/calls'
import { levelOf } from '../../courses/rights'
import { leadingTeacher } from '../../courses/teachers'
import { learners } from '../../people/people'
import { turnAfter } from '../../staff'
import { timeText } from '../../time'
import type { World } from '../../world'
import { scoreOf } from '../papers/papers'
import { isRunningExam, isWorked, type Answer, type PaperLog } from './attempt'
import { isWritten, type Shiti } from './shiti'

interface Mark {
  /** Empty where nobody has judged yet, or nobody will. */
  right: 'Y' | 'N' | ''
  score: number
  remarkState: RemarkState | ''
  /** HTML. */
  remark: string
  teacher: string
  time: string
}

const unmarked: Mark = { right: '', score: 0, remarkState: '', remark: '', teacher: '', time: '' }

/** A teacher will judge it yet. */
export const isAwaited = ({ remarkState }: Pick<Mark, 'remarkState'>) =>
  remarkState === 'Corrected' || remarkState === 'Process'

const keysOf = (answer: string) => answer.split(',').sort().join()

export const isRight = (shiti: Shiti, answer: string) => keysOf(shiti.answer) === keysOf(answer)

/** When the teacher reads a written answer: after the hand-in, and not before it has arrived. */
export const turnOf = ({ endedAt }: PaperLog, { turn, time }: Answer) => turn ?? turnAfter(Math.max(endedAt, time))

/** What an answer is worth: chosen ones at once, written ones when a teacher has read them. */
export function markOf(world: World, log: PaperLog, shiti: Shiti): Mark {
  const answer = log.answers[shiti.id]
  if (!isWorked(answer) || isRunningExam(log)) return unmarked
  if (!isWritten(shiti)) {
    const right = isRight(shiti, answer!.answer)
    return { ...unmarked, right: right ? 'Y' : 'N', score: right ? scoreOf(shiti) : 0 }
  }
  if (log.workState !== 'End') return unmarked
  const learner = learners(world).byId(log.learnerId) ?? null
  // What was handed in while the learner was enrolled stays marked afterwards.
  const level = levelOf(world, learner, log.subjectPath, timeText(new Date(log.endedAt)))
  const isMarked = shiti.points.length > 0 && level === 'L2'
  if (!isMarked) return { ...unmarked, remarkState: 'Non' }
  const { begins, ends } = turnOf(log, answer!)
  // Beside the reference answer that is shown by now, an answer that counts for a ranking can't wait to be revised.
  if (world.ms < ends) return { ...unmarked, remarkState: world.ms < begins && !log.isRanked ? 'Corrected' : 'Process' }
  const teacher = leadingTeacher(log.subjectPath).name
  const { answer: text, introduction, imgUrl, introductionImg } = answer!
  return { ...read(shiti, `${text}\n${introduction}`, ends, Boolean(imgUrl || introductionImg)), teacher }
}

/** Wrong or left open. What waits for its teacher may yet be right. */
export function isMissed(world: World, log: PaperLog, shiti: Shiti) {
  const mark = markOf(world, log, shiti)
  return mark.right !== 'Y' && !isAwaited(mark)
}

const squeezed = (text: string) => text.replaceAll(/<[^>]*>|\s|&nbsp;/g, '')

/** What an answer says without repeating itself or its task. */
function ownWordsIn(answer: string, { material, tigan }: Shiti) {
  const task = squeezed(`${material?.text ?? ''}${tigan}`)
  const text = answer.replaceAll('&nbsp;', ' ') // the editor keeps every blank so
  const sentences = text.split(/<[^>]*>|\n|(?<=[。！？；]|[.!?]\s)/).map((sentence) => sentence.trim())
  return [...new Set(sentences)].filter((sentence) => !task.includes(squeezed(sentence))).join(' ')
}

/** What an answer stands for. A translation also has to say what is not so. */
function claimsIn(answer: string, shiti: Shiti) {
  const own = ownWordsIn(answer, shiti)
  const isTranslation = shiti.tigan.includes('Translate')
  return isTranslation ? own : own.replaceAll(/(不用|不必|无需|不需要|没必要)(?!的)[^，。；！？]*/g, '')
}

/** The points of the reference answer that an answer doesn't make. */
export function missingPoints(shiti: Shiti, answer: string) {
  const claims = claimsIn(answer, shiti)
  return shiti.points.filter((point) => !new RegExp(point, 'i').test(claims))
}

/** Clauses such as "要加强沟通" name a virtue, but not how to reach it. */
const slogans =
  /(?<![^，。；！？、\s])[^，。；！？、\s]{0,5}(重视|认真|加强|强化|注重|做好|完善|提高|提升|确保|明确|落实)[^，。；！？、\s]{0,10}(?![^，。；！？、\s])/g

/** How many points an answer has room to explain. A list of key words or slogans explains few. */
const roomIn = (claims: string) =>
  Math.floor(claims.replaceAll(slogans, '').replaceAll(/[^\p{L}\p{N}]/gu, '').length / 5)

/** An essay far shorter than its task asks loses its points in proportion. */
function lengthOf({ tigan }: Shiti, own: string) {
  const [, asked, unit] = /(\d+) ?(字|words)/.exec(tigan) ?? []
  if (!asked) return { share: 1, note: '' }
  const length = unit === '字' ? squeezed(own).length : own.split(/\s+/).length
  const share = Math.min(1, length / (Number(asked) * 0.8))
  const note = `<p>篇幅不足：题目要求 ${asked} ${unit === '字' ? '字' : '词'}左右（重复和抄题的句子不计），得分按篇幅折算。</p>`
  return { share, note: share < 1 ? note : '' }
}

/** The teacher looks for the points of the reference answer, and can't rule out that other words make them, too. */
export function read(shiti: Shiti, text: string, time: number, hasPictures = false): Mark {
  const marked = { ...unmarked, remarkState: 'Passed' as const, time: timeText(new Date(time)) }
  if (!squeezed(text)) return { ...marked, remark: '<p>老师没能读出图片中的文字，请改用文字作答。</p>' }

  const own = ownWordsIn(text, shiti)
  const missing = missingPoints(shiti, text).map((point) => point.split('|')[0]!)
  const found = shiti.points.length - missing.length
  const explained = Math.min(found, roomIn(claimsIn(text, shiti)))
  const length = lengthOf(shiti, own)
  const share = (explained / shiti.points.length) * length.share
  const isPadded = !found && squeezed(own).length < squeezed(text).length / 2
  const advice = isPadded ? '重复和抄题的句子不得分。' : '如果已经用别的说法写到了，请对照参考答案核对。'
  const remark = [
    hasPictures && '<p>老师没能读出图片中的文字，只批阅了写成文字的部分。</p>',
    length.note,
    explained < found && '<p>有些要点只是一笔带过，得分相应减少。请各用一句话说明具体怎样做。</p>',
    missing.length ? `<p>没有找到这些要点：${missing.join('、')}。${advice}</p>` : '<p>参考答案的要点都找到了。</p>',
  ]
  return {
    ...marked,
    right: share >= 0.6 ? 'Y' : 'N',
    score: Math.round(scoreOf(shiti) * share),
    remark: remark.filter(Boolean).join(''),
  }
}
