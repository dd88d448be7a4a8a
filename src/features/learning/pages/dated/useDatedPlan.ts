import { computed, reactive, ref, type Ref } from 'vue'
import { config } from '@/config'
import { api, apiExtra } from '@/config/api'
import { appointStates, taskTypes } from '@/config/kinds'
import { useAnswer } from '@/core/loading/useAnswer'
import { layer } from '@/core/messages/layer'
import { markPage } from '@/core/navigation/markPage'
import { route } from '@/core/navigation/route'
import { request } from '@/core/requests/request'
import { userCache } from '@/core/storage/userCache'
import { liveWebPath, type LiveClass, type Playback } from '@/features/course/useLiveOpeners'
import type { Task, TaskResource } from '../../calls'
import { isLesson, toOpen, typeOf, type Openers } from '../plan/tasks'
import { bookingText, marksOf, normalDate } from './datedPlan'

const onSite = (page: string, query = '') =>
  `-wxH5Url/wangxiao2/stu/${page}.html?${query}wxAppId=${config.appInfo.mainWxAppId}&popup=1`

/** The classes of these exams are held on the web. */
export function enterLive({ courseId, chapterId, zhiboPlatform }: LiveClass) {
  const address =
    zhiboPlatform === 'Tencent'
      ? liveWebPath(courseId, chapterId)
      : onSite(`c${courseId}/zb${chapterId}`, 'productType=Zhibo&')
  route.toUrl(address, { title: '直播' })
}

export const openPlayback = ({ courseId, courseItemId, resId }: Playback) =>
  route.openAuto(onSite(`c${courseId}/zb${courseItemId}-p${resId}`), { title: '直播回放' })

/** The whole plan comes at once; the chosen day is picked from it. */
export function useDatedPlan(openers: Readonly<Ref<Openers | null>>) {
  const examSubjectPath = userCache.getExamClass()?.examClassifyId ?? ''
  const { data, state, load } = useAnswer(apiExtra.UserV2.COURSE_SCHEDULE, () => ({ examSubjectPath }))
  const chosenDay = ref('')
  const appoint = reactive({ show: false, userScheduleId: 0, remark: '' })
  const homework = reactive({ show: false, userScheduleId: 0 })

  const classId = computed(() => data.value?.classId ?? 0)
  const days = computed(() => data.value?.dateScheduleList ?? [])
  const marks = computed(() => marksOf(days.value))
  const day = computed(() => days.value.find(({ date }) => normalDate(date) === chosenDay.value))
  const tasks = computed(() => day.value?.detailResponseList ?? [])
  const hasHomework = computed(() => day.value?.isHomework === true || day.value?.isHomework === 'Y')

  function openHomework() {
    const task = tasks.value.find(({ userScheduleId }) => userScheduleId)
    if (task) Object.assign(homework, { show: true, userScheduleId: task.userScheduleId })
    else layer.info('作业任务信息缺失')
  }

  function openAppointment({ userScheduleId }: Task, resource: TaskResource) {
    const { isFinished, appointState, appointRemark: remark = '' } = resource
    if (isFinished === 'Y' || appointState === appointStates.held) layer.info('该预约任务已完成')
    else if (appointState === appointStates.booked || appointState === appointStates.confirmed)
      layer.info(bookingText(resource, ' '))
    else if (!userScheduleId) layer.info('预约任务信息缺失')
    else Object.assign(appoint, { show: true, userScheduleId, remark })
  }

  async function openMaterial({ id }: TaskResource) {
    if (!id) return layer.info('暂无数据')
    const params = { id, subjectPath: examSubjectPath, isErrorAlert: true }
    const isStillHere = markPage()
    const { resultCode, model: material } = await request.post(api.NewUser.MATERIAL_DET, params)
    if (resultCode !== 'SUCCESS' || !isStillHere()) return
    if (!material?.content) return layer.info('暂无资料地址')
    void load()
    await openers.value?.openFile(material.content, material.fileType, material.name)
  }

  function open(task: Task, resource: TaskResource) {
    const type = typeOf(resource)
    const isOnAir = type === taskTypes.live && resource.zhiboStatus !== 'Expect' && resource.zhiboStatus !== 'Completed'
    if (type === taskTypes.tutoring) openAppointment(task, resource)
    else if (type === taskTypes.material) void openMaterial(resource)
    else if (isLesson(resource) && !(resource.courseId && resource.chapterId)) layer.info('暂无数据')
    else if (isOnAir) enterLive(toOpen(resource))
    else openers.value?.openResource(toOpen(resource))
  }

  return { chosenDay, classId, marks, tasks, hasHomework, state, appoint, homework, load, open, openHomework }
}
