import { route } from '@/core/navigation/route'
import type { HomeEntry } from '../calls'

/** The entries of an exam of schools lead to older pages. */
export function openEntry({ linkUrl, title, login }: HomeEntry, isSchoolExam: boolean) {
  const open = isSchoolExam ? route.toUrl : route.toUrlNew
  open(linkUrl, { title, isLogin: login === 'Y' })
}
