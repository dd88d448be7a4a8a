/*
 * Adds the queries of these pages to the PageQueries interface by declaration merging; it is types
 * only, so nothing runs. An optional key may be left out of the address, as the id is for a story
 * not yet stored.
 */
import type { Id, YesNo } from '@/core/requests/calls'
import type { TaskKey } from './pages/activities/activity'

declare module '@/config/link' {
  interface PageQueries {
    '/subView/activity/main/detail/detail': { id: Id }
    '/subView/activity/main/info/info': { actId: Id }
    '/subView/activity/main/submitRegister/submitRegister': TaskKey
    '/subView/activity/main/submitDetail/submitDetail': TaskKey
    '/subView/activity/main/rules/rules': { actId: Id }
    '/sub/find/tessaro/lecturer/lecturer': { teacherId?: Id }
    '/sub/find/quzo/stuStory/stuStory': { id: Id; me?: YesNo }
    '/subView/course/main/stuStory/stuStory': { id: Id; me?: YesNo }
    '/subView/my/main/story/story': { id?: Id }
  }
}
