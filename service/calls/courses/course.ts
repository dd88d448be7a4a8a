/*
 * Answers the calls of the course pages: the chapters in their tabs, where to go on, replays,
 * materials and teachers. A handler first resolves the course, class or chapter it was asked for,
 * and the helpers build the answer from the catalogue and the learner's watching. Rights are asked
 * along the way, so courseware and the place to resume depend on whether the learner may study the
 * course. Replay and resume calls both go through `openPlan` before they read anything of the
 * class.
 */
import { api } from '@/config/api'
import { chapterTypes, groupTypes, studyTypes } from '@/config/kinds'
import type { ChapterGroup, LastStudy, ReplayInfo } from '@/features/course/calls'
import { answer, handlers, refuse, type Context, type Handler } from '../../protocol/answers'
import { list, num } from '../../protocol/params'
import {
  catalogOf,
  coursewareOf,
  leavesOf,
  nodeOf,
  noteOpened,
  replayCatalogOf,
  waresOf,
} from '../../world/courses/catalog'
import { contentOf, courseMaterials } from '../../world/courses/courseMaterials'
import {
  askedCourse,
  chapterOf,
  chapters,
  hasReplay,
  openChapter,
  openPlan,
  rowStatusOf,
} from '../../world/courses/courses'
import { olderCatalogOf } from '../../world/courses/olderCatalog'
import type { LivePlan } from '../../world/courses/outline'
import { mayStudy, rightToCourse } from '../../world/courses/rights'
import { courseTeachers, examOfSubject, teacherOf } from '../../world/courses/teachers'
import { lastChapterOf, latelyWatched, lessonTypeOf } from '../../world/courses/watching'

/**
 * The part of a call that the helpers need, so a handler can pass its whole context on.
 */
type Asking = Pick<Context, 'world' | 'learner'>

/** The tabs of a course, in their order. */
const tabs = [
  [chapterTypes.video, '视频'],
  [chapterTypes.live, '直播'],
  [chapterTypes.paper, '练习'],
  [chapterTypes.material, '资料'],
  [chapterTypes.test, '考试'],
] as const

/**
 * Builds one tab. With 12 video lessons of which 5 are finished, the totals read `12`, `12节` and
 * `5节`.
 */
function groupOf(call: Asking, courseId: number, [type, name]: (typeof tabs)[number]): ChapterGroup {
  const { world, learner } = call
  const { video, live, paper, test } = chapterTypes
  const tree = catalogOf(world, learner, courseId, type)
  const leaves = leavesOf(tree)
  // Only lessons and classes have a place to resume; papers, materials and tests get none.
  const last = type === video || type === live ? lastChapterOf(world, learner, courseId, type) : undefined
  // The last chapter is offered only if it is a trial or the course may be studied, so somebody
  // whose right has ended isn't sent to a locked one.
  const next = last?.isTrial || mayStudy(world, learner, courseId) ? last : undefined
  const unit = type === video ? '节' : '场'
  // The page shows classes and tests on one level, papers on two.
  const papers = () => tree.map((node) => ({ ...node, children: leavesOf(node.children ?? []) }))
  // The totals count leaves whatever shape the list takes, so folders never add to them.
  return {
    name,
    chapterType: type,
    list: type === live || type === test ? leaves : type === paper ? papers() : tree,
    totalStr: String(leaves.length),
    totalStr2: leaves.length + unit,
    finishStr2: leaves.filter(({ isFinish }) => isFinish === 'Y').length + unit,
    lastResponse: next && nodeOf(world, learner, next),
  }
}

/** Courseware carries the addresses of its files, so it is listed only for who may study the course. */
const ownCourseware = ({ world, learner }: Asking, courseId: number) =>
  mayStudy(world, learner, courseId) ? coursewareOf(world, courseId) : []

