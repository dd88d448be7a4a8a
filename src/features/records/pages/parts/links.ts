import { chapterTypes, paperTypes } from '@/config/kinds'
import { link } from '@/config/link'
import { route } from '@/core/navigation/route'
import type { Id } from '@/core/requests/calls'
import { useSubjectStore } from '@/core/stores/subject'

export const openQuestion = (id: Id, more: { form?: string; quesId?: Id } = {}) =>
  route.toUrl(link('/subView/exam/main/search/searchDetails', { id, ...more }))

export const openChapter = (ebookId: Id, chapterId: Id) =>
  route.toUrl(link('/subView/course/main/cloudBook/cloudBook', { ebookId, chapterId }))

interface Place {
  courseId: Id
  courseItemId: Id
  /** Where the film goes on, in seconds. */
  point?: Id
}

/** A live class plays its replay, which has an id of its own. */
export function openLesson({ chapterType, dataId }: { chapterType?: string; dataId?: Id }, place: Place) {
  const videoId = chapterType === chapterTypes.live ? dataId || 0 : undefined
  route.toUrl(link('/subView/course/main/play/play', { ...place, videoId }))
}

/** The ways into the questions that a learner keeps. `pointId` 0 stands for all knowledge points. */
const keptAs = (paperType: number) => ({
  review(stId: Id, pointId: Id) {
    const query = { type: 'allAnaly', paperType, stId: stId || 0, sectionPath: pointId || 0 }
    route.toUrl(link('/subView/exam/main/test/test', query))
  },

  practise(pointId: Id, allNumber?: number) {
    const { subjectPath } = useSubjectStore()
    const query = { paperType, subjectPath, dataId: pointId, allNumber: allNumber || undefined }
    route.toUrl(link('/subView/exam/main/brushSettColl/brushSettColl', query))
  },
})

export const errorBook = keptAs(paperTypes.errorBook)
export const collection = keptAs(paperTypes.collection)
