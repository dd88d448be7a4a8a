import { computed, ref } from 'vue'
import { can } from '@/core/edition/edition'
import type { Paging } from '@/core/loading/usePaging'
import type { BankClass } from './examChoice'
import { ownerChange } from './ownerChange'
import { useTclass } from './useTclass'

/** Class tabs that begin with one for the whole exam. That choice isn't stored: each show loads the chosen class. */
export function useTclassWithAll(paging: () => Pick<Paging<unknown>, 'getList' | 'resetList'>) {
  const isAll = ref(false)
  const isOther = ownerChange(() => classId())
  /** Whoever comes back from a row finds it where it was. */
  const load = () => (isOther() ? paging().resetList() : paging().getList())
  const classes = useTclass({
    needsExam: true,
    loadData() {},
    loadPageShow() {
      isAll.value = false
      if (classId()) void load()
    },
  })
  const { cExam } = classes

  const tclassList = computed<BankClass[]>(() => [
    { id: 0, name: '全部', classifyId: cExam.value.classifyId ?? '' },
    ...classes.tclassList.value,
  ])
  const tIndex = computed(() => (isAll.value ? 0 : classes.tIndex.value + 1))
  const classId = (): string => (isAll.value ? cExam.value.classifyId : cExam.value.tclassId) ?? ''

  function tclassChange({ classifyId, index }: { classifyId: string; index: number }) {
    if (classifyId === classId()) return
    isAll.value = !index
    if (index) classes.tclassChange({ classifyId, index: index - 1 })
    void load()
  }

  const hasTabs = can('filterQuestionsByClass')
  return { hasTabs, tclassList, tIndex, tclassChange, cExam, classId }
}
