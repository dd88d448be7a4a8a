import { storeToRefs } from 'pinia'
import { computed, watch } from 'vue'
import { api } from '@/config/api'
import { examFamilies } from '@/config/kinds'
import { adviserSeat } from '@/core/ads/adviserSeats'
import { can } from '@/core/edition/edition'
import { nuvraSchoolPrefix } from '@/core/exam/school'
import { useAnswer } from '@/core/loading/useAnswer'
import { userCache } from '@/core/storage/userCache'
import { useSubjectStore } from '@/core/stores/subject'
import { useUserStore } from '@/core/stores/user'
import { useAdSeat } from '@/components/ads/useAdSeat'
import { watchLogs } from '@/features/player/logs/sending'
import { daysLeftOf } from './daysLeft'
import { stateOf } from './stateOf'

/** The lists of courses, in their order on the page: where they are found, and how many of them are shown. */
const courseLists = [
  { productTag: '2100076', title: '精研优享', pageSize: 3 },
  { productTag: '2100072', title: '热门推荐', pageSize: 3 },
  { productTag: '2100073', title: '职场实战', pageSize: 2 },
  { productTag: '2100074', title: '双证联报', pageSize: 2 },
  { productTag: '2100075', title: '高阶认证', pageSize: 2 },
]
const systemCourseLists = [
  { productTag: '2100081', title: '系统课程', pageSize: 2 },
  { productTag: '2100082', title: '学习包课程', pageSize: 2 },
  { productTag: '2100083', title: '精研录播', pageSize: 2 },
]

/** What the home tab shows of the chosen exam. */
export function useHome() {
  const { subjectExam, subjectPath: path } = storeToRefs(useSubjectStore())
  const { userAuth } = storeToRefs(useUserStore())
  const isSchoolExam = computed(() => path.value.startsWith(nuvraSchoolPrefix))

  const classify = () => ({ classifyId: path.value })
  const countdown = useAnswer(
    api.NewHome.GET_EXAMINFO_NEW,
    () => !isSchoolExam.value && { subjectPath: path.value, isErrorAlert: true },
  )
  const estimate = useAnswer(api.NewExam.ESTIMATE_CHART, () => ({ subjectPath: path.value }))
  const entries = useAnswer(api.NewHome.INDEX_BANNER, () => ({
    ...classify(),
    seatId: isSchoolExam.value ? '435' : '417',
  }))
  const freeCourses = useAnswer(
    api.NewHome.PRODUCT_HOME_FREE,
    () => !isSchoolExam.value && { ...classify(), page: 1, pageSize: 4, isErrorAlert: true },
  )
  const lists = [...courseLists, ...systemCourseLists].map(({ title, productTag, pageSize }) => ({
    title,
    productTag,
    ...useAnswer(api.NewHome.PRODUCT_TAGLIST, () => ({ ...classify(), productTag, page: 1, pageSize })),
  }))
  /** Those of the chosen exam, and none where a school has enrolled its learners. */
  function shownLists() {
    if (isSchoolExam.value || !can('buyCourses')) return []
    return path.value.startsWith(examFamilies.systems)
      ? lists.slice(courseLists.length)
      : lists.slice(0, courseLists.length)
  }

  const seat = (seatId: string) => useAdSeat({ seatId, envId: path })
  const seats = {
    notices: seat('1177'),
    cards: [seat('1161'), seat('1162')],
    adviser: seat(adviserSeat('home')),
    gift: seat('1169'),
  }
  /** Enrolled learners have one. The level may come after the rest of the page. */
  const wantsAdviser = computed(() => !isSchoolExam.value && userAuth.value.value !== 'L2')
  watch(wantsAdviser, (isWanted) => isWanted && void seats.adviser.load())

  const courses = computed(() =>
    shownLists().flatMap(({ title, productTag, data }) => {
      const products = data.value?.datas ?? []
      return products.length ? { title, productTag, products } : []
    }),
  )
  const free = computed(() => freeCourses.data.value?.datas ?? [])

  const daysLeft = computed(() => daysLeftOf(countdown.data.value))

  /** All is asked for at once, and each section shows when its own answer is there. */
  function load() {
    const { notices, cards, adviser, gift } = seats
    const shelves = [countdown, freeCourses, ...shownLists()]
    for (const part of [entries, estimate, notices, ...cards, ...shelves, gift]) void part.load()
    if (wantsAdviser.value) void adviser.load()
    void syncLearner()
  }

  return {
    path,
    name: computed(() => subjectExam.value.name ?? ''),
    isSchoolExam,
    adviserPicture: computed(() => (wantsAdviser.value ? seats.adviser.items.value[0] : undefined)),
    daysLeft,
    estimate: estimate.data,
    entries,
    free,
    courses,
    seats,
    state: computed(() => stateOf([freeCourses, ...shownLists()])),
    load,
  }
}

/** Hands in the watch logs that wait, and fetches the learner's record: the login's code comes after what the page shows. */
async function syncLearner() {
  if (userCache.isLoginSync()) watchLogs.uploadWaiting()
  const { loginHelper } = await import('@/features/account/loginHelper')
  await loginHelper.refreshLearner()
}
