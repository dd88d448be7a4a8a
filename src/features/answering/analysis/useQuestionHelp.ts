import { ref } from 'vue'
import { onReturn } from '@/core/loading/onReturn'
import type { Id } from '@/core/requests/calls'
import { mayAskTeacher } from '@/features/notes/allowance'
import { useQuestionWritings } from '@/features/notes/useQuestionWritings'
import type { PaperQuestion } from '../sheet/sheet'
import { useTutor } from './useTutor'

interface HelpOptions {
  /** The question that the learner is at; none while nothing may help. */
  question: () => PaperQuestion | undefined
  subjectPath: () => string
  /** 0 when the questions are read without an attempt. */
  paperLogId: number
  paperId: () => Id | undefined
}

export type QuestionHelp = ReturnType<typeof useQuestionHelp>

/** What helps with an answered question: the tutor, teachers, other learners, and the learner's own notes. */
export function useQuestionHelp({ question, subjectPath, paperLogId, paperId }: HelpOptions) {
  const place = () => ({ srcDataId: paperId(), paperLogId: paperLogId || '' })
  const writings = useQuestionWritings(
    () => {
      const current = question()
      return current && { stId: current.stId, ...place() }
    },
    { reloadsThread: true },
  )
  const tutor = useTutor(subjectPath)
  onReturn(tutor.load)
  /** Asks whom to ask. */
  const isChoosing = ref(false)

  /** Whether the learner may ask about this question, and is still at it when the answer comes. */
  async function mayAsk(refusal: string) {
    const asked = question()
    return (await mayAskTeacher(refusal, subjectPath())) && asked === question()
  }

  async function askTeacher() {
    isChoosing.value = false
    if (await mayAsk('暂无权限')) writings.ask({ isPublic: true })
  }

  function ask() {
    if (!tutor.hasTutor.value) return askTeacher()
    isChoosing.value = true
  }

  function askTutor() {
    isChoosing.value = false
    tutor.openTutor(question()!.stId)
  }

  /** Asks the teacher who marked a written answer. */
  async function askMarker() {
    if (!(await mayAsk('没有提问次数'))) return
    const { stId, userShitiLogId, correctApplyRecordId } = question()!
    writings.write({
      popTitle: '写下您的问题',
      dataType: 'Correction',
      ShitiType: { stId, shitiLogId: userShitiLogId, correctApplyRecordId, paperLogId: place().paperLogId },
      mode: 'showFile',
    })
  }

  return { writings, ...tutor, isChoosing, ask, askTeacher, askTutor, askMarker, addNote: writings.addNote }
}
