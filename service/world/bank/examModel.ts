/*
 * Turns knowledge sections, free questions and course chapters into the nodes that the reports
 * feature shows for an exam. One part only renames and counts what a finished practice tree holds;
 * the others start from an area and gather reading material and lessons for it. Questions become
 * digests point by point, and lessons are found by the films that belong to the area. Branches
 * without a matching lesson are left out, while a point without a digest stays with an empty list.
 */
import { chapterTypes } from '@/config/kinds'
import type { SectionTreeNode } from '@/features/practice/calls'
import type { ExamModelSection, SectionCourseNode, SectionMaterialNode } from '@/features/reports/calls'
import { chaptersOf, courseOf, videosOf } from '../courses/courses'
import { recordedCourseOf } from '../courses/examCourses'
import { filmsOn } from '../courses/lessonFilms'
import { chapterProgress } from '../courses/watching'
import { answerOf, choicesOf, textBefore } from '../courses/ways'
import { mainExam, type ExamRecord } from '../exams/examRecords'
import { familyTexts } from '../exams/families'
import type { Learner } from '../people/people'
import { handoutAddress } from '../reading/handouts'
import { text } from '../reading/typeset'
import type { World } from '../world'
import type { Section, Shiti } from './attempts/shiti'
import { shitisIn } from './papers/bank'

/**
 * Counts descendants at any depth but not the node itself: an area with two points, one of which
 * has three children, gives 5, and a leaf gives 0.
 */
const pointsIn = ({ children }: SectionTreeNode): number =>
  children.reduce((count, child) => count + 1 + pointsIn(child), 0)

/**
 * The total is what the learner can open, kgStCnt, and not all that the section holds.
 */
export const toModelSection = (node: SectionTreeNode): ExamModelSection => ({
  id: node.id,
  name: node.name,
  sectionNum: pointsIn(node),
  workedCnt: node.stNum,
  stTotal: node.kgStCnt,
  rightRate: node.rightRate,
  children: node.children.map(toModelSection),
})

/** With its task, since an explanation alone would speak of what isn't there. */
const solved = (shiti: Shiti, at: number, shitis: Shiti[]) => {
  // An answer that brings its own paragraph can't share a line with the label, so the label
  // becomes a block of its own. Other answers follow the label directly.
  const [label, answer] = ['<b>答案：</b>', answerOf(shiti)]
  const blocks = [
    textBefore(shiti, shitis[at - 1]),
    shiti.tigan,
    choicesOf(shiti).join('<br>'),
    ...(answer.startsWith('<p>') ? [label, answer] : [label + answer]),
    shiti.analysis,
  ]
  // Empty blocks are dropped, such as the choices of a question that has none.
  return text(...blocks.filter(Boolean))
}

/** What the free questions of a point teach, to be read in one go. */
const digestOf = (point: Section) => ({
  title: `${point.name} 考点精要`,
  fileType: 'Txt',
  content: shitisIn(point)
    .filter(({ isFree }) => isFree)
    .map(solved)
    .join('<hr>'),
})

/** What is free everywhere, and belongs to no area. */
function generalFor({ family }: ExamRecord) {
  // The title is both what is shown and what the address is made from, so changing it changes the
  // address.
  const title = familyTexts[family]?.handout.title ?? '计算题公式一页纸'
  return [{ title, content: handoutAddress(title, 'pdf'), fileType: '' }]
}

/**
 * A point with children gets one digest for each child, a point without them one for itself. The
 * general material always comes last.
 */
export const materialsOf = (exam: ExamRecord, area: Section): SectionMaterialNode[] => [
  ...area.children.map((point) => ({
    name: point.name,
    materialList: (point.children.length ? point.children : [point]).map(digestOf).filter(({ content }) => content),
  })),
  { name: '其他资料', materialList: generalFor(exam) },
]

const MAIN_COURSE = 7002

/** The lessons of the exam's course that teach an area, under their headings. */
export function lessonsOf(world: World, learner: Learner | null, exam: ExamRecord, area: Section): SectionCourseNode[] {
  // Films are the link between an area and its lessons: a video chapter is kept if at least one of
  // its films is in this list.
  const filmNames = filmsOn(area)
  const courseId = exam === mainExam ? MAIN_COURSE : recordedCourseOf(exam)
  const chapters = chaptersOf(world, courseId)

  // Walks down the chapters by parentId, beginning with 0 for the top level. Headings become child
  // nodes and matching videos the list of their node.
  function nodeOf(name: string, id: number): SectionCourseNode[] {
    const below = chapters.filter(({ parentId }) => parentId === id)
    const children = below
      .filter(({ type }) => type === chapterTypes.heading)
      .flatMap((heading) => nodeOf(heading.title, heading.id))
    const videoList = below
      .filter(
        (chapter) =>
          chapter.type === chapterTypes.video &&
          videosOf(world, chapter.id).some(({ film }) => filmNames.includes(film)),
      )
      .map((chapter) => {
        const { studied, length } = chapterProgress(world, learner, chapter)
        const place = { courseId: chapter.courseId, courseChapterId: chapter.id }
        return { ...place, title: chapter.title, realDuration: studied, duration: length }
      })
    // Checked after the children are built, so a heading whose whole branch has no matching video
    // vanishes, and its parent may vanish in turn.
    return children.length || videoList.length ? [{ name, children, videoList }] : []
  }

  const course = courseOf(world, courseId)
  return course ? nodeOf(course.name, 0) : []
}
