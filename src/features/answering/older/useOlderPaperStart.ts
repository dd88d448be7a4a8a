import { usePage } from '@/kit/pages/page'
import { openLayer } from '@/kit/ui/layers'
import { link } from '@/config/link'
import { layer } from '@/core/messages/layer'
import { route, routeModes } from '@/core/navigation/route'
import type { Id } from '@/core/requests/calls'
import { isLost } from '@/core/requests/isLost'
import { userCache } from '@/core/storage/userCache'
import BusBecomeStudent from '@/features/advisers/BusBecomeStudent.vue'
import { askForMode, askToContinue } from '../start/startDialogs'
import { askForRights, beginAttempt, continueAttempt, continueSection, findUnfinished } from './attempts'
import type { OlderPaperType, OlderTestModel, PaperRights } from './calls'
import { answeringPath, type AnsweringQuery } from './olderPages'
import { ANALYSIS, EXAM, EXERCISE, isSectionType, soldTypes, type Mode } from './paperTypes'

/** A row of an older list: a paper or a knowledge point. */
export interface OlderItem {
  id: Id
  name: string
  paperType: OlderPaperType
  /** For a practice over several knowledge points, joined by ",", and how many questions it takes. */
  sectionIds?: string
  num?: Id
  /** The class that it is worked under, where no rights check tells. */
  stuClassifyId?: Id
}

/** An attempt that can go on. A knowledge point finds its own. */
export interface Unfinished {
  testLogId?: Id
  testModel?: OlderTestModel
}

interface Options {
  /** The types that `redo` and "重新开始" hand to the paper's own page. */
  redoOnPaperPage?: OlderPaperType[] | 'all'
  /** What "重新开始" does: asks for the mode where there is a choice, starts an exercise, or is a `redo`. */
  restart?: 'askMode' | 'exercise' | 'redo' | 'paperPageOrAskMode'
  /** Goes to the answering page with every start. */
  query?: Pick<AnsweringQuery, 'isFromTestList'>
  /** The answering page takes the place of the page that starts it. */
  replaces?: boolean
  /** Takes the place of the become-student pop-up. */
  onRefused?: (rights: PaperRights) => void
  /** Some editions leave that pop-up's "成为学员" to the page. */
  onBecomeStudent?: () => void
}

/**
 * The ways from a row of an older list to the older answering page. Each asks for the login, shows its own dialogs and
 * says why it failed. A service that can't be reached is never taken for one that knows of no attempt.
 */
