import type { ShallowRef } from 'vue'
import { paperTypes } from '@/config/kinds'
import { useSubjectStore } from '@/core/stores/subject'
import { useAttemptStart } from '@/features/answering/start/useAttemptStart'
import type { useExamPopup } from '@/features/answering/start/useExamPopup'
import type { TestRecord } from '../../calls'

/** Leads from a record to the answering page. */
export function useResuming(popup: Readonly<ShallowRef<ReturnType<typeof useExamPopup> | null>>) {
  const { askForKey, keepPaper } = useAttemptStart({ onRefused: () => {} })

  async function resume(record: TestRecord) {
    const { id, dataId, paperType, name } = record
    const entry = { ...record, paperName: name }
    if (paperType !== paperTypes.attemptErrors) return popup.value!.continuePractice(entry, '', id, true)
    const item = { subjectPath: record.subjectPath || useSubjectStore().subjectPath, paperType, dataId }
    if (typeof (await askForKey(item, id)) === 'string') await keepPaper(item, id)
  }

  function redoErrors(record: TestRecord) {
    const entry = { ...record, paperType: paperTypes.attemptErrors, paperName: record.name }
    return popup.value!.redoPractice(entry, '', record.id)
  }

  return { resume, redoErrors }
}
