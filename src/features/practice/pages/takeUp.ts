import { api } from '@/config/api'
import { expectSuccess } from '@/core/loading/withLoading'
import type { Id } from '@/core/requests/calls'
import { request } from '@/core/requests/request'
import { userCache } from '@/core/storage/userCache'
import type { PaperEntry } from '../calls'
import type { Starter } from '../sectionPractice'

/** Offers an entry's unfinished attempt if there is one, and starts it otherwise. */
export async function takeUp(starter: Starter, entry: PaperEntry & { id: Id; paperType: Id }, subjectPath: string) {
  if (!userCache.isLoginSync(true)) return
  const { id, paperType } = entry
  const source = { subjectPath, src: paperType, srcId: id }
  const found = await expectSuccess('玩命加载中...', request.post(api.NewExam.QUERYTEST, source))
  if (!found) return
  const attempt = found.model?.paperLogId
  if (attempt) await starter.continuePractice(entry, paperType, attempt)
  else await starter.redoPractice(entry, paperType)
}
