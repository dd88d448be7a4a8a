import { openClassTypes } from '@/config/kinds'
import { link } from '@/config/link'
import { time } from '@/core/formats/time'
import { route } from '@/core/navigation/route'
import type { Id } from '@/core/requests/calls'
import { globalData } from '@/core/storage/globalData'
import type { OpenLive } from './calls'

/** From so many seconds before its start, a class counts down. */
const SOON = 3600

export function productPath({ skuId, skuType, classifyId }: { skuId?: Id; skuType?: Id; classifyId?: string }) {
  const query = { skuId, classifyId }
  return Number(skuType) === openClassTypes.newer
    ? link('/subView/course/main/productInfo/productInfo', query)
    : link('/sub/course/main/productInfo/productInfo', query)
}

/** The learner's bookings stand in the first view of the learning centre. */
export function openBookings() {
  globalData.plan = 0
  route.toUrl(link('/pages/-/course/index/index'))
}

export const clockText = (text: string) => time.formatTime(text, 'h:m')

/** "20:00-21:30". */
export const timeSpan = ({ startTime, endTime }: OpenLive) =>
  startTime ? [startTime, endTime].filter(Boolean).map(clockText).join('-') : ''

/** "3月8日", or for the present day the word given. */
export function dayText(text: string, today = '') {
  const date = time.readDate(text)
  const isToday = date.toDateString() === new Date().toDateString()
  return (isToday && today) || `${date.getMonth() + 1}月${date.getDate()}日`
}

export function startState({ liveStatus, startTime }: Pick<OpenLive, 'liveStatus' | 'startTime'>) {
  if (liveStatus === 'LIVING') return { type: 'living', leftSec: 0 } as const
  const leftSec = Math.max(0, Math.floor((time.readDate(startTime).getTime() - Date.now()) / 1000))
  return { type: leftSec <= SOON ? 'soon' : 'soon_wait', leftSec } as const
}
