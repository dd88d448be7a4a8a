import { onLoad, onPullDownRefresh, onReachBottom, onShow, stopPullDownRefresh, usePage } from '@/kit/pages/page'
import { api } from '@/config/api'
import { paperTypes } from '@/config/kinds'
import { getSchoolId, getTclassSubjectPath } from '@/core/exam/school'
import { usePageList } from '@/core/loading/usePageList'
import { layer } from '@/core/messages/layer'
import { request } from '@/core/requests/request'
import { userCache } from '@/core/storage/userCache'
import type { PaperFilter } from '../calls'

const kinds = {
  mockTestPaper: { title: '模拟试卷', paperType: paperTypes.mock },
  pastExamPaper: { title: '历年真题', paperType: paperTypes.past },
  chapterExercise: { title: '章节练习', paperType: paperTypes.chapter },
  YaTi: { title: '押题卷', paperType: paperTypes.forecast },
  MustScore: { title: '经典母题', paperType: paperTypes.classics },
}
type Kind = keyof typeof kinds

/** The papers of one kind. Which, the page's path says, and for chapters its query. */
export function usePapers() {
  const { page } = usePage()
  const named = page.query['paperType'] ?? ''
  const name = (Object.hasOwn(kinds, named) ? named : page.route.split('/').at(-1)) as Kind
  const { title, paperType } = kinds[name]

  const { list, state, setParams, getList, resetList, nextPage } = usePageList({
    url: api.NewExam.PAPERLIST,
    param: { paperType },
  })

  let asked: { subjectPath: string; paperType: number; schoolId?: number } = { subjectPath: '', paperType }

  async function load(filter: PaperFilter = {}) {
    const before = JSON.stringify(asked)
    const exam = userCache.getExamClass()
    const schoolId = getSchoolId(exam)
    // A 0 is sent only to take back a school that was asked for before.
    if (schoolId || asked.schoolId) asked.schoolId = schoolId
    asked = { ...asked, subjectPath: getTclassSubjectPath(exam), ...filter }
    setParams(asked)
    // A guest who has logged in over a paper finds it where it was.
    await (JSON.stringify(asked) === before ? getList() : resetList())
    stopPullDownRefresh()
  }

  /** The learner comes back from a paper: its row tells how far that went. */
  async function renewRow() {
    const paperId = userCache.getPageData('Exam.DO_PAPER_ID')
    const isPaper = ({ id }: { id: number }) => String(id) === String(paperId)
    if (!paperId || !list.value.some(isPaper)) return
    const { resultCode, resultMsg, model } = await request.post(api.NewExam.PAPERSTATE, { paperId })
    if (resultCode !== 'SUCCESS' || !model) return layer.info(resultMsg)
    userCache.setPageData('Exam.DO_PAPER_ID', null)
    const { workState, paperLogId } = model
    list.value = list.value.map((row) =>
      isPaper(row) ? { ...row, workState, paperLogId: Number(paperLogId) ? paperLogId : row.paperLogId } : row,
    )
  }

  onLoad(() => load())
  onShow(renewRow)
  onPullDownRefresh(() => load())
  onReachBottom(nextPage)

  return { title, hasFilters: name === 'pastExamPaper', papers: list, state, load }
}
