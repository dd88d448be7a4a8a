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
  return { ...read(shiti, answer!), teacher, time: timeText(new Date(ends)) }
}

/** Wrong or left open. What waits for its teacher may yet be right. */
export function isMissed(world: World, log: PaperLog, shiti: Shiti) {
  const mark = markOf(world, log, shiti)
  return mark.right !== 'Y' && !isAwaited(mark)
}

/** The editor keeps every blank as "&nbsp;". */
const plain = (html: string) => html.replaceAll(/<[^>]*>|&nbsp;/g, ' ').trim()

/** The points of the reference answer that an answer doesn't make. */
export const missingPoints = (shiti: Shiti, answer: string) =>
  shiti.points.filter((point) => !new RegExp(point, 'i').test(plain(answer)))

/** How much an answer has of the length that its task asks for. */
function lengthShare({ tigan }: Shiti, answer: string) {
  const [, asked, unit] = /(\d+) ?(字|words)/.exec(tigan) ?? []
  const written = plain(answer).match(unit === '字' ? /\S/g : /\S+/g) ?? []
  return asked ? Math.min(1, written.length / Number(asked)) : 1
}

/** A mark is the share of the points found, and of the length asked. */
function read(shiti: Shiti, { answer, introduction }: Answer): Mark {
  const marked = { ...unmarked, remarkState: 'Passed' as const }
  const text = `${introduction}\n${answer}`
  if (!plain(text)) return { ...marked, remark: '<p>图片中的文字没能读出，请写成文字。</p>' }

  const missing = missingPoints(shiti, text).map((point) => point.split('|')[0]!)
  const length = lengthShare(shiti, text)
  const share = (1 - missing.length / shiti.points.length) * length
  const onPoints = missing.length ? `没有找到这些要点：${missing.join('、')}。` : '参考答案的要点都找到了。'
  const onLength = length < 1 ? '篇幅不足，得分按篇幅折算。' : ''
  return {
    ...marked,
    right: share >= 0.6 ? 'Y' : 'N',
    score: Math.round(scoreOf(shiti) * share),
    remark: `<p>${onPoints}${onLength}</p>`,
  }
}
