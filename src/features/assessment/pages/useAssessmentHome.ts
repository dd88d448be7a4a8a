import { computed, ref, shallowRef } from 'vue'
import { onShow, usePage } from '@/kit/pages/page'
import { link } from '@/config/link'
import { useLater } from '@/core/loading/useLater'
import { layer } from '@/core/messages/layer'
import { route } from '@/core/navigation/route'
import { userCache } from '@/core/storage/userCache'
import { loginHelper } from '@/features/account/loginHelper'
import type { EstimatePaper } from '../calls'
import { askConfList, bookReminder, useAssessment, useEnvId, useQrSeat } from './assessment'
import { useSavedChoice } from './useSchoolChoice'

export type Stage = 'none' | 'notBooked' | 'booked' | 'open' | 'oneFinished' | 'finished'

export const isBegun = (paper?: EstimatePaper) => paper?.hasEstimate === 'Y'
export const isFinished = (paper?: EstimatePaper) => paper?.estimateFinished === 'Y'

export function stageOf(composite?: EstimatePaper, english?: EstimatePaper): Stage {
  if (!composite || !english) return 'none'
  const both = [composite, english]
  const isOpen = both.some(({ hasRes }) => hasRes === 'Y')
  if (!isOpen) return both.every(({ subscribe }) => subscribe === 'Y') ? 'booked' : 'notBooked'
  if (!both.some((paper) => isBegun(paper) && isFinished(paper))) return 'open'
  return both.every(isFinished) ? 'finished' : 'oneFinished'
}

export function useAssessmentHome() {
  const { compositeId, englisId, actConfIds, open, openTest, offerShare } = useAssessment()
  const { isOnTop } = usePage()
  const envId = useEnvId()
  const saved = useSavedChoice()
  const qr = useQrSeat('1126')
  const papers = shallowRef<EstimatePaper[]>([])
  const state = ref<'loading' | 'failed' | undefined>('loading')
  const uncoverIn = useLater(() => (state.value = undefined))

  const paperOf = (id: string) => papers.value.findLast(({ actConfId }) => String(actConfId) === id)
  const composite = computed(() => paperOf(compositeId))
  const english = computed(() => paperOf(englisId))
  const areFinished = computed(() => isFinished(composite.value) && isFinished(english.value))
  const areBegun = computed(() => isBegun(composite.value) && isBegun(english.value))
  const schoolName = computed(() => saved.data.value?.otherData?.schoolName)

  let newest = 0

  async function getConfList() {
    const mine = ++newest
    const { resultCode, model } = await askConfList(actConfIds)
    if (mine !== newest) return
    if (resultCode !== 'SUCCESS') return void (state.value = 'failed')
    papers.value = model?.[5] ?? []
    if (areFinished.value) viewResult()
    else state.value = undefined
  }

  function viewResult() {
    open(link('/sub/assessScore/main/result/result'))
    uncoverIn(500)
  }

  function init() {
    if (state.value) state.value = 'loading'
    void getConfList()
    void saved.load()
  }

  onShow(init)
  offerShare(() => english.value?.actSmalImg)

  async function passesGate() {
    const isBound = userCache.isLoginSync() && (await loginHelper.getHasBind())
    if (isBound === false && isOnTop()) route.openAuto(link('/sub/my_zh/main/authLogin/authLogin'))
    return isBound
  }

  async function estimate({ actConfId, actTitle, hasRes }: EstimatePaper) {
    if (!(await passesGate())) return
    if (hasRes === 'Y') openTest(actConfId, actTitle, { inPlace: false })
    else open(link('/sub/assessScore/main/addWx/addWx', { actConfId, actConfIds }), { inPlace: false })
  }

  async function actRemind() {
    if (!(await passesGate())) return
    const { resultCode, resultMsg } = await bookReminder(actConfIds, 'Estimate_Appoint')
    if (resultCode === 'SUCCESS') await showBooking()
    else layer.info(resultMsg)
  }

  const showBooking = () => Promise.all([qr.getQrCode(), getConfList()])

  function chooseSchool() {
    if (areFinished.value) route.toUrl(link('/sub/assessScore/main/chooseSchool/chooseSchool'))
    else layer.info('完成估分以后选择院校查看报考分析')
  }

  return {
    state,
    envId,
    composite,
    english,
    stage: computed(() => stageOf(composite.value, english.value)),
    areBegun,
    schoolName,
    reminderPop: qr.item,
    init,
    estimate,
    actRemind,
    showBooking,
    viewResult,
    chooseSchool,
  }
}
