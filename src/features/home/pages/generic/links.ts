import { isOffline } from '@/kit/phone/device'
import { link } from '@/config/link'
import { act } from '@/core/analytics/act'
import { askForExam } from '@/core/exam/askForExam'
import { layer } from '@/core/messages/layer'
import { route } from '@/core/navigation/route'
import type { HomeEntry } from '../../calls'

export function changeClass() {
  act.click({ key: 'MAIN_MAIN_TIMEOUT' })
  act.pageClick({ ec: 'MA', en: '首页切换科目' })
  askForExam()
}

export const openNotices = () => route.toUrl(link('/sub/my/main/noticeList/noticeList'), { isLogin: true })

export function everyTestListClick({ linkUrl, title, login }: HomeEntry) {
  if (isOffline()) return layer.info('当前网络不可用，请检查网络设置')
  act.pageClick({ ec: 'MB', en: `首页icon${title}` })
  route.toUrl(linkUrl, { title, isLogin: login === 'Y' })
}

export function goCourseMore(productType: string) {
  act.pageClick({ ec: 'MB', en: '免费课程，查看更多' })
  route.toUrl(link('/sub/course/main/moreCourse/moreCourse', { productType }))
}
