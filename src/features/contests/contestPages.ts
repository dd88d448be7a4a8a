import { link } from '@/config/link'
import { route, type RouteOptions } from '@/core/navigation/route'
import type { Id } from '@/core/requests/calls'

/** `mockId` is the contest's id in the schedule; without it the page finds that out itself. */
export function openContest(ids: { actId: Id; mockId?: Id }, options: RouteOptions = { isLogin: true }) {
  route.toUrl(link('/subView/exam/main/testDetails/testDetails', ids), options)
}

export const openContestReport = (actId: Id, paperLogId: Id = '') =>
  route.toUrl(link('/subView/exam/main/testReport/testReport', { active: true, id: paperLogId, actId }))

export const openProduct = (skuId: number) =>
  route.toUrl(link('/subView/course/main/productInfo/productInfo', { skuId }))
