import { computed, ref, shallowRef } from 'vue'
import { onLoad } from '@/kit/pages/page'
import { apiExtra } from '@/config/api'
import { useStayEvents } from '@/core/analytics/useStayEvents'
import { useAnswer } from '@/core/loading/useAnswer'
import { layer } from '@/core/messages/layer'
import { usePageQuery } from '@/core/navigation/address'
import { request } from '@/core/requests/request'
import { userCache } from '@/core/storage/userCache'
import type { HiddenCourse } from '../../calls'

/** The courses that the learner has put out of sight in one exam, and the way to show one again. */
export function useHiddenCourses() {
  const { classifyId: stuClassifyId = '' } = usePageQuery<'/sub/course/kev/hideClass/hideClass'>()
  const { data: courseList, ...list } = useAnswer(apiExtra.Course.USER_HIDE_COURSE_LIST, () => ({ stuClassifyId }))
  const isGuest = ref(false)
  /** The one whose menu is open. */
  const currentCourse = shallowRef<HiddenCourse>()

  const state = computed(() => (isGuest.value ? 'empty' : list.state.value))

  async function loadCourseList() {
    isGuest.value = !userCache.isLoginSync(true)
    if (!isGuest.value) await list.load()
  }

  function setCourseState(course: HiddenCourse) {
    if (userCache.isLoginSync(true)) currentCourse.value = course
  }

  const closeMenu = () => void (currentCourse.value = undefined)

  async function cancelHide() {
    const courseId = currentCourse.value?.id
    if (!courseId) return
    closeMenu()
    const { resultCode } = await request.post(apiExtra.Course.USER_CANCEL_HIDE_COURSE, { stuClassifyId, courseId })
    if (resultCode !== 'SUCCESS') return layer.info('取消隐藏课程操作失败')
    courseList.value = courseList.value!.filter(({ id }) => id !== courseId)
    await loadCourseList()
  }

  onLoad(loadCourseList)
  useStayEvents('COURSE_PLANLIST_PLAYENTRY', 'COURSE_PLANLIST_PLAYOUT')

  return { courseList, state, currentCourse, loadCourseList, setCourseState, closeMenu, cancelHide }
}
