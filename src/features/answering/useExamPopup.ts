import { api } from '@/config/api'
import type { Id } from '@/core/requests/calls'
import { layer } from '@/core/messages/layer'
import { withLoading } from '@/core/loading/withLoading'
import { pub } from '@/core/pub'
import { request } from '@/core/requests/request'
import { route } from '@/core/navigation/route'
import { useSubjectStore } from '@/core/stores/subject'
import { userCache } from '@/core/storage/userCache'
import type { PaperEntry } from '@/features/practice/calls'
import { askToContinue, confirmRestart } from './startDialogs'
import { useAttemptStart, type AttemptItem } from './useAttemptStart'

/** A step of the way, for the page to close what it has open: "" when another page follows. */
export type PopupStep = '' | 'continue' | 'resetRequest' | 'reset'

interface Options {
  onRefused: () => void
  onConfirm: (step: PopupStep) => void
  onReset: () => void
}

interface Item extends AttemptItem {
  paperType: number
  isRedo: boolean
}

/** These begin at once; every other type is a paper, whose mode is chosen on a page of its own. */
const practiceTypes = [1, 122, 123, 124, 125, 500, 501]
const isPractice = ({ paperType }: Item) => practiceTypes.includes(paperType)
const isPoint = ({ paperType }: Item) => [122, 125].includes(paperType)

/** The row of a list stays as it is: what this start adds to it must not reach the next one. */
function toItem(entry: PaperEntry, type: Id): Item {
  const paperType = Number(entry.paperType || type)
  const dataId = paperType === 1 ? entry.id : (entry.dataId ?? entry.id)
  return {
    subjectPath: entry.subjectPath || useSubjectStore().subjectPath,
    paperType,
    dataId: dataId || 0,
    paperName: entry.chapterTitle || entry.paperName || '',
    isRedo: entry.isRedo === 'Y',
    ...(entry.num && { num: entry.num }),
  }
}

/** Nothing new begins without the right to it; what was begun may always be finished. */
export function useExamPopup({ onRefused, onConfirm, onReset }: Options) {
  const { checkRights, queryTest, keepPaper, startExam } = useAttemptStart({ onRefused })

  /** Goes on with an entry's attempt. `byRecord`: the entry is the attempt itself. */
  async function continuePractice(entry: PaperEntry, type: Id = '', paperLogId: Id = '', byRecord = false) {
    if (!userCache.isLoginSync(true)) return
    const item = toItem(entry, type)
    const known = paperLogId || entry.paperLogId
    const attempt = known || (await queryTest(item))
    if (attempt === null) return
    if (!attempt) return begin(item)

    const needsNoQuestion = byRecord ? isPractice(item) : item.paperType === 122 && !known
    if (!needsNoQuestion) return offer(item, attempt)
    onConfirm('')
    await keepPaper(item, attempt)
  }

  /** Starts an entry, again if it was done before. */
  async function redoPractice(entry: PaperEntry, type: Id = '', paperLogId: Id = '') {
    if (entry.workState === 'Suspend' || entry.workState === 'Testing') {
      return continuePractice(entry, type, paperLogId)
    }
    if (!userCache.isLoginSync(true)) return
    const item = toItem(entry, type)
    const key = await checkRights(item)
    if (!key) return
    const attempt = isPoint(item) || item.paperType === 501 ? '' : await queryTest(item)
    if (attempt) await offer(item, attempt)
    else if (attempt === '') await begin(item, key)
  }

  /** Shows an attempt with all answers. */
  function viewParsing(paperLogId: Id) {
    if (!userCache.isLoginSync(true)) return
    onConfirm('')
    route.toUrl(`/subView/exam/main/test/test?paperLogId=${paperLogId}&type=allAnaly`)
  }

  async function offer(item: Item, attempt: Id) {
    const answer = await askToContinue()
    if (!answer) return
    onConfirm(answer === '继续答题' ? 'continue' : 'resetRequest')
    if (answer === '继续答题') await keepPaper(item, attempt)
    else await restart(item, attempt)
  }

  /** The right comes first: an attempt that was ended can't be taken up again. */
  async function restart(item: Item, attempt: Id) {
    const key = await checkRights(item)
    if (!key || !(await confirmRestart())) return
    onConfirm('reset')
    await withLoading('加载中...', request.post(api.NewExam.SUBMITEXAM, { paperLogId: attempt, auto: 'U' }))
    userCache.setPageData('Exam.DO_PAPER_ID', item.dataId)
    onReset()
    await begin({ ...item, isRedo: item.isRedo || item.paperType === 125 }, key, '&queryTest=0')
  }

  async function begin(item: Item, known?: string, detailsQuery = '') {
    if (!isPractice(item)) return openDetails(item, detailsQuery)
    const key = known ?? (await checkRights(item))
    if (!key) return
    const { isRedo, ...started } = item
    if (isRedo && isPoint(item)) await withLoading('玩命加载中...', rework(item))
    onConfirm('')
    await startExam(started, 'Exercise', key)
  }

  function openDetails({ dataId, paperName = '' }: Item, more: string) {
    onConfirm('')
    const query = `paperId=${dataId}&paperName=${encodeURIComponent(paperName)}${more}`
    route.openAuto(`/subView/exam/main/paperDetails/paperDetails?${query}`)
  }

  return { continuePractice, redoPractice, viewParsing }
}

/** Clears what was done of a knowledge point. The service takes a moment until it counts as open again. */
async function rework({ dataId }: Item) {
  const { resultCode, resultMsg } = await request.post(api.NewExam.REWORK, { sectionId: dataId })
  if (resultCode !== 'SUCCESS') layer.info(resultMsg)
  await pub.sleep(1000)
}
