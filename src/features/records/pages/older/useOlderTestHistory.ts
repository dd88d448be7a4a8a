import { computed, ref } from 'vue'
import { api } from '@/config/api'
import { paperTypes } from '@/config/kinds'
import { useTclass } from '@/core/exam/useTclass'
import { refreshOnPull } from '@/core/loading/refreshOnPull'
import { usePageList } from '@/core/loading/usePageList'
import { expectSuccess } from '@/core/loading/withLoading'
import { layer } from '@/core/messages/layer'
import { route } from '@/core/navigation/route'
import { request } from '@/core/requests/request'
import { answeringPath, reportPath } from '@/features/answering/older/olderPages'
import { ANALYSIS } from '@/features/answering/older/paperTypes'
import { useOlderPaperStart } from '@/features/answering/older/useOlderPaperStart'
import type { TestLogRow } from '../../olderCalls'

export const recordOptList = [
  { name: '全部', testType: '', leadsToDaily: true },
  { name: '每日一练', testType: paperTypes.daily, leadsToDaily: true },
  { name: '章节练习', testType: paperTypes.chapter },
  { name: '模拟试卷', testType: paperTypes.mock },
  { name: '历年真题', testType: paperTypes.past },
  { name: '课堂练习', testType: paperTypes.afterLesson },
]

const itemOf = ({ dataId, name, paperType }: TestLogRow) => ({ id: dataId, name, paperType })

/** A knowledge point may have been practised several times, so its attempt stands for it, too. */
const keysOf = ({ id, name, paperType }: TestLogRow) => ({ title: name, paperType, testLogId: id, sectionId: id })

export const viewAnalysis = (record: TestLogRow) =>
  route.toUrl(answeringPath({ mode: ANALYSIS, ...keysOf(record), isFromTestList: true }))

export const viewReport = (record: TestLogRow) => route.toUrl(reportPath(keysOf(record)))

/** The learner's attempts in the chosen class. */
export function useOlderTestHistory() {
  const recordOptIndex = ref(0)
  const option = computed(() => recordOptList[recordOptIndex.value]!)

  const records = usePageList({
    url: api.Exam.TESTLOG_LIST,
    param: () => ({ classifyId: '', testType: option.value.testType }),
    pageKey: 'page',
    sizeKey: 'limit',
  })
  const classes = useTclass({
    loadData: () => void records.resetList(),
    loadPageShow() {
      if (classes.cExam.value.tclassId && !records.isLoading.value) void records.getList()
    },
  })
  refreshOnPull(records.getList)

  function tabOpt(index: number) {
    recordOptIndex.value = index
    void records.resetList()
  }

  const paper = useOlderPaperStart({ restart: 'paperPageOrAskMode', query: { isFromTestList: true } })

  /** What was begun may be finished, also when the right to it has run out. */
  const doPractice = (record: TestLogRow) =>
    paper.offer(itemOf(record), { testLogId: record.id, testModel: record.testModel })

  const redoPractice = (record: TestLogRow) => paper.practiseAgain(itemOf(record))

  async function deleteTest(record: TestLogRow) {
    if (!(await expectSuccess('', request.post(api.Exam.TESTLOG_DELETE, { pks: record.id })))) return
    records.removeRow(record)
    layer.info('删除成功')
  }

  return { records, classes, recordOptIndex, option, tabOpt, doPractice, redoPractice, deleteTest }
}
