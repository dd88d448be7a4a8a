import type { Id } from '@/core/requests/calls'

declare module '@/config/link' {
  interface PageQueries {
    '/sub/course/main/coachAgree/coachAgree': { id?: Id; ids?: string }
    '/sub/my/main/collectArt/collectArt': { id: Id }
    '/sub/my/main/feedback/feedback': { headName?: string }
    '/subView/my/main/messageCenter/messageCenterDetails': { content: string }
    '/subView/my/main/collectArt/collectArt': { id: Id }
    '/subView/my/main/feedback/feedback': { headName?: string }
    '/subView/my/main/tutoringAgreement/tutoringAgreement': { id?: Id; ids?: string }
  }
}