export function useOlderPaperStart(options: Options = {}) {
  const { redoOnPaperPage = soldTypes, restart = 'askMode', query, onBecomeStudent } = options
  const { onRefused = offerEnrolment } = options
  const { isOnTop } = usePage()

  function offerEnrolment(rights: PaperRights) {
    openLayer(BusBecomeStudent, { show: true, skuId: rights.skuId, onConfirm: onBecomeStudent })
  }

  /** Gives the rights when they are granted. */
  async function checkRights({ id, paperType }: OlderItem) {
    if (!userCache.isLoginSync(true)) return null
    const { isGranted, rights, resultMsg } = await askForRights({ classifyId: '', paperId: id, paperType })
    if (!isOnTop()) return null
    if (!rights) layer.info(resultMsg)
    else if (!isGranted) onRefused(rights)
    return isGranted ? rights : null
  }

  /** The right first; then an unfinished attempt is offered, or an exercise begins. */
  async function practise(item: OlderItem, granted?: PaperRights) {
    const rights = granted ?? (await checkRights(item))
    if (rights) await offerOr(item, () => start(item, EXERCISE, rights), rights)
  }

  /** The right first; then it begins afresh. */
  async function practiseAgain(item: OlderItem) {
    const rights = await checkRights(item)
    if (rights) await beginAfresh(item, rights)
  }

  /** An unfinished attempt is offered without a look at the right; otherwise it is a `redo`. */
  async function continueOrRedo(item: OlderItem) {
    if (userCache.isLoginSync(true)) await offerOr(item, () => redo(item))
  }

  async function offerOr(item: OlderItem, begin: () => unknown, rights?: PaperRights) {
    const { resultCode, resultMsg, model } = await findUnfinished({ dataId: item.id, paperType: item.paperType })
    if (!isOnTop()) return
    if (isLost(resultCode) || !userCache.isLoginSync()) layer.info(resultMsg)
    else if (model?.dataId) await offer(item, model, rights)
    else await begin()
  }

  /** Asks whether to go on or to begin afresh. */
  async function offer(item: OlderItem, attempt: Unfinished = {}, rights?: PaperRights) {
    const answer = await askToContinue()
    if (answer === '继续答题') await resume(item, attempt, rights)
    else if (answer) await beginAfresh(item, rights)
  }

  async function beginAfresh(item: OlderItem, rights?: PaperRights) {
    if (restart === 'redo' || (restart === 'paperPageOrAskMode' && hasPaperPage(item))) return redo(item, rights)
    const hasChoice = restart !== 'exercise' && !['Section', 'DailyPractice'].includes(item.paperType)
    const testModel = hasChoice ? await askForMode('测试模式') : 'Exercise'
    if (testModel) await start(item, modeOf(testModel), rights)
  }

  const hasPaperPage = ({ paperType }: OlderItem) => redoOnPaperPage === 'all' || redoOnPaperPage.includes(paperType)

  /** A paper is begun from its own page, all else as an exercise. */
  async function redo(item: OlderItem, rights?: PaperRights) {
    if (!hasPaperPage(item)) return start(item, EXERCISE, rights)
    if (userCache.isLoginSync(true)) route.openAuto(link('/sub/course/main/practice/practice', { paperId: item.id }))
  }

  /** Begins a new attempt. */
  async function start(item: OlderItem, mode: Mode = EXERCISE, granted?: PaperRights) {
    const rights = granted ?? (await checkRights(item))
    if (!rights) return
    const { id, paperType, sectionIds = '', num = '' } = item
    const { model, resultMsg } = await beginAttempt({
      key: rights.key,
      classifyId: '',
      paperType,
      dataId: id,
      testModel: mode === EXERCISE ? 'Exercise' : 'Exam',
      stuClassifyId: rights.stuClassifyId,
      skuId: rights.skuId || '0',
      sectionIds,
      num,
    })
    if (model?.testLogId) open(item, mode, model.testLogId, rights)
    else layer.info(resultMsg)
  }

  async function resume(item: OlderItem, { testLogId = '', testModel }: Unfinished = {}, rights?: PaperRights) {
    if (isSectionType(item.paperType)) return resumeSection(item, rights)
    const answer = await continueAttempt({ testLogId })
    if (answer.resultCode === 'SUCCESS') return open(item, modeOf(testModel), testLogId, rights)
    layer.info(answer.resultMsg)
  }

  async function resumeSection(item: OlderItem, rights?: PaperRights) {
    const { model, resultMsg } = await continueSection({ sectionId: item.id, paperType: item.paperType })
    if (model) open(item, EXERCISE, model.data, rights)
    else layer.info(resultMsg)
  }

  /** Shows a finished attempt or, without one, what the learner has done of a knowledge point. */
  async function viewAnalysis(item: OlderItem, testLogId?: Id) {
    if (testLogId) return open(item, ANALYSIS, testLogId)
    const rights = await checkRights(item)
    if (rights) open(item, ANALYSIS, item.id, rights)
  }

  function open({ id, name, paperType, stuClassifyId }: OlderItem, mode: Mode, testLogId: Id, rights?: PaperRights) {
    if (!isOnTop()) return
    const keys = { paperType, tcId: id, testLogId, stuClassifyId: rights?.stuClassifyId ?? stuClassifyId }
    const sectionId = isSectionType(paperType) ? testLogId : undefined
    route.openAuto(answeringPath({ mode, title: name, ...keys, sectionId, ...query }), {
      gtype: options.replaces ? routeModes.inPlace : routeModes.over,
    })
  }

  const beginning = { practise, practiseAgain, continueOrRedo, redo, start }
  return { ...beginning, checkRights, offer, resume, viewAnalysis }
}

const modeOf = (testModel?: OlderTestModel) => (testModel === 'Exam' ? EXAM : EXERCISE)
