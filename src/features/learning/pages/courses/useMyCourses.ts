import { ref, shallowRef, watch } from 'vue'
import { sleep } from '@/kit/base/clock'
import { api } from '@/config/api'
import { link } from '@/config/link'
import { useAnswer } from '@/core/loading/useAnswer'
import { withLoading } from '@/core/loading/withLoading'
import { layer } from '@/core/messages/layer'
import { route } from '@/core/navigation/route'
import type { Id } from '@/core/requests/calls'
import { request } from '@/core/requests/request'
import { useSubjectStore } from '@/core/stores/subject'
import { playPath } from '@/features/course/useLiveOpeners'
import type { MyCourse } from '../../calls'

export const openCourse = (courseId: Id) => route.toUrl(link('/subView/course/main/detail/detail', { courseId }))

export const openLesson = (courseId: Id, courseItemId: Id) => route.toUrl(playPath({ courseId, courseItemId }))

/** The service needs a moment before its list shows a new order. */
const REORDERING = 2000

/** The learner's courses in the chosen exam. */
export function useMyCourses() {
  const { subjectPath } = useSubjectStore()
  const selectedTagId = ref('')
  const courseTags = shallowRef([{ name: '全部', value: '' }])
  const topTarget = shallowRef<MyCourse>()

  const list = useAnswer(api.NewUser.LIST, () => ({ subjectPath, tagId: selectedTagId.value }))
  const lately = useAnswer(api.NewUser.LATELY_RECORD, () => ({ subjectPath }))

  async function loadCourseTags() {
    const { extraData } = await request.post(api.NewUser.LIST, { subjectPath })
    const { tagOptions } = (extraData ?? {}) as { tagOptions?: { label: string; value: string }[] }
    if (!tagOptions) return
    courseTags.value = [courseTags.value[0]!, ...tagOptions.map(({ label, value }) => ({ name: label, value }))]
  }

  function load() {
    void list.load()
    void lately.load()
    if (courseTags.value.length === 1) void loadCourseTags()
  }

  watch(selectedTagId, load)

  async function sendTop({ courseId, isTop }: MyCourse) {
    const answer = await request.post(isTop === 'Y' ? api.NewUser.CANCEL_TOP : api.NewUser.SET_TOP, { courseId })
    if (answer.resultCode === 'SUCCESS') await sleep(REORDERING)
    return answer
  }

  async function toggleTop() {
    const course = topTarget.value!
    const { resultCode, resultMsg } = await withLoading('', sendTop(course))
    if (resultCode !== 'SUCCESS') return layer.info(resultMsg || '系统繁忙，请重试')
    layer.info(course.isTop === 'Y' ? '取消置顶成功' : '置顶成功')
    topTarget.value = undefined
    await list.load()
  }

  return {
    courseTags,
    selectedTagId,
    courseCards: list.data,
    latelyCourse: lately.data,
    state: list.state,
    topTarget,
    load,
    toggleTop,
  }
}
