import type { Id } from '@/core/requests/calls'
import { userCache } from '@/core/storage/userCache'
import { findAttempt } from '@/features/answering/start/useAttemptStart'
import type { PaperEntry } from '../calls'
import type { Starter } from '../sectionPractice'

/** Offers an entry's unfinished attempt if there is one, and starts it otherwise. */
export async function takeUp(starter: Starter, entry: PaperEntry & { id: Id; paperType: Id }, subjectPath: string) {
  if (!userCache.isLoginSync(true)) return
  const { id: dataId, paperType } = entry
  const attempt = await findAttempt({ subjectPath, paperType, dataId })
  if (attempt) await starter.continuePractice(entry, paperType, attempt)
  else if (attempt === '') await starter.redoPractice(entry, paperType)
}
