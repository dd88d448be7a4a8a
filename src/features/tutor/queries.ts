import type { Id } from '@/core/requests/calls'

declare module '@/config/link' {
  interface PageQueries {
    '/subView/ai/main/aiChat/aiChat': { stdId: Id }
    '/subView/ai/main/teacher/teacher': { shitiId: Id; convId?: string }
  }
}
