/*
 * Gathers functions around exam papers under one object, and adds three requests of its own. Those
 * run behind a loading mask and add fixed fields to the caller's parameters.
 */
import { api } from '@/config/api'
import { subjectHelper } from '@/core/exam/subjectHelper'
import { withLoading } from '@/core/loading/withLoading'
import type { ParamsOf } from '@/core/requests/calls'
import { request } from '@/core/requests/request'
import { findExplanationFilm, fromNewerSource, fromOlderSource } from '@/features/answering/analysis/explanationFilm'
import {
  askForRights,
  beginAttempt,
  continueAttempt,
  continueSection,
  findUnfinished,
  loadPaperInfo,
} from '@/features/answering/older/attempts'

/**
 * Takes a promise, not a function, so the request is already under way when the mask gets it. The
 * empty text leaves the mask without words.
 */
const behindMask = <Answer>(call: Promise<Answer>) => withLoading('', call)

/** What pages of both generations ask the services around a paper. */
export const examHelper = {
  isQuestPow: askForRights,
  getDetailWithPaperId: loadPaperInfo,
  loadZuoTiLog: findUnfinished,
  getTestLogId: beginAttempt,
  doExamKeep: continueAttempt,
  doSectionExamKeep: continueSection,
  getNewLink: fromNewerSource,
  getOldLink: fromOlderSource,
  useCheckVideo: findExplanationFilm,
  getUserClassify: subjectHelper.getUserClassify,

  // The fixed fields follow the spread, so they win over a `sk` or `platform` that the caller
  // passes.
  getVideoInfo: (params: ParamsOf<typeof api.Exam.VIDEO_LOADINFO>) =>
    behindMask(request.model(api.Exam.VIDEO_LOADINFO, { ...params, sk: 'videoId', platform: 'Ali' })),

  // Differs from the next request in its path alone; both name `classifyId` in `sk`.
  getAllQuestionList: (params: ParamsOf<typeof api.Exam.SHITI_QUESTION_LIST>) =>
    behindMask(request.model(api.Exam.SHITI_QUESTION_LIST, { ...params, sk: 'classifyId' })),

  getMyQuestionList: (params: ParamsOf<typeof api.Exam.SHITI_MY_QUESTION_LIST>) =>
    behindMask(request.model(api.Exam.SHITI_MY_QUESTION_LIST, { ...params, sk: 'classifyId' })),
}
