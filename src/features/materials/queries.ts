import type { Id } from '@/core/requests/calls'

declare module '@/config/link' {
  interface PageQueries {
    '/sub/doc/main/group/group': { id?: Id; actConfId?: Id; scene?: string }
    '/sub/doc/main/info/info': { actConfId: Id; actTitle?: string; needNum?: Id }
    '/subView/doc/main/group/group': { id?: Id; actConfId?: Id; scene?: string }
    '/subView/doc/main/info/info': { actConfId: Id; actTitle?: string; needNum?: Id }
    /** The exam whose materials are listed; left out, it is the chosen one. */
    '/subView/doc/main/ownList/ownList': { classifyId?: string }
  }
}
