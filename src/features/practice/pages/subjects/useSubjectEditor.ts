import { computed, ref, shallowRef } from 'vue'
import { onShow, usePage } from '@/kit/pages/page'
import { api } from '@/config/api'
import { chosenExam } from '@/core/exam/chosenExam'
import type { BankClass } from '@/core/exam/examChoice'
import type { AnswerState } from '@/core/loading/useAnswer'
import { expectSuccess } from '@/core/loading/withLoading'
import { layer } from '@/core/messages/layer'
import { route } from '@/core/navigation/route'
import { request } from '@/core/requests/request'
import { userCache } from '@/core/storage/userCache'

/** The service may hold a few more than the learner can add. */
const MOST_SHOWN = 12
const MOST_ADDED = 10

/** Which classes of the chosen exam the learner wants as tabs, and in which order. */
export function useSubjectEditor() {
  const { alive } = usePage()
  const exam = userCache.getExamClass()
  const mySubList = shallowRef<BankClass[]>([])
  const allSubList = shallowRef<BankClass[]>([])
  const searchVal = ref('')
  const isPageLoad = ref(true)
  let loaded = mySubList.value
  /** What the learner has changed stays until it is saved. */
  const isEdited = () => mySubList.value !== loaded

  /** Of the subjects on offer: without them it isn't known that there are none. */
  const offerState = ref<AnswerState>()
  const searchList = computed(() => allSubList.value.filter(({ name }) => name.includes(searchVal.value.trim())))

  async function load() {
    if (offerState.value) offerState.value = 'loading'
    const classifyAppId = Number(exam?.id)
    const [all, own] = await Promise.all([
      request.get(api.Exam.ALL_SUBJECTS, { classifyAppId }),
      request.get(api.Exam.MY_SUBJECTS, { classifyAppId, pows: 'login', cutType: 'Y' }),
    ])
    if (!isEdited()) mySubList.value = loaded = (own.model ?? exam?.tClassList ?? []).slice(0, MOST_SHOWN)
    offerState.value = all.model ? undefined : 'failed'
    if (all.model) allSubList.value = all.model.filter(({ id }) => !mySubList.value.some((chosen) => chosen.id === id))
    isPageLoad.value = false
  }

  function addSub(subject: BankClass) {
    if (mySubList.value.length >= MOST_ADDED) return layer.info('最多只能添加10个')
    mySubList.value = [...mySubList.value, subject]
    allSubList.value = allSubList.value.filter(({ classifyId }) => classifyId !== subject.classifyId)
  }

  function subSubject(index: number) {
    if (mySubList.value.length === 1) return layer.info('至少保留一个科目')
    allSubList.value = [...allSubList.value, mySubList.value[index]!]
    mySubList.value = mySubList.value.toSpliced(index, 1)
  }

  /** Who has chosen another exam since keeps the classes of that one. */
  function setExamCache() {
    if (userCache.getExamClass()?.id !== exam?.id) return
    const index = mySubList.value.findIndex(({ classifyId }) => classifyId === exam?.tclassId)
    chosenExam.setClasses(mySubList.value, index)
  }

  /** An empty choice would erase the classes. */
  async function save() {
    if (!exam || !mySubList.value.length) return allSubList.value.length ? layer.info('至少保留一个科目') : route.back()
    if (!userCache.isLoginSync()) return setExamCache()
    const resClassifyId = mySubList.value.map(({ classifyId }) => classifyId).join(',')
    const choice = { classifyId: exam.classifyId, resClassifyId }
    await expectSuccess('', request.post(api.Exam.SAVE_SUBJECTS, choice))
    setExamCache()
    if (alive.value) route.back()
  }

  onShow(() => isEdited() || load())

  return { mySubList, searchList, searchVal, isPageLoad, offerState, load, addSub, subSubject, save }
}
