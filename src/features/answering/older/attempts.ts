import { api } from '@/config/api'
import { withLoading } from '@/core/loading/withLoading'
import type { ParamsOf } from '@/core/requests/calls'
import { request } from '@/core/requests/request'

// The calls around an attempt at the older services. `sk` names the parameter by which they check a call.

const behindMask = <Answer>(call: Promise<Answer>) => withLoading('', call)

/** Whether the learner may work a paper. A refusal brings `rights` too; a failed call brings its reason. */
export async function askForRights(params: ParamsOf<typeof api.Exam.CHECK_ZUOTI>) {
  const call = request.post(api.Exam.CHECK_ZUOTI, { ...params, sk: 'paperId' })
  const { model: rights, resultMsg } = await behindMask(call)
  return { isGranted: rights?.auth === 'Y', rights, resultMsg }
}

export const loadPaperInfo = (params: ParamsOf<typeof api.Exam.PAPER_SHITI_LOADINFO>) =>
  behindMask(request.post(api.Exam.PAPER_SHITI_LOADINFO, { ...params, sk: 'paperId' }))

export const findUnfinished = (params: Omit<ParamsOf<typeof api.Exam.LOAD_TEST_STATUS>, 'classifyId'>) =>
  behindMask(request.post(api.Exam.LOAD_TEST_STATUS, { classifyId: '', ...params, sk: 'dataId' }))

export const beginAttempt = (params: ParamsOf<typeof api.Exam.ZUOTI_STARTEXAM>) =>
  behindMask(request.post(api.Exam.ZUOTI_STARTEXAM, { ...params, sk: 'dataId' }))

export const continueAttempt = (params: ParamsOf<typeof api.Exam.ZUOTI_KEEP>) =>
  behindMask(request.post(api.Exam.ZUOTI_KEEP, { ...params }))

export const continueSection = (params: ParamsOf<typeof api.Exam.SECTION_KEEP>) =>
  behindMask(request.post(api.Exam.SECTION_KEEP, { ...params, sk: 'sectionId' }))
