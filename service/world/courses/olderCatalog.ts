import { chapterTypes } from '@/config/kinds'
import type { ChapterNode, OlderChapter, RelatedVideo } from '@/features/course/calls'
import type { CourseHandout } from '@/features/play/calls'
import type { Learner } from '../people/people'
import { handoutAddress } from '../reading/handouts'
import type { World } from '../world'
import { catalogOf, leavesOf, noteOpened, replayCatalogOf, waresOf } from './catalog'
import { courseMaterials } from './courseMaterials'
import { chapterOf, chaptersOf, livePlanOf, openChapter } from './courses'
import type { Chapter } from './outline'
import { lastChapterOf, type LessonType } from './watching'

export const lengthText = (seconds: number) => new Date(seconds * 1000).toISOString().slice(11, 19)

/** What a live class has beyond a lesson: its plan, and the recorded lessons that cover it. */
function classFields(world: World, node: ChapterNode): Partial<OlderChapter> {
  const { id, zhiboStatus: currentStatus, zhiboPlatform = '', builderTitle: builderTime } = node
  const plan = livePlanOf(world, id)
  if (!plan || !currentStatus) return {}
  const relateRes = plan.lessonIds
    .flatMap((lessonId) => chapterOf(world, lessonId) ?? [])
    .map((lesson): RelatedVideo => ({
      resName: lesson.title,
      relateName: '精讲',
      relateCourseId: plan.courseId,
      relateCourseItemId: id,
      courseId: lesson.courseId,
      courseItemId: lesson.id,
      resId: lesson.resourceId,
    }))
  return {
    zhiboPlan: { id, currentStatus, zhiboPlatform, builderTime },
    afterRelateCourseItemDtos: [{ itemRelateRes: [{ relateType: 'Video', relateRes }] }],
  }
}

const olderFields = (courseId: number, node: ChapterNode, at: number): OlderChapter => ({
  id: node.id,
  parentId: node.parentId,
  courseId,
  ordNum: at + 1,
  // The pages number the rows themselves.
  title: node.chapterTitle.replace(/^第.+?[章节讲] /, ''),
  itemResType: node.chapterType === chapterTypes.video ? 'Video' : '',
  resId: node.resourceId,
  videoDuration: node.duration ? lengthText(node.duration) : '',
  videoViewRatio: `${node.progress}%`,
  isFinish: node.studyDuration ? '' : 'un',
})

/** The lessons of a course, or its live classes, under their headings, as the older service words them. */
export function olderCatalogOf(world: World, learner: Learner | null, courseId: number, type: LessonType) {
  const last = lastChapterOf(world, learner, courseId, type)
  const stateOf = ({ id, chapterType, studyDuration }: ChapterNode) =>
    id === last?.id ? 'this' : chapterType === chapterTypes.video && !studyDuration ? 'un' : ''
  const toOlder = (node: ChapterNode, at: number): OlderChapter => ({
    ...olderFields(courseId, node, at),
    isFinish: stateOf(node),
    ...classFields(world, node),
    children: node.children?.map(toOlder),
  })
  return catalogOf(world, learner, courseId, type).map(toOlder)
}

/** The recordings of a course's live classes, as the older play page takes them. Those of one class share its id. */
export const olderReplaysOf = (world: World, learner: Learner | null, courseId: number): OlderChapter[] =>
  leavesOf(replayCatalogOf(world, learner, courseId)).map((node, at) => ({
    ...olderFields(courseId, node, at),
    parentId: 0,
    itemResType: 'Video',
  }))

/** A chapter's courseware, or the material that it stands for. */
function filesOf(chapter: Chapter) {
  const materials = courseMaterials
    .filter(({ id }) => chapter.type === chapterTypes.material && id === chapter.resourceId)
    .map(({ title, fileType }) => ({ name: title, url: handoutAddress(title, fileType === 'Txt' ? 'txt' : fileType) }))
  return [...waresOf(chapter), ...materials].map(({ name, url }, at) => ({
    id: chapter.id * 10 + at,
    title: name,
    url,
  }))
}

/** Without their addresses. Several files of one chapter stand under its name. */
export const handoutsOf = (world: World, courseId: number): CourseHandout[] =>
  chaptersOf(world, courseId).flatMap((chapter) => {
    const children = filesOf(chapter).map(({ id, title }) => ({ id, title }))
    return children.length > 1 ? { id: chapter.id, title: chapter.title, children } : children
  })

/** The address of one of them, for a learner who may open its chapter. A material is then done in the plan, too. */
export function openHandout(world: World, learner: Learner, id: number) {
  const chapter = openChapter(world, learner, Math.floor(id / 10))
  const file = filesOf(chapter).find((each) => each.id === id)
  if (file && chapter.type === chapterTypes.material) noteOpened(world, learner, chapter.resourceId)
  return file?.url
}
