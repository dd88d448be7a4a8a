import { computed, ref, shallowRef } from 'vue'
import { api } from '@/config/api'
import { act } from '@/core/analytics/act'
import type { ExamNode } from '@/core/exam/examChoice'
import { layer } from '@/core/messages/layer'
import { request } from '@/core/requests/request'
import { cacheHelper } from '@/core/storage/cacheHelper'
import { userCache } from '@/core/storage/userCache'
import { loginHelper } from '@/features/account/loginHelper'

interface Group {
  name: string
  children: ExamNode[]
}

const mineName = '我的'
const hotName = '热门'

/** The learner's own exams, the popular ones and the whole catalogue. */
export function useExamGroups() {
  const mine = shallowRef<ExamNode[]>([])
  const hot = shallowRef<ExamNode[]>([])
  const families = shallowRef<Group[]>([])
  const groups = computed(() =>
    [{ name: mineName, children: mine.value }, { name: hotName, children: hot.value }, ...families.value].filter(
      ({ children }) => children?.length,
    ),
  )

  const selected = ref('')
  const index = computed(() =>
    Math.max(
      groups.value.findIndex(({ name }) => name === selected.value),
      0,
    ),
  )
  const group = computed(() => groups.value[index.value])
  const isMine = computed(() => group.value?.name === mineName)

  function select(at: number) {
    selected.value = groups.value[at]?.name ?? ''
    if (selected.value === hotName) act.click({ key: 'MAIN_CHOOSEEXAM_HOTTEST' })
  }

  async function load(): Promise<boolean> {
    void cacheHelper.getRouteSub()
    void cacheHelper.getSeatConfig()
    const [, , review, tree] = await Promise.all([
      loadMine(),
      loadHot(),
      loadReview(),
      request.model(api.ChooseTest.ALLTest, { vip: 'Y' }),
    ])
    if (!tree) return false
    families.value = tree
    if (review) showToReviewer(review)
    return true
  }

  /** What the phone knows stays in the list, behind what the service knows. */
  async function loadMine() {
    if (!userCache.isLoginSync()) return
    mine.value = [userCache.getStorageSync('Exam.USER_CLASSIFYS', { isUser: true }) || []].flat()
    const known = await request.model(api.ChooseTest.MY, { userClassify: 'Y' })
    if (known) mine.value = [...known, ...mine.value.filter(({ id }) => !known.some((exam) => exam.id === id))]
  }

  async function loadHot() {
    hot.value = (await request.model(api.ChooseTest.HOT)) ?? hot.value
  }

  /** Who reviews the app for the store sees one exam of one family. */
  async function loadReview() {
    if (!userCache.getSystemInfo().isIos) return null
    const pair = String((await loginHelper.getAuditStatus())['subject'] ?? '').split(',')
    return pair.length === 2 ? (pair as [string, string]) : null
  }

  function showToReviewer([familyId, examId]: [string, string]) {
    const family = (families.value as ExamNode[]).find(({ classifyId }) => classifyId === familyId)
    if (!family?.children?.length) return
    const exams = family.children.filter(({ classifyId }) => classifyId === examId)
    families.value = [{ ...family, children: exams.length ? exams : family.children }]
    mine.value = []
    hot.value = []
  }

  function keepMine(exams: ExamNode[]) {
    if (!userCache.isLoginSync()) return
    mine.value = exams
    userCache.setStorageSync('Exam.USER_CLASSIFYS', exams, { isUser: true })
    userCache.setPageData('Comm.ALL_SUBJECT_LIST', null)
  }

  const addMine = (exam: ExamNode) =>
    keepMine(mine.value.some(({ id }) => id === exam.id) ? mine.value : [...mine.value, exam])

  /** An exam that the service keeps would be back at the next visit, so it comes back at once. */
  async function removeMine(exam: ExamNode) {
    keepMine(mine.value.filter(({ id }) => id !== exam.id))
    const { resultCode, resultMsg } = await request.post(api.ChooseTest.USER_COMMON_DEL, { subjectFrontId: exam.id })
    layer.info(resultCode === 'SUCCESS' ? '删除成功' : resultMsg)
    if (resultCode !== 'SUCCESS') addMine(exam)
  }

  /** An exam may stand in several groups. */
  function search(text: string): ExamNode[] {
    const found = groups.value.flatMap(({ children }) => children).filter(({ name }) => name.includes(text.trim()))
    return [...new Map(found.map((exam) => [exam.classifyId, exam])).values()]
  }

  return { groups, group, index, isMine, select, load, addMine, removeMine, search }
}
