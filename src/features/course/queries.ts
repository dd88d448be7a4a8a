import type { Id } from '@/core/requests/calls'

declare module '@/config/link' {
  interface PageQueries {
    '/sub/course/main/info/info': { courseId: Id }
    '/subView/course/main/detail/detail': { courseId: Id; skuId?: Id }
    '/subView/course/main/materialDet/materialDet': { courseId: Id }
    '/subView/course/main/materialList/materialList': { courseId: Id }
    '/subView/course/main/lecturer/lecturer': { teacherId: Id }
  }
}
