import { link } from '@/config/link'
import { act } from '@/core/analytics/act'
import { route } from '@/core/navigation/route'
import { userCache } from '@/core/storage/userCache'

export const shortcuts = [
  {
    name: '我的资料',
    icon: 'folder-open-duotone',
    ec: 'MD',
    key: 'MAIN_COURSE_MYDOC',
    path: link('/sub/course/main/myProfile/myProfile'),
  },
  {
    name: '我的笔记',
    icon: 'note-pencil-duotone',
    ec: 'ME',
    key: 'MAIN_COURSE_MYNOTES',
    path: link('/sub/course/main/noteList/noteList'),
  },
  {
    name: '离线课程',
    icon: 'download-simple-duotone',
    ec: 'MF',
    key: 'MAIN_COURSE_LIXIANKE',
    path: link('/sub/download/main/myDownload/myDownload'),
  },
  {
    name: '观看记录',
    icon: 'clock-counter-clockwise-duotone',
    ec: 'MG',
    key: 'MAIN_COURSE_LOOKRECODE',
    path: link('/sub/course/main/visitList/visitList'),
  },
] as const

const openOwn = (path: string) =>
  route.toUrl(userCache.isLoginSync() ? path : link('/sub/my_zh/main/loginSms/loginSms'))

export function openShortcut({ ec, key, path }: (typeof shortcuts)[number]) {
  act.pageClick({ ec })
  if (userCache.isLoginSync()) act.click({ key })
  openOwn(path)
}

export function openPlanList() {
  act.click({ key: 'MAIN_COURSE_PLAY' })
  act.pageClick({ ec: 'MB' })
  if (userCache.isLoginSync(true)) route.toUrl(link('/sub/course/main/planList/planList'))
}

export const openShop = (productType: 'Video' | 'Zhibo') =>
  openOwn(link('/sub/course/main/moreCourse/moreCourse', { productType }))

const clickCodes: Record<string, string> = { Completed: 'MC', Living: 'ML', Expect: 'MK' }

export function openCourseInfo({ courseId, currentStatus = '' }: { courseId: number; currentStatus?: string }) {
  act.pageClick({ ec: clickCodes[currentStatus] ?? 'MJ' })
  route.toUrl(link('/sub/course/main/info/info', { courseId }))
}
