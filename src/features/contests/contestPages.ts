import type { Id } from '@/core/requests/calls'
import { route, type RouteOptions } from '@/core/navigation/route'

/** `mockId` is the contest's id in the schedule; without it the page finds that out itself. */
export function openContest(ids: { actId: Id; mockId?: Id }, options: RouteOptions = { isLogin: true }) {
  route.toUrlNew('/sub/exam/main/testDetails/testDetails', { ...options, param: ids })
}

export const openContestReport = (actId: Id, paperLogId: Id = '') =>
  route.toUrlNew(`/sub/exam/main/testReport/testReport?active=true&id=${paperLogId}&actId=${actId}`)

export const openProduct = (skuId: number) => route.toUrlNew(`/sub/course/main/productInfo/productInfo?skuId=${skuId}`)