function groupsOf(call: Asking, courseId: number): ChapterGroup[] {
  // Kinds without chapters get no tab, which also decides below whether the tab for everything is
  // worth showing.
  const kinds = tabs.map((tab) => groupOf(call, courseId, tab)).filter(({ list }) => list?.length)
  const coursewareList = ownCourseware(call, courseId)
  // Counts files across the courseware groups; a group without a file list counts as none.
  const size = coursewareList.flatMap(({ itemResponseList = [] }) => itemResponseList).length
  const whole: ChapterGroup = {
    name: '全部',
    chapterType: groupTypes.all,
    list: catalogOf(call.world, call.learner, courseId),
  }
  const courseware: ChapterGroup = { name: '课件', chapterType: groupTypes.courseware, coursewareList, size }
  // The whole list appears only beside two or more kinds, as it would repeat a single one.
  // Courseware doesn't count as a kind: one kind with courseware gives just those two tabs.
  return [...(kinds.length > 1 ? [whole] : []), ...kinds, ...(size ? [courseware] : [])]
}

function replayOf({ world, learner }: Asking, plan: LivePlan): ReplayInfo {
  // Lesson ids without a chapter are skipped. Each lesson carries its own `courseId`, which isn't
  // taken to be that of the class.
  const lessons = plan.lessonIds
    .flatMap((id) => chapterOf(world, id) ?? [])
    .map((lesson) => ({ ...nodeOf(world, learner, lesson), courseId: lesson.courseId, chapterId: lesson.id }))
  return {
    videoIds: plan.videoIds.join(),
    playbackId: plan.playbackIds.join(),
    luboList: lessons.length ? lessons : undefined,
  }
}

/** Where a class goes on: at what was watched of it last, else at the first thing that it left behind. */
function lastStudyOf({ world, learner }: Asking, plan: LivePlan): LastStudy {
  const { id, courseId, videoIds, lessonIds, playbackIds, platform: zhiboPlatform } = plan
  const base = { courseId, chapterId: id, resId: 0, zhiboStatus: rowStatusOf(world, plan), zhiboPlatform } as const
  // Looks for the class itself or any of its lessons and takes the first match, so it relies on
  // the latest coming first.
  const last = latelyWatched(world, learner).find(({ chapter }) => [id, ...lessonIds].includes(chapter.id))
  // Falls back to the first lesson when none was watched, so `lesson` being set doesn't mean that
  // it was.
  const lesson = last?.chapter.type === chapterTypes.video ? last.chapter : chapterOf(world, lessonIds[0])
  // Comes before the other cases: until the class is completed the learner is sent to the live
  // room, whatever was watched.
  if (base.zhiboStatus !== 'Completed') return { ...base, type: studyTypes.liveClass }
  // Has to stand before the lesson case. Because of the fallback above, a class with lessons would
  // otherwise never resume its replay.
  if (last?.video?.isReplay) return { ...base, type: studyTypes.replay, resId: last.video.id }
  if (lesson) return { ...base, type: studyTypes.lesson, courseId: lesson.courseId, chapterId: lesson.id }
  if (playbackIds[0]) return { ...base, type: studyTypes.playback, resId: playbackIds[0] }
  return { ...base, type: studyTypes.liveClass, luboResponse: { videoIds: videoIds.join() } }
}

/** A material is open to whom a chapter that holds it is. */
function checkMaterial({ world, learner }: Asking, id: number) {
  // The same material can hang in several courses, so all its chapters are gathered.
  const holders = chapters(world).filter(({ type, resourceId }) => type === chapterTypes.material && resourceId === id)
  // A chapter in a course the learner may study wins. Otherwise the first one goes to
  // `openChapter`, whose result is dropped, so a refusal has to reach the caller as a throw.
  const chapter = holders.find(({ courseId }) => mayStudy(world, learner, courseId)) ?? holders[0]
  openChapter(world, learner, chapter?.id)
}

const expiries: Handler<typeof api.NewCourse.LOAD_EXPIRE_TIME_BY_COURSE> = ({ world, me, params }) =>
  list(params.courseIds).flatMap((id) => {
    // Courses without a right are left out, not sent as empty: asked for 3 and 5 with a right to 5
    // alone, the answer has one entry.
    const right = rightToCourse(world, me, num(id))
    return right ? { courseId: num(id), expireTime: right.until } : []
  })

