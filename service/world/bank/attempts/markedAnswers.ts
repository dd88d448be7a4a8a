import type { MarkedQuestion, MarkingRow } from '@/features/records/calls'
import { timeText } from '../../time'
import type { World } from '../../world'
import { wayTo } from '../papers/bank'
import { paperOf, tagOf, typeNames } from '../papers/papers'
import { shitisOf, type PaperLog } from './attempt'
import { markOf } from './marking'
import { isWritten, type Shiti } from './shiti'

export const writtenIn = (log: PaperLog) => shitisOf(log).filter(isWritten)

/** Names one answer of one attempt. The ids of questions have 28 bits. */
export const answerIdOf = (log: PaperLog, shiti: Shiti) => log.id * 2 ** 28 + shiti.id

/** Practice runs draw from everywhere, so they are mixed. */
export const paperKindOf = (world: World, log: PaperLog) => paperOf(world, log.dataId)?.kind ?? 'Multiple'

export function markingRowOf(world: World, log: PaperLog): MarkingRow {
  const sent = writtenIn(log)
    .map((shiti) => markOf(world, log, shiti).remarkState)
    .filter((state) => state && state !== 'Non')
  return {
    paperLogId: log.id,
    name: log.paperName,
    paperTypeName: typeNames[log.paperType] ?? '',
    correctNum: sent.filter((state) => state === 'Passed').length,
    totalNum: sent.length,
    endTime: timeText(new Date(log.endedAt)),
  }
}

export function markedQuestionOf(world: World, log: PaperLog, shiti: Shiti): MarkedQuestion {
  const { answer: myAnswer = '', introduction = '', imgUrl = '' } = log.answers[shiti.id] ?? {}
  const mark = markOf(world, log, shiti)
  return {
    stId: shiti.id,
    shitiType: shiti.shitiType,
    shitiTagName: tagOf(shiti),
    tigan: shiti.material?.text ?? '',
    question: shiti.tigan,
    myAnswer,
    introduction,
    imgUrl,
    remarkState: mark.remarkState || 'Non',
    myScore: mark.right ? String(mark.score) : '',
    remark: mark.remark,
    teacherTame: mark.teacher,
    remarkTime: mark.time,
    answer: shiti.answer,
    analysis: shiti.analysis,
    videoPath: shiti.videoId,
    sectionName: wayTo(shiti)
      .map(({ name }) => name)
      .join('，'),
    shitiLogId: answerIdOf(log, shiti),
    userShitiLogId: answerIdOf(log, shiti),
    correctApplyRecordId: log.id,
  }
}
