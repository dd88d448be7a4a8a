import { link } from '@/config/link'
import { route } from '@/core/navigation/route'
import type { Id } from '@/core/requests/calls'
import { useSubjectStore } from '@/core/stores/subject'
import type { CourseNote } from './calls'

/** What the editor of a lesson's note is opened with. */
export interface NoteEditParams {
  subjectPath: string
  /** "Video" with the id of the video for a new note, "Course" with the note's own id for one that exists. */
  dataType: 'Video' | 'Course'
  dataId: Id
  srcDataId: Id
  srcDataItemId: Id
  content: string
  imgUrl: string
  lastViewPoint: number
  totalDuration?: number
  isUpdate?: boolean
  isFull?: boolean
}

export function openPhotoEditor(note: NoteEditParams) {
  route.openAuto(link('/subView/course/main/photoEditor/photoEditor', { params: JSON.stringify(note) }))
}

export function editCourseNote({ noteId, srcDataId, content, imgUrl, lastViewPoint, totalDuration }: CourseNote) {
  const { subjectPath } = useSubjectStore()
  const about = { subjectPath, dataType: 'Course', dataId: noteId, srcDataId, srcDataItemId: 0 } as const
  openPhotoEditor({ ...about, content, imgUrl, lastViewPoint, totalDuration, isUpdate: true })
}
