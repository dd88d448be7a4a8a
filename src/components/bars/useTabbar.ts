import { onScopeDispose, ref } from 'vue'
import { on } from '@/kit/base/bus'
import { openPage } from '@/kit/pages/stack'
import { api } from '@/config/api'
import { tabs, type Generation } from '@/config/pages'
import { can } from '@/core/edition/edition'
import type { ExamClass } from '@/core/exam/examChoice'
import { time } from '@/core/formats/time'
import { request } from '@/core/requests/request'
import { userCache } from '@/core/storage/userCache'
import { useTabbarStore } from '@/core/stores/tabbar'
import type { TabItem } from './TabBar.vue'

const icons: Pick<TabItem, 'icon' | 'selected'>[] = [
  { icon: 'house', selected: 'house-fill' },
  { icon: 'exam', selected: 'exam-fill' },
  { icon: 'graduation-cap', selected: 'graduation-cap-fill' },
  { icon: 'compass', selected: 'compass-fill' },
  { icon: 'user', selected: 'user-fill' },
]

const tabBarList = tabs.map(({ path, tab }, index) => ({ pagePath: path, text: tab!, ...icons[index]! }))

/** Its materials are no tab page: they open over the tab. */
const schoolTabs: typeof tabBarList = [
  { pagePath: 'pages/main/main/index/index', text: '学习', icon: 'graduation-cap', selected: 'graduation-cap-fill' },
  { pagePath: 'pages/main/exam/index/index', text: '题库', icon: 'exam', selected: 'exam-fill' },
  { pagePath: 'pages/main/doc/index/index', text: '资料', icon: 'folder', selected: 'folder-fill' },
  { pagePath: 'pages/main/my/index/index', text: '我的', icon: 'user', selected: 'user-fill' },
]

const shortTexts = ['精选', '题库', '学习', '发现', '我的']

/** Which tabs the editions show, and under which names. */
const tabsOf = {
  older() {
    if (can('seeSchoolTabs')) return schoolTabs
    return can('seeDiscoveryTab') ? tabBarList : tabBarList.toSpliced(3, 1)
  },
  newer: () =>
    can('seeShortTabNames') ? tabBarList.map((tab, index) => ({ ...tab, text: shortTexts[index]! })) : tabBarList,
}

/** The tabs of the app, seen from the tab page at `pagePath`. Only the older bar keeps tips. */
export function useTabbar(pagePath: string, generation: Generation) {
  const isOlder = generation === 'older'
  const tabbar = tabsOf[generation]()
  const canShowTabbar = ref(userCache.isPrivacyPassed())
  onScopeDispose(on('privacyChanged', () => (canShowTabbar.value = userCache.isPrivacyPassed())))

  function changeTab(index: number) {
    if (!userCache.isPrivacyPassed()) return
    if (isOlder) setExamTip()
    void openPage(`/${tabbar[index]!.pagePath}`)
  }

  /** For the page to call whenever it loads or shows. */
  function refresh() {
    void setCourseTip()
    if (isOlder) setExamTip()
  }

  const showCourseTip = (state: boolean) => isOlder && useTabbarStore().updateTabbarTip({ tType: 1, state })

  let cExam: ExamClass | null = null

  /** Asks for the day's live classes once, the newer bar again for each other exam. */
  async function setCourseTip() {
    if (!userCache.isLoginSync()) return showCourseTip(false)
    const exam = userCache.getExamClass()
    const isOther = exam !== cExam
    cExam = exam
    const known = userCache.getPageData('Comm.IS_DAY_COURSE')
    if (exam && (!known || (isOther && !isOlder))) await getTodayCourse(exam)
    showCourseTip(userCache.getPageData('Comm.IS_DAY_COURSE') === 1)
  }

  async function getTodayCourse(exam: ExamClass) {
    const { classifyId } = exam
    const plan = await request.model(api.NewCourse.TODAY_ZHIBO_PLAN, { startDate: time.getToday(), classifyId })
    if (exam === cExam) userCache.setPageData('Comm.IS_DAY_COURSE', Array.isArray(plan) && plan.length ? 1 : 2)
  }

  /** The question bank has news until it was looked at. */
  function setExamTip() {
    if (pagePath.includes('/exam/index/index')) userCache.setPageData('Comm.IS_NEW_EXAM', 1)
    useTabbarStore().updateTabbarTip({ tType: 2, state: !userCache.getPageData('Comm.IS_NEW_EXAM') })
  }

  return { tabbar, canShowTabbar, changeTab, refresh }
}
