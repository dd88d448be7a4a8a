/*
 * Answers course calls for chapter catalogues, papers, handouts, a replay's chat and the grades
 * learners give to chapters. A handler first resolves the course, chapter or video that the
 * parameters name, then reshapes what the world's records hold into the fields its endpoint
 * replies with. The newer and older grade endpoints share one pair of handlers, so a grade given
 * through either is found by both. Adding a grade is the one call here that adds a record itself.
 */
import { api } from '@/config/api'
import { chapterTypes } from '@/config/kinds'
import type { ChapterNode } from '@/features/course/calls'
import type { CoursePaperNode } from '@/features/play/calls'
import { answer, done, handlers, refuse, type Handler } from '../../protocol/answers'
import { num } from '../../protocol/params'
import { wordOf } from '../../world/bank/older/types'
import { catalogOf, leavesOf } from '../../world/courses/catalog'
import { askedCourse, livePlanOf, openChapter } from '../../world/courses/courses'
import { gradeOf, grades } from '../../world/courses/grades'
import { handoutsOf, olderCatalogOf, olderReplaysOf } from '../../world/courses/olderCatalog'
import { openVideo } from '../../world/courses/playing'
import { chatOf } from '../../world/courses/replayChat'
import { productOf } from '../../world/shop/products'

/**
 * Gives null when this learner hasn't graded the chapter yet.
 */
const loadGrade: Handler<typeof api.NewCourse.GRADE_LOADGRADE> = ({ world, me, params }) => {
  const grade = gradeOf(world, me, num(params.courseItemId))
  return grade ? { score: grade.score, remark: grade.remark } : null
}

/**
 * A grade is given once and then stands. Sending 5 with the same remark twice adds one row and
 * reports success both times, so a client may retry; sending 4 afterwards is refused as GRADED.
 */
const addGrade: Handler<typeof api.NewCourse.GRADE_ADD> = ({ world, me, params }) => {
  const { id: chapterId } = openChapter(world, me, params.courseItemId)
  const score = num(params.score)
  // Both 1 and 5 are accepted. Trimming serves the blank check alone: the remark is stored and
  // compared as sent, so an extra space makes it a different remark.
  if (score < 1 || score > 5 || !params.remark?.trim()) return refuse('BAD_GRADE', '请打分并填写评价内容')
  const given = gradeOf(world, me, chapterId)
  const isRepeated = given?.score === score && given.remark === params.remark
  if (given && !isRepeated) return refuse('GRADED', '本节已评价')
  if (!given) grades(world).add({ learnerId: me.id, chapterId, score, remark: params.remark })
  return done('评价成功')
}

/**
 * Works down the tree, giving parents and leaves alike a shitiNum read from their builderTitle.
 * The spread makes new nodes, so the catalogue's own aren't written to.
 */
const withCounts = (node: ChapterNode): CoursePaperNode => ({
  ...node,
  shitiNum: num(node.builderTitle),
  children: node.children?.map(withCounts),
})

export default handlers({
  [api.NewCourse.ZHIBO_PLAN_CHAT_LIST]: ({ world, me, params }) => {
    const { chapter, video } = openVideo(world, me, params.chapterId, params.videoId)
    const plan = livePlanOf(world, chapter.id)
    // Without a plan for the chapter, or without a video, the chat is an empty list and no
    // refusal.
    return plan && video ? chatOf(world, plan, video) : []
  },

  [api.NewExam.COURSE_PAPERLIST]: ({ world, learner, params }) =>
    catalogOf(world, learner, askedCourse(world, params.courseId).id, chapterTypes.paper).map(withCounts),

  [api.Course.SHIPIN_CATALOG]: ({ world, learner, params }) => {
    // A courseId that reads as 0 falls back to the first course of the product in skuId.
    const { id, name, courseType } = askedCourse(
      world,
      num(params.courseId) || productOf(world, params.skuId)?.courseIds[0],
    )
    const plan = livePlanOf(world, num(params.planId) || params.relateCourseItemId)
    // Stays undefined when there is no plan. Labels count from 1, so two playbacks become 直播回放1
    // and 直播回放2.
    const playbackData = plan?.playbackIds.map((resId, at) => ({
      resName: `直播回放${at + 1}`,
      resId,
      courseId: plan.courseId,
      courseItemId: plan.id,
    }))
    // Either sign is enough: the course itself is live, or the item asked for belongs to a live
    // plan.
    const isReplay = courseType === 'Live' || livePlanOf(world, params.courseItemId)
    const courseItemList = isReplay
      ? olderReplaysOf(world, learner, id)
      : olderCatalogOf(world, learner, id, chapterTypes.video)
    return answer({ model: { name, courseItemList }, extraDataMap: { playbackData } })
  },

  [api.Course.COURSE_STUDYZILIAO]: ({ world, params }) => handoutsOf(world, askedCourse(world, params.courseId).id),

  [api.Course.COURSE_PAPERLIST]: ({ world, learner, params }) => {
    const { id, classifyId } = askedCourse(world, params.courseId)
    // Papers are listed flat, without their chapters. The assertion on paperType relies on each
    // leaf of a paper catalogue having one.
    return leavesOf(catalogOf(world, learner, id, chapterTypes.paper)).map((paper) => ({
      id: paper.resourceId,
      name: paper.chapterTitle,
      type: wordOf(paper.paperType!),
      testLogId: paper.paperLogId || ('' as const),
      workState: paper.workState,
      classifyChain: classifyId,
    }))
  },

  [api.NewCourse.GRADE_LOADGRADE]: loadGrade,
  [api.NewCourse.GRADE_ADD]: addGrade,
  [api.Course.COURSEGRADE]: loadGrade,
  [api.Course.COURSEGRADE_ADD]: addGrade,
})
