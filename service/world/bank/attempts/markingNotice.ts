import { leadingTeacher } from '../../courses/teachers'
import { underExam } from '../../exams/examRecords'
import { messages, recallMessages, sendMessage } from '../../people/messages'
import { timeText } from '../../time'
import type { World } from '../../world'
import type { PaperLog } from './attempt'
import { writtenIn } from './markedAnswers'
import { markOf, turnOf } from './marking'

const aboutMarking = ({ id }: PaperLog) => `marking ${id}`

/** For an attempt that is gone. */
export const recallMarking = (world: World, log: PaperLog) => recallMessages(world, aboutMarking(log))

/** Tells the learner when the teacher will have read the last written answer of a paper that was handed in. */
export function announceMarking(world: World, log: PaperLog) {
  const ends = writtenIn(log)
    .filter((shiti) => ['Corrected', 'Process', 'Passed'].includes(markOf(world, log, shiti).remarkState))
    .map(({ id }) => turnOf(log, log.answers[id]!).ends)
  if (!ends.length) return
  const about = aboutMarking(log)
  const teacher = leadingTeacher(log.subjectPath).name
  const place = `题库的“批阅记录”${underExam(log.subjectPath)}`
  const content = `${teacher}老师已批改你在《${log.paperName}》中的主观题，可在${place}中查看得分和评语。`
  recallMessages(world, about)
  if (messages(world).some((message) => message.about === about)) return
  const time = timeText(new Date(Math.max(...ends)))
  sendMessage(world, log.learnerId, { kind: 'Study', title: '你的答案已批改', content, time, about })
}
