import { computed, ref, shallowRef } from 'vue'
import { onShow, onUnload, usePage } from '@/kit/pages/page'
import { api } from '@/config/api'
import { link } from '@/config/link'
import { expireDateOf, hasEnded } from '@/core/database/expiry'
import { sqlHelper } from '@/core/database/sqlHelper'
import { isServedByNewer } from '@/core/edition/generations'
import { refreshOnPull } from '@/core/loading/refreshOnPull'
import { expectSuccess, withLoading } from '@/core/loading/withLoading'
import { layer } from '@/core/messages/layer'
import { route } from '@/core/navigation/route'
import { request } from '@/core/requests/request'
import { useSubjectStore } from '@/core/stores/subject'
import { downDelete } from '../downDelete'
import { downHelper, type DownCourse } from '../downHelper'
import { downProgress } from '../downProgress'
import { finishedSize, isFinished, useFreeSpace } from './sizes'
import { useTicks } from './useTicks'

/** Asks whether an access that had ended was prolonged, and keeps the new date if so. */
async function renew(course: DownCourse) {
  const path = (isServedByNewer(course.classifyId ?? '') ? api.NewCourse : api.Course).LOAD_EXPIRE_TIME_BY_COURSE
  const call = request.post(path, { isNew: 'Y', courseIds: [course.courseId!] })
  const answer = await expectSuccess('正在更新权限...', call)
  if (!answer) return false
  const [first] = answer.model ?? []
  const expireDate = first && expireDateOf(first.expireTime)
  if (expireDate !== undefined && !hasEnded({ expireDate }))
    return downHelper.saveDownCourse(Object.assign(course, { expireDate }))
  layer.info('该课程已过有效期，暂不支持观看')
  return false
}

export function useMyDownloads(askToDelete: () => void) {
  const { isOnTop } = usePage()
  const subject = useSubjectStore()
  const { measure, spaceText } = useFreeSpace()
  const stored = shallowRef<DownCourse[]>([])
  const state = ref<'loading' | 'failed' | undefined>('loading')
  const isEditing = ref(false)

  const courses = computed(() =>
    stored.value.flatMap((course) => {
      const videos = downProgress.downVideoList.value.filter(({ courseId }) => courseId === course.courseId)
      if (!videos.length || course.classifyId !== subject.subjectPath) return []
      const finished = videos.filter(isFinished).length
      const percent = Math.floor((finished * 100) / videos.length)
      return { course, count: videos.length, finished, percent, size: finishedSize(videos) }
    }),
  )
  const ticks = useTicks(
    () => courses.value.map(({ course }) => course),
    ({ courseId }) => courseId,
  )

  async function load() {
    void measure()
    await downProgress.updateDownStatus()
    stored.value = await downHelper.getDownCourses()
    state.value = (await sqlHelper.openDB()) ? undefined : 'failed'
  }

  async function choose(course: DownCourse) {
    if (isEditing.value) return ticks.flip(course)
    if (hasEnded(course) && !(await renew(course))) return
    if (isOnTop()) route.openAuto(link('/sub/download/main/offlineCourse/offlineCourse', { courseId: course.courseId }))
  }

  async function removeTicked() {
    const ids = ticks.ticked().map(({ courseId }) => courseId!)
    const videos = downProgress.downVideoList.value.filter(({ courseId }) => ids.includes(courseId!))
    const deletion = downDelete.discard(videos, () => downHelper.deleteCourseDownVideos(ids))
    await withLoading('删除中', deletion.then(load))
    ticks.clear()
  }

  onShow(load)
  refreshOnPull(load)
  onUnload(() => void sqlHelper.closeComDB())

  return {
    courses,
    state: computed(() => state.value ?? (courses.value.length ? undefined : 'empty')),
    load,
    space: computed(() => spaceText(courses.value.reduce((sum, { size }) => sum + size, 0))),
    isEditing,
    ticks,
    choose,
    remove: () => (ticks.ticked().length ? askToDelete() : layer.info('请先选择需要删除的课程')),
    removeTicked,
  }
}
