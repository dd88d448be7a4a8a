import type { ShallowRef } from 'vue'
import { onShow } from '@/kit/pages/page'
import { useSubjectStore } from '@/core/stores/subject'
import { useAttemptStart } from '@/features/answering/start/useAttemptStart'
import type { useExamPopup } from '@/features/answering/start/useExamPopup'
import type { TestRecord } from '../../calls'

export const REDO = 1

/** Leads from a record to the answering page. `onReturn` runs when the learner is back from there. */
export function useResuming(popup: Readonly<ShallowRef<ReturnType<typeof useExamPopup> | null>>, onReturn: () => void) {
  const { askForKey, keepPaper } = useAttemptStart({ onRefused: () => {} })
  let isAway = false

  async function resume(record: TestRecord) {
    isAway = true
    const { id, dataId, paperType, name } = record
    if (paperType !== REDO) return popup.value!.continuePractice({ ...record, paperName: name }, '', id, true)
    const item = { subjectPath: record.subjectPath || useSubjectStore().subjectPath, paperType, dataId }
    if (await askForKey(item, id)) await keepPaper(item, id)
  }

  function redoErrors(record: TestRecord) {
    isAway = true
    return popup.value!.redoPractice({ ...record, paperType: REDO, paperName: record.name }, '', record.id)
  }

  onShow(() => {
    if (isAway) onReturn()
    isAway = false
  })

  return { resume, redoErrors }
}
