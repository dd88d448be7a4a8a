import { chapterTypes, paperTypes } from '@/config/kinds'
import type { Id } from '@/core/requests/calls'
import { route } from '@/core/navigation/route'
import { useSubjectStore } from '@/core/stores/subject'

type Query = Record<string, Id>

function open(path: string, query: Query) {
  const pairs = Object.entries(query).map(([key, value]) => `${key}=${encodeURIComponent(value)}`)
  route.toUrlNew(`${path}?${pairs.join('&')}`)
}

export const openInBank = (page: string, query: Query) => open(`/subView/exam/main/${page}`, query)

export const openInCourses = (page: string, query: Query) => open(`/subView/course/main/${page}`, query)

export const openQuestion = (id: Id, more: Query = {}) => openInBank('search/searchDetails', { id, ...more })

export const openChapter = (ebookId: Id, chapterId: Id) => openInCourses('cloudBook/cloudBook', { ebookId, chapterId })

/** A live class plays its replay, which has an id of its own. */
export function openLesson({ chapterType, dataId }: { chapterType?: string; dataId?: Id }, place: Query) {
  openInCourses('play/play', { ...place, ...(chapterType === chapterTypes.live && { videoId: dataId || 0 }) })
}

/** The ways into the questions that a learner keeps. `pointId` 0 stands for all knowledge points. */
const keptAs = (paperType: number) => ({
  review: (stId: Id, pointId: Id) =>
    openInBank('test/test', { type: 'allAnaly', paperType, stId: stId || 0, sectionPath: pointId || 0 }),

  practise(pointId: Id, allNumber?: number) {
    const { subjectPath } = useSubjectStore()
    openInBank('brushSettColl/brushSettColl', {
      paperType,
      subjectPath,
      dataId: pointId,
      ...(allNumber && { allNumber }),
    })
  },
})

export const errorBook = keptAs(paperTypes.errorBook)
export const collection = keptAs(paperTypes.collection)
