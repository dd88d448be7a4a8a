import { link } from '@/config/link'
import { route } from '@/core/navigation/route'
import type { Id } from '@/core/requests/calls'

export const openBook = (id: Id) => route.toUrl(link('/subView/course/main/cloudRead/cloudDetail', { id }))

export const openChapter = ({ ebookId, id }: { ebookId: Id; id: Id }) =>
  route.toUrl(link('/subView/course/main/cloudBook/cloudBook', { ebookId, chapterId: id }))

export const openHandout = (id: Id) => route.toUrl(link('/sub/my/main/readInfo/readInfo', { courseId: id }))

export const openSection = (courseId: Id, id: Id) => route.toUrl(link('/sub/my/main/read/read', { id, courseId }))

export const openPaper = (paperId: Id) => route.toUrl(link('/sub/course/main/practice/practice', { paperId }))
