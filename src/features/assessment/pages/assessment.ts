import { computed, shallowRef } from 'vue'
import { onShare, usePage } from '@/kit/pages/page'
import { api, apiExtra } from '@/config/api'
import { exams } from '@/config/kinds'
import { link, withQuery } from '@/config/link'
import { adHelper } from '@/core/ads/adHelper'
import type { AdItem } from '@/core/ads/adTrack'
import { useTclass } from '@/core/exam/useTclass'
import { useAnswer } from '@/core/loading/useAnswer'
import { readQuery } from '@/core/navigation/address'
import { route, routeModes } from '@/core/navigation/route'
import type { Id, ParamsOf } from '@/core/requests/calls'
import { request } from '@/core/requests/request'
import { userCache } from '@/core/storage/userCache'
import { loginHelper } from '@/features/account/loginHelper'

/** Typed scores have decimals, whose sum would trail digits. */
export const sumOf = (scores: (Id | undefined)[]) =>
  Math.round(scores.reduce<number>((sum, score) => sum + (Number(score) || 0), 0) * 100) / 100

export const withWxCode = async <Params>(params: Params) => ({ ...params, wxCode: await loginHelper.getWxCode() })

export type Assessment = ReturnType<typeof useAssessment>

/** The two papers that a page is about, and the ways to the other pages, which pass them on. */
export function useAssessment() {
  const { page, isOnTop } = usePage()
  const query = readQuery<'/sub/assessScore/main/addWx/addWx'>(page.query)
  const ids = { englisId: query.englisId || '101841', compositeId: query.compositeId || '101840' }
  const actConfIds = query.actConfIds || `${ids.englisId},${ids.compositeId}`

  /** Most of these follow an answer; a learner who has gone on meanwhile isn't fetched back. */
  function open(page: string, { inPlace = true } = {}) {
    if (isOnTop()) route.openAuto(withQuery(page, ids), { gtype: inPlace ? routeModes.inPlace : routeModes.over })
  }

  const openTest = (actConfId: Id, title = '', options?: { inPlace: boolean }) =>
    open(link('/sub/assessScore/main/test/test', { actConfId, title, actConfIds }), options)

  const offerShare = (picture: () => string | undefined) =>
    onShare(() => ({
      title: '管理类联考——立即估分',
      path: link('/sub/assessScore/main/home/home', ids),
      imageUrl: picture(),
    }))

  return { query, ...ids, actConfIds, open, openTest, offerShare }
}

const classifyId = exams.management

export const askConfList = async (actConfId: string) =>
  request.get(
    apiExtra.User.ESTIMATE_CONFLIST,
    await withWxCode({ actConfId, show: false, classifyId, actType: '' as const }),
  )

type RemindType = ParamsOf<typeof apiExtra.User.ESTIMATE_ACTREMIND>['remindType']

export const bookReminder = async (actConfId: string, remindType: RemindType) =>
  request.get(apiExtra.User.ESTIMATE_ACTREMIND, await withWxCode({ actConfId, remindType, classifyId }))

export const askConfDetail = async (actConfId: string) =>
  (await request.get(api.Doc.CONFDETAIL, await withWxCode({ actConfId }))).model

/** The exam for which advertisements are asked. A learner without one is sent to choose it. */
export function useEnvId() {
  const { cExam } = useTclass({ loadData: () => {} })
  return computed(() => cExam.value.classifyId)
}

export const askSeat = (seatId: string, envId = userCache.getExamClass()?.classifyId) =>
  request.post(api.Comm.LOAD_CONTENT, { seatId, envId })

/** What a seat holds, whichever way it is meant to be shown. */
export const loadSeat = async (...seat: Parameters<typeof askSeat>) => (await askSeat(...seat)).model?.content || []

/** A seat whose first item is an adviser's code with some lines about it. */
export function useQrSeat(seatId: string) {
  const seat = useAnswer(api.Comm.LOAD_CONTENT, () => ({ seatId, envId: userCache.getExamClass()?.classifyId }))
  const item = shallowRef<AdItem>()

  async function getQrCode() {
    await seat.load()
    const [first] = seat.data.value?.content || []
    if (first?.popList?.length) item.value = first
  }

  return { item, state: seat.state, getQrCode }
}

/** The app has no middle page for adding an adviser, so the card opens at once. */
export const addAdviser = (item: AdItem) => adHelper.go(item, { wxUrl: { needMidPage: false } })
