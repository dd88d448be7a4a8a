import { route } from '@/core/navigation/route'
import type { Id } from '@/core/requests/calls'

export const openBook = (id: Id) => route.toUrlNew(`/sub/course/main/cloudRead/cloudDetail?id=${id}`)

export const openChapter = ({ ebookId, id }: { ebookId: Id; id: Id }) =>
  route.toUrlNew(`/sub/course/main/cloudBook/cloudBook?ebookId=${ebookId}&chapterId=${id}`)

export const openHandout = (id: Id) => route.toUrl(`/sub/my/main/readInfo/readInfo?courseId=${id}`)

export const openSection = (courseId: Id, id: Id) => route.toUrl(`/sub/my/main/read/read?id=${id}&courseId=${courseId}`)

export const openPaper = (paperId: Id) => route.toUrl(`/sub/course/main/practice/practice?paperId=${paperId}`)
