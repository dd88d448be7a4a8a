import { storeToRefs } from 'pinia'
import { computed, ref, watch } from 'vue'
import { nextFrame } from '@/kit/base/nextFrame'
import { api } from '@/config/api'
import { examFamilies } from '@/config/kinds'
import { adviserSeat } from '@/core/ads/adviserSeats'
import { can } from '@/core/edition/edition'
import { ownerChange } from '@/core/exam/ownerChange'
import { nuvraSchoolPrefix } from '@/core/exam/school'
import { useKeptAnswer, useTodaysAnswer } from '@/core/loading/useAnswer'
import { userCache } from '@/core/storage/userCache'
import { useSubjectStore } from '@/core/stores/subject'
import { useUserStore } from '@/core/stores/user'
import { useAdSeat } from '@/components/ads/useAdSeat'
import { watchLogs } from '@/features/player/logs/sending'
import { daysLeftOf } from './daysLeft'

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

/** The top of the page shows first, also on a phone that needs long to draw it. */
const untilTopIsDrawn = () => nextFrame(1000)

/** What the home tab shows of the chosen exam. */
export function useHome() {
  const { subjectExam, subjectPath: path } = storeToRefs(useSubjectStore())
  const { userAuth } = storeToRefs(useUserStore())
  const isSchoolExam = computed(() => path.value.startsWith(nuvraSchoolPrefix))

  const classify = () => ({ classifyId: path.value })
  const countdown = useTodaysAnswer(api.NewHome.GET_EXAMINFO_NEW, () => ({
    subjectPath: path.value,
    isErrorAlert: true,
  }))
  const estimate = useKeptAnswer(api.NewExam.ESTIMATE_CHART, () => ({ subjectPath: path.value }))
  const entries = useKeptAnswer(api.NewHome.INDEX_BANNER, () => ({
    ...classify(),
    seatId: isSchoolExam.value ? '435' : '417',
  }))
  const freeCourses = useKeptAnswer(api.NewHome.PRODUCT_HOME_FREE, () => ({
    ...classify(),
    page: 1,
    pageSize: 4,
    isErrorAlert: true,
  }))
  const lists = [...courseLists, ...systemCourseLists].map(({ title, productTag, pageSize }) => ({
    title,
    productTag,
    ...useKeptAnswer(api.NewHome.PRODUCT_TAGLIST, () => ({ ...classify(), productTag, page: 1, pageSize })),
  }))
  /** Those of the chosen exam, and none where a school has enrolled its learners. */
  function shownLists() {
    if (!can('buyCourses')) return []
    return path.value.startsWith(examFamilies.systems)
      ? lists.slice(courseLists.length)
      : lists.slice(0, courseLists.length)
  }

  const seat = (seatId: string) => useAdSeat({ seatId, envId: path, isKept: true })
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

  /** What stands below is asked for after that. */
  const isTopDrawn = ref(false)
  /** Set once everything was asked for. */
  const isSettled = ref(false)
  /** What the phone still knows of the sections shows right after the page's top, else they wait for one another. */
  const sections = ref<'awaited' | 'known' | 'shown'>('awaited')
  const state = computed(() => {
    if (sections.value === 'awaited') return 'loading'
    const { isFailed, data } = isSchoolExam.value ? entries : freeCourses
    return isFailed.value && !data.value && !courses.value.length ? 'failed' : undefined
  })

  async function showKnown() {
    sections.value = 'known'
    await untilTopIsDrawn()
    isTopDrawn.value = true
    if (sections.value === 'known') sections.value = 'shown'
  }

  const isOther = ownerChange(() => path.value)
  let newest = 0

  async function load() {
    const mine = ++newest
    const { notices, cards, adviser, gift } = seats
    if (isOther()) {
      for (const part of [countdown, estimate, entries, freeCourses, ...lists]) part.clear()
      for (const part of [notices, ...cards, adviser, gift]) part.recall()
      isSettled.value = false
      sections.value = 'awaited'
      if ((isSchoolExam.value ? entries : freeCourses).data.value) void showKnown()
    }
    await Promise.all([entries, estimate, notices].map((part) => part.load()))
    await untilTopIsDrawn()
    if (mine !== newest) return
    isTopDrawn.value = true
    void syncLearner()
    await Promise.all([
      ...cards.map((card) => card.load()),
      ...(isSchoolExam.value ? [] : [countdown, freeCourses, ...shownLists()].map((part) => part.load())),
      ...(wantsAdviser.value ? [adviser.load()] : []),
      gift.load(),
    ])
    if (mine !== newest) return
    isSettled.value = true
    sections.value = 'shown'
  }

  return {
    path,
    name: computed(() => subjectExam.value.name ?? ''),
    isSchoolExam,
    adviserPicture: computed(() => (wantsAdviser.value ? seats.adviser.items.value[0] : undefined)),
    daysLeft,
    estimate: estimate.data,
    entries: entries.data,
    free,
    courses,
    seats,
    isTopDrawn,
    isSettled,
    hasSections: computed(() => sections.value === 'shown'),
    state,
    load,
  }
}

/** Hands in the watch logs that wait, and fetches the learner's record: the login's code comes after what the page shows. */
async function syncLearner() {
  if (userCache.isLoginSync()) watchLogs.uploadWaiting()
  const { loginHelper } = await import('@/features/account/loginHelper')
  await loginHelper.refreshLearner()
}
