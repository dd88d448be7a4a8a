import { computed } from 'vue'
import { api } from '@/config/api'
import { chosenExam } from '@/core/exam/chosenExam'
import { ownerChange } from '@/core/exam/ownerChange'
import { useTclass } from '@/core/exam/useTclass'
import { useAnswer } from '@/core/loading/useAnswer'
import { layer } from '@/core/messages/layer'
import { request } from '@/core/requests/request'
import { userCache } from '@/core/storage/userCache'
import { sendLeftAnswers } from '@/features/answering/saving/leftAnswers'
import { kindsOf, listOf, recordsWith } from './entries'

const firstPage = { page: 1, pageSize: 30 }

/**
 * What the question-bank tab shows of an exam of the older family. Its tabs choose the class for the whole app, so that
 * the lists it opens and the attempts it begins belong to the class that the learner sees.
 */
export function useGenericBank() {
  const classes = useTclass({ loadData: () => void load(), istabbar: true })
  const examPath = computed(() => classes.cExam.value.classifyId ?? '')
  const inClass = () => ({ classifyId: classes.cExam.value.tclassId ?? '' })

  const ofLearner = () => userCache.isLoginSync() && { ...inClass(), powGroup: 'login' }

  const countdown = useAnswer(api.Exam.GET_EXAM_INFO, () => ({ classifyId: examPath.value }))
  const flags = useAnswer(api.Exam.TIKU_HAS_SHITI_ICON, inClass)
  const kept = useAnswer(api.Exam.TIKU_ERRO_COLLECTION_NUM, ofLearner)
  const notes = useAnswer(api.Exam.TIKU_NOTE_NUM, () => {
    const own = ofLearner()
    return own && { ...own, dataType: 'ShiTi' as const }
  })
  const lists = {
    Section: useAnswer(api.Exam.SECTION_DATALIST, inClass, layer.info),
    ZhenTi: useAnswer(api.Exam.PAPER_DATAlIST, () => ({
      ...inClass(),
      ...firstPage,
      paperType: 'ZhenTi' as const,
      free: '',
      paperYear: '',
    })),
    DailyPractice: useAnswer(api.Exam.DAILYPAPER_DATALIST, () => ({ ...inClass(), ...firstPage })),
  }

  const list = computed(() => listOf(flags.data.value ?? {}, examPath.value))
  const menuItem = computed(() => kindsOf(flags.data.value ?? {}, examPath.value))
  const small = computed(() => {
    const { errBookCount, shouCangCount } = kept.data.value ?? {}
    return recordsWith([errBookCount, notes.data.value?.data, shouCangCount])
  })
  const knowList = computed(() => (list.value?.paperType === 'Section' && lists.Section.data.value) || [])
  const shitiList = computed(() => {
    const paperType = list.value?.paperType
    if (!paperType || paperType === 'Section') return []
    return (lists[paperType].data.value?.datas ?? []).map((paper) => ({ ...paper, paperType }))
  })
  const state = computed(() => {
    const { state } = list.value ? lists[list.value.paperType] : flags
    return state.value ?? (list.value || menuItem.value.length ? undefined : 'empty')
  })
  const dayString = computed(() => Number(countdown.data.value?.value) || '')

  let loads = 0

  async function load() {
    if (!examPath.value) return
    loads++
    for (const answer of [countdown, kept, notes]) void answer.load()
    await flags.load()
    if (list.value) await lists[list.value.paperType].load()
  }

  const isOtherExam = ownerChange(() => examPath.value)

  /** The learner may have chosen others on another phone. */
  async function loadClasses() {
    const { id } = classes.cExam.value
    const own = userCache.isLoginSync() && ({ pows: 'login', cutType: 'Y' } as const)
    const tClassList = await request.model(api.Exam.TIKU_USER_RES_CLASSIFY, { classifyAppId: Number(id), ...own })
    const exam = userCache.getExamClass()
    if (!tClassList?.length || !exam || exam.id !== id || idsOf(tClassList) === idsOf(exam.tClassList)) return
    const index = tClassList.findIndex(({ classifyId }) => classifyId === exam.tclassId)
    chosenExam.setClasses(tClassList, index)
    classes.onTclassUpdate()
  }

  /** Every show loads, but once: the tabs do it themselves when the class is another. */
  function tClassShow() {
    const before = loads
    classes.tClassShow()
    if (loads === before) void load()
    void sendLeftAnswers(load)
    if (examPath.value && isOtherExam()) void loadClasses()
  }

  return { classes, dayString, menuItem, small, list, knowList, shitiList, state, load, tClassShow }
}

const idsOf = (classes: { classifyId: string }[] = []) => classes.map(({ classifyId }) => classifyId).join()
