import { link } from '@/config/link'
import { can } from '@/core/edition/edition'
import { route } from '@/core/navigation/route'
import type { HomeEntry } from '../calls'

export function chooseExam() {
  if (can('chooseFromOwnExams')) route.openAuto(link('/pages/quzo/main/chooseExam/chooseExam'))
  else route.openAuto(link('/pages/-/main/chooseExam/chooseExam'), { isNew: true })
}

/** The entries of an exam of schools lead to older pages. */
export function openEntry({ linkUrl, title, login }: HomeEntry, isSchoolExam: boolean) {
  const open = isSchoolExam ? route.toUrl : route.toUrlNew
  open(linkUrl, { title, isLogin: login === 'Y' })
}
