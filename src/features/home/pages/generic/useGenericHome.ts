import { computed, ref, shallowRef } from 'vue'
import { api } from '@/config/api'
import type { ExamClass } from '@/core/exam/examChoice'
import { ownerChange } from '@/core/exam/ownerChange'
import { useKeptAnswer, useTodaysAnswer } from '@/core/loading/useAnswer'
import { layer } from '@/core/messages/layer'
import { userCache } from '@/core/storage/userCache'
import { useCommStore } from '@/core/stores/comm'
import { useAdSeat } from '@/components/ads/useAdSeat'
import { daysLeftOf } from '../daysLeft'

/** The lists of courses in their order on the page. The free ones are of any type. */
const courseLists = [
  { title: '直播课程', productType: 'Zhibo', size: 3 },
  { title: '免费课程', productType: '', size: 4 },
  { title: '视频课程', productType: 'Video', size: 2, onFail: layer.info },
  { title: '学习包', productType: 'Study', size: 2, onFail: layer.info },
]

/** What the home tab shows of an exam of the older family. */
export function useGenericHome() {
  const cExam = shallowRef<Partial<ExamClass>>({})
  const path = computed(() => cExam.value.classifyId ?? '')
  const classify = () => ({ classifyId: path.value })

  const countdown = useTodaysAnswer(api.Doc.GET_EXAMINFO, () => ({ ...classify(), seatId: 404 }))
  const entries = useKeptAnswer(api.Home.INDEX_BANNER, () => ({ ...classify(), seatId: '404' }))
  const tags = useKeptAnswer(api.Home.PRODUCTTAGS, classify)
  const lists = courseLists.map(({ title, productType, size, onFail }) => {
    const filter = productType ? { productType } : { freeSku: 'Y' as const }
    const params = () => ({ ...classify(), ...filter, sort: 0, page: 1, size })
    return { title, productType, ...useKeptAnswer(api.Home.COURSELIST, params, onFail) }
  })
  const parts = [countdown, entries, tags, ...lists]

  const courses = computed(() =>
    lists.flatMap(({ title, productType, data }) =>
      data.value?.datas.length ? { title, productType, products: data.value.datas } : [],
    ),
  )

  /** Set once everything was asked for, or is still known, so that the sections come together and in their order. */
  const isSettled = ref(false)
  const state = computed(() => {
    if (!isSettled.value) return 'loading'
    return [entries, tags, ...lists].every(({ data }) => !data.value) ? 'failed' : undefined
  })
  const isOther = ownerChange(() => cExam.value.id)
  let newest = 0

  async function load(exam: ExamClass) {
    const mine = ++newest
    cExam.value = exam
    if (isOther()) {
      for (const part of parts) part.clear()
      isSettled.value = Boolean(entries.data.value)
    }
    await Promise.all(parts.map((part) => part.load()))
    if (mine === newest) isSettled.value = true
  }

  return {
    cExam,
    path,
    downTime: computed(() => daysLeftOf(countdown.data.value)),
    everyTestList: entries.data,
    courseCommList: computed(() => tags.data.value ?? []),
    courses,
    isSettled,
    state,
    hasGaps: () => parts.some(({ isFailed }) => isFailed.value),
    load,
  }
}

/** The latest messages of the system to the learner. */
export function useSiteNotices() {
  const params = () => ({ page: 1, limit: 5, msgType: 'System' as const })
  const { data, state, load, clear } = useKeptAnswer(api.Msg.GET_SITE_LIST, params, layer.info)
  return {
    notesList: computed(() => data.value?.datas.map(({ title }) => ({ text: title })) ?? []),
    awaitsNotes: computed(() => state.value === 'loading' && userCache.isLoginSync()),
    getMsg: () => (userCache.isLoginSync() ? void load() : clear()),
  }
}

/** An advertisement for the learner, shown only to one who has agreed to that in the settings. */
export function useRecAd() {
  const { items, load } = useAdSeat({ seatId: 1129, envId: '0', isKept: true })
  const comm = useCommStore()
  const recAd = computed(() => (comm.userSetData.notify.isPersonalization ? items.value[0] : undefined))
  return { recAd, getRecAd: load }
}