export default handlers({
  [api.NewCourse.COURSE_DETAIL]: ({ world, learner, params }) => {
    const course = askedCourse(world, params.id)
    const { id, name, courseType, outFrom } = course
    return {
      id,
      name,
      courseType,
      outFrom,
      teacherDTOList: courseTeachers(course),
      lastChapterId: lastChapterOf(world, learner, id)?.id ?? 0,
    }
  },

  [api.NewCourse.COURSE_CHAPTER_LIST_BYTYPE]: (call) =>
    groupsOf(call, askedCourse(call.world, call.params.courseId).id),

  [api.NewCourse.COURSE_SHIPIN_LIST]: ({ world, learner, params }) => {
    const { id, outFrom } = askedCourse(world, params.courseId)
    return answer({ model: catalogOf(world, learner, id, chapterTypes.video), extraData: { outFrom } })
  },

  [api.NewCourse.COURSE_SHIPIN_LIST_TX]: ({ world, learner, params }) =>
    answer({
      model: replayCatalogOf(world, learner, askedCourse(world, params.courseId).id),
      extraData: { outFrom: '' },
    }),

  [api.Course.ZHIBO_CATALOG]: ({ world, learner, params }) => {
    const course = askedCourse(world, params.courseId)
    const { id, name, courseType } = course
    const type = lessonTypeOf(course)
    // The same lesson type picks both the last chapter and the catalogue, so the marked item
    // belongs to the list sent with it.
    const last = lastChapterOf(world, learner, id, type)
    const courseItemList = olderCatalogOf(world, learner, id, type)
    return { name, courseType, courseItemList, userViewLog: last && { courseItemId: last.id } }
  },

  [api.NewCourse.LOAD_EXPIRE_TIME_BY_COURSE]: expiries,
  [api.Course.LOAD_EXPIRE_TIME_BY_COURSE]: expiries,

  [api.NewCourse.ZHIBOPLAN_LOADPLAYERINFO]: (call) => {
    const plan = openPlan(call.world, call.learner, call.params.chapterId)
    // Null stands for a class that has no replay, so the page can tell it from a refusal.
    return hasReplay(call.world, plan) ? replayOf(call, plan) : null
  },

  [api.NewCourse.ZHIBOPLAN_LOADLASTINFO]: (call) =>
    lastStudyOf(call, openPlan(call.world, call.learner, call.params.chapterId)),

  [api.NewCourse.CHAPTER_WARE]: ({ world, me, params }) => waresOf(openChapter(world, me, params.chapterId)),

  [api.UserV2.RESOURCE_MATERIAL_LIST]: (call) => {
    const { id } = askedCourse(call.world, call.params.courseId)
    // Any tab code other than `courseware` gets the material chapters.
    return call.params.tabCode === 'courseware'
      ? ownCourseware(call, id)
      : catalogOf(call.world, call.me, id, chapterTypes.material)
  },

  [api.NewUser.MATERIAL_DET]: (call) => {
    const { world, me, params } = call
    const material = courseMaterials.find(({ id }) => id === num(params.id))
    if (!material) return refuse('NOT_FOUND', '资料不存在或已下架')
    // The check comes before the opening is noted and the content read, so a material that stays
    // closed leaves no trace and sends nothing.
    checkMaterial(call, material.id)
    noteOpened(world, me, material.id)
    const { title, fileType } = material
    return { name: title, title, fileType, content: contentOf(material) }
  },

  [api.NewFind.TEACHER_DETAIL]: ({ params }) => {
    const teacher = teacherOf(params.teacherId)
    if (!teacher) return refuse('NOT_FOUND', '讲师不存在')
    return {
      teacherName: teacher.name,
      teacherImg: teacher.headImg,
      jobDescp: teacher.job,
      classifyList: teacher.subjects.map((classifyName) => ({
        classifyName,
        classifyId: examOfSubject(teacher, classifyName).path,
      })),
      descp: teacher.introduction,
      feature: teacher.feature,
    }
  },
})
