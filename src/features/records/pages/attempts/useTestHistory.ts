import { computed, ref } from 'vue'
import { onReachBottom, usePage } from '@/kit/pages/page'
import { api } from '@/config/api'
import { usePageList } from '@/core/loading/usePageList'
import { expectSuccess } from '@/core/loading/withLoading'
import { readQuery } from '@/core/navigation/address'
import { request } from '@/core/requests/request'
import { userCache } from '@/core/storage/userCache'
import { useSubjectStore } from '@/core/stores/subject'
import { onLoadAndPull } from '../parts/listEvents'

export const paperTypes = [
  { name: '选择试卷类型', paperType: '' },
  { name: '每日一练', paperType: 64 },
  { name: '课后练习', paperType: 205590 },
  { name: '每日五题', paperType: 10 },
  { name: '历年真题', paperType: 60 },
  { name: '模拟试卷', paperType: 63 },
  { name: '章节练习', paperType: 62 },
  { name: '知识点练习', paperType: 125 },
  { name: '错题本', paperType: 123 },
  { name: '试题收藏', paperType: 500 },
  { name: '高频错题', paperType: 124 },
  { name: '高频考点', paperType: 122 },
  { name: '错题重做', paperType: 1 },
  { name: '模考试卷', paperType: 203817 },
]

/** The learner's attempts by month: all of the subject, or those at the paper that the query names. */
export function useTestHistory() {
  const { questionId: paperId } = readQuery(usePage().page.query)
  const { subjectPath } = useSubjectStore()
  const typeIndex = ref(0)
  const isEditing = ref(false)
  const selection = ref<number[]>([])

  const records = usePageList({
    url: api.NewExam.TESTRECORD,
    param: () => ({
      subjectPath,
      paperType: paperTypes[typeIndex.value]!.paperType,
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
  onReachBottom(records.nextPage)

  const editing = { isEditing, selection, isAllSelected, toggleEditing, deleteSelected }
  return { ...editing, isOfPaper: Boolean(paperId), records, months, typeIndex, chooseType, reload }
}
