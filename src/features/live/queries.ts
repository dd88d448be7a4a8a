import type { Id } from '@/core/requests/calls'

declare module '@/config/link' {
  interface PageQueries {
    '/sub/course/kev/openClass/openClass': { subsIdx?: Id }
    '/subView/course/main/liveMore/liveMore': { liveIdx?: Id }
    '/subView/course/main/liveMoreNew/liveMoreNew': { liveIdx?: Id }
  }
}
