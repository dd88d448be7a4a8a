import type { Id } from '@/core/requests/calls'

declare module '@/config/link' {
  interface PageQueries {
    '/sub/course/kev/hideClass/hideClass': { classifyId?: string }
    '/subView/course/main/allTasks/allTasks': { classId: Id; name?: string; statusType?: string }
  }
}
