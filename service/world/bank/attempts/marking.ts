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
  if (world.ms < ends) return { ...unmarked, remarkState: world.ms < begins ? 'Corrected' : 'Process' }
  const teacher = leadingTeacher(log.subjectPath).name
  return { ...read(shiti, `${answer!.answer}\n${answer!.introduction}`, ends), teacher }
}

/** Wrong or left open. What waits for its teacher may yet be right. */
export function isMissed(world: World, log: PaperLog, shiti: Shiti) {
  const mark = markOf(world, log, shiti)
  return mark.right !== 'Y' && !isAwaited(mark)
}

const squeezed = (text: string) => text.replaceAll(/<[^>]*>|\s|&nbsp;/g, '')

/** What an answer says beside the sentences that it repeats from its task. */
function ownWordsIn(answer: string, { material, tigan }: Shiti) {
  const task = squeezed(`${material?.text ?? ''}${tigan}`)
  const sentences = answer.split(/<[^>]*>|\n|(?<=[。！？；]|[.!?]\s)/)
  return sentences.filter((sentence) => !task.includes(squeezed(sentence))).join('')
}

/** The points of the reference answer that an answer doesn't make. */
export function missingPoints(shiti: Shiti, answer: string) {
  const own = ownWordsIn(answer, shiti)
  return shiti.points.filter((point) => !new RegExp(point, 'i').test(own))
}

/** An essay far shorter than its task asks loses its points in proportion. */
function lengthOf({ tigan }: Shiti, text: string) {
  const [, asked, unit] = /(\d+) ?(字|words)/.exec(tigan) ?? []
  if (!asked) return { share: 1, note: '' }
  const plain = text.replaceAll(/<[^>]*>|&nbsp;/g, ' ').trim()
  const length = unit === '字' ? squeezed(plain).length : plain.split(/\s+/).length
  const share = Math.min(1, length / (Number(asked) * 0.8))
  const note = `<p>篇幅不足：题目要求 ${asked} ${unit === '字' ? '字' : '词'}左右，得分按篇幅折算。</p>`
  return { share, note: share < 1 ? note : '' }
}

/** How to do better at a translation, at a text in English, or at a question on the subject. */
function hintFor({ tigan }: Shiti) {
  if (tigan.includes('Translate')) return '它们在原文里都有，请对照参考译文，看看漏译或误译了哪一句。'
  if (!/\p{Script=Han}/u.test(tigan)) return '每个要点各写一两句，再检查时态和单复数。'
  return '作答时先写结论，再结合题目背景说明。'
}

/** The teacher looks for the points that the reference answer makes. */
function read(shiti: Shiti, text: string, time: number): Mark {
  const marked = { ...unmarked, remarkState: 'Passed' as const, time: timeText(new Date(time)) }
  if (!squeezed(text)) return { ...marked, remark: '<p>老师没能读出图片中的文字，请改用文字作答。</p>' }

  const missing = missingPoints(shiti, text).map((point) => point.split('|')[0]!)
  const found = shiti.points.length - missing.length
  const length = lengthOf(shiti, text)
  const share = (found / shiti.points.length) * length.share
  const isCopied = squeezed(ownWordsIn(text, shiti)).length < squeezed(text).length / 2
  const failure = `没有答出要点${isCopied ? '，抄写题目不得分' : ''}。可以从这些方面入手`
  const verdict = found ? '已答出部分要点，还可以补充' : failure
  const advice = missing.length
    ? `<p>${verdict}：${missing.join('、')}。${hintFor(shiti)}</p>`
    : '<p>要点完整，条理清楚。</p>'
  const remark = length.note + advice
  return { ...marked, right: share >= 0.6 ? 'Y' : 'N', score: Math.round(scoreOf(shiti) * share), remark }
}
