import type { Id } from '@/core/requests/calls'

declare module '@/config/link' {
  interface PageQueries {
    '/sub/my/main/read/read': { id: Id; courseId: Id }
    '/sub/my/main/readInfo/readInfo': { courseId: Id }
    '/subView/course/main/cloudRead/cloudDetail': { id: Id }
    '/subView/course/main/cloudBook/cloudBook': { ebookId: Id; chapterId: Id }
  }
}
