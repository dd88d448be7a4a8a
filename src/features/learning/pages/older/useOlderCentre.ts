import { computed, ref, shallowRef } from 'vue'
import { api } from '@/config/api'
import { act } from '@/core/analytics/act'
import { useTclass } from '@/core/exam/useTclass'
import { time } from '@/core/formats/time'
import { useAnswer } from '@/core/loading/useAnswer'
import { layer } from '@/core/messages/layer'
import { request } from '@/core/requests/request'
import { userCache } from '@/core/storage/userCache'
import type { OlderCourse } from '../../calls'

export const lists = [
  { name: '视频课', key: 'MAIN_COURSE_SHIPING', ec: 'MH' },
  { name: '直播课', key: 'MAIN_COURSE_ZHIBO', ec: 'MI' },
  { name: '公开课' },
] as const

/** The older learning centre: the days to the exam, today's classes, and one of three lists. */
export function useOlderCentre() {
  const { cExam, tClassShow } = useTclass({ istabbar: true, loadData() {}, loadPageShow: load })
  const classifyId = () => cExam.value.classifyId ?? ''
  const loggedIn = ref(false)
  const courIdx = ref(0)
  const holdBean = shallowRef<OlderCourse>()

  const ofCourses = () => ({ classifyId: classifyId(), sort: 'recentStudy' }) as const
  const exam = useAnswer(api.Doc.GET_EXAMINFO, () => ({ classifyId: classifyId() }), layer.info)
  const plan = useAnswer(
    api.Course.TODAY_ZHIBO_PLAN,
    () => loggedIn.value && { startDate: time.getToday(), classifyId: classifyId() },
    layer.info,
  )
  const videos = useAnswer(api.Course.SHIPIN_LIST, ofCourses, layer.info)
  const lives = useAnswer(api.Course.ZHIBO_LIST, ofCourses, layer.info)
  const booked = useAnswer(api.NewCourse.MY_APPOINT_OPEN_LIVE, () => ({}))
  const current = () => [videos, lives, booked][courIdx.value]!

  /** Null while they are on their way. */
  const planList = computed(() => plan.data.value ?? (loggedIn.value && plan.state.value === 'loading' ? null : []))
  const downTime = computed(() => (exam.data.value?.model !== 'Text' && Number(exam.data.value?.value)) || 0)
  const courseList = computed(() => [videos, lives][courIdx.value]?.data.value ?? [])
  const state = computed(() => (loggedIn.value ? current().state.value : 'empty'))

  function load() {
    loggedIn.value = userCache.isLoginSync()
    if (!classifyId()) return
    void exam.load()
    void plan.load()
    if (loggedIn.value) void current().load()
  }

  function tabMenu(index: number, list: (typeof lists)[number]) {
    courIdx.value = index
    if ('key' in list) {
      act.click({ key: list.key })
      act.pageClick({ ec: list.ec })
    }
    if (loggedIn.value) void current().load()
  }

  async function togglePin() {
    const { courseId, top } = holdBean.value!
    const resType = courIdx.value ? 'Live' : 'Video'
    const answer = await request.post(top === 'Y' ? api.Course.RES_UNTOP : api.Course.RES_TOP, { courseId, resType })
    holdBean.value = undefined
    if (answer.resultCode === 'SUCCESS') await current().load()
    else layer.info(answer.resultMsg)
  }

  const isPlanFailed = computed(() => plan.state.value === 'failed')
  const shown = {
    cExam,
    downTime,
    planList,
    isPlanFailed,
    courIdx,
    courseList,
    bookedLives: booked.data,
    state,
    holdBean,
  }
  return { ...shown, tClassShow, load, tabMenu, togglePin }
}
