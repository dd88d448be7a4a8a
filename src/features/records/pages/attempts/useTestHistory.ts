import { computed, ref } from 'vue'
import { onReachBottom } from '@/kit/pages/page'
import { api } from '@/config/api'
import { paperTypes } from '@/config/kinds'
import { onReturn } from '@/core/loading/onReturn'
import { usePageList } from '@/core/loading/usePageList'
import { expectSuccess } from '@/core/loading/withLoading'
import { usePageQuery } from '@/core/navigation/address'
import { request } from '@/core/requests/request'
import { userCache } from '@/core/storage/userCache'
import { useSubjectStore } from '@/core/stores/subject'
import { onLoadAndPull } from '../parts/listEvents'

export const typeChoices = [
  { name: '选择试卷类型', paperType: '' },
  { name: '每日一练', paperType: paperTypes.daily },
  { name: '课后练习', paperType: paperTypes.afterLesson },
  { name: '每日五题', paperType: paperTypes.fiveADay },
  { name: '历年真题', paperType: paperTypes.past },
  { name: '模拟试卷', paperType: paperTypes.mock },
  { name: '章节练习', paperType: paperTypes.chapter },
  { name: '知识点练习', paperType: paperTypes.point },
  { name: '错题本', paperType: paperTypes.errorBook },
  { name: '试题收藏', paperType: paperTypes.collection },
  { name: '高频错题', paperType: paperTypes.frequentErrors },
  { name: '高频考点', paperType: paperTypes.frequentPoint },
  { name: '错题重做', paperType: paperTypes.attemptErrors },
  { name: '模考试卷', paperType: paperTypes.contest },
]

/** The learner's attempts by month: all of the subject, or those at the paper that the query names. */
export function useTestHistory() {
  const { questionId: paperId } = usePageQuery<'/subView/exam/main/testList/testList'>()
  const { subjectPath } = useSubjectStore()
  const typeIndex = ref(0)
  const isEditing = ref(false)
  const selection = ref<number[]>([])

  const records = usePageList({
    url: api.NewExam.TESTRECORD,
    param: () => ({
      subjectPath,
      paperType: typeChoices[typeIndex.value]!.paperType,
      ...(paperId && { dataId: paperId }),
    }),
  })
  const { list } = records

  const months = computed(() =>
    [...new Set(list.value.map(({ testTime }) => testTime))].map((label) => ({
      label,
      rows: list.value.filter(({ testTime }) => testTime === label),
    })),
  )

  const isAllSelected = computed({
    get: () => list.value.length > 0 && list.value.every(({ id }) => selection.value.includes(id)),
    set: (isAll) => (selection.value = isAll ? list.value.map(({ id }) => id) : []),
  })

  function reload() {
    selection.value = []
    return records.resetList()
  }

  function chooseType(index: number) {
    typeIndex.value = index
    isEditing.value = false
    void reload()
  }

  function toggleEditing() {
    isEditing.value = !isEditing.value
    selection.value = []
  }

  async function deleteSelected() {
    const doomed = list.value.filter(({ id }) => selection.value.includes(id))
    const ids = doomed.map(({ id }) => id).join(',')
    if (!ids || !(await expectSuccess('加载中...', request.post(api.NewExam.DELETETEST, { ids })))) return
    for (const record of doomed) records.removeRow(record)
    selection.value = []
    // The list that this page was opened from renews the paper's row.
    if (paperId) userCache.setPageData('Exam.DO_PAPER_ID', paperId)
  }

  onLoadAndPull(reload)
  onReturn(records.getList)
  onReachBottom(records.nextPage)

  const editing = { isEditing, selection, isAllSelected, toggleEditing, deleteSelected }
  return { ...editing, isOfPaper: Boolean(paperId), records, months, typeIndex, chooseType, reload }
}
