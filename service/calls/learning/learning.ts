/*
 * Serves a learner's courses and study files: lists with pinned courses on top, the lessons
 * watched last, trees of handouts and the addresses to open them. The course lists start from
 * listedCourses, and validCourses narrows that to what may still be studied. Pins and hidden
 * courses are records per learner; the handlers that pin, unpin or unhide change them, and the
 * next list reads them again. File ids come from places in everyHandout: fileNode gives them out
 * and fileAddress turns them back into a file.
 */
import { api, apiExtra } from '@/config/api'
import { chapterTypes } from '@/config/kinds'
import type { MyCourse, OlderCourse, StudyNode } from '@/features/learning/calls'
import { answer, handlers, refuse, type Context, type Handler } from '../../protocol/answers'
import { num } from '../../protocol/params'
import { askedCourse, chaptersOf, ownCourses } from '../../world/courses/courses'
import { handoutsOf, openHandout } from '../../world/courses/olderCatalog'
import type { Course } from '../../world/courses/outline'
import { mayStudy, ownProducts, rightToCourse } from '../../world/courses/rights'
import { courseTeachers } from '../../world/courses/teachers'
import { courseProgress, lastChapterOf, lastLessons, latelyWatched, lessonTypeOf } from '../../world/courses/watching'
import { examsOf } from '../../world/exams/exams'
import { daysToExam } from '../../world/exams/examTerms'
import { suits } from '../../world/exams/families'
import { receivedTitles } from '../../world/materials/goldMaterials'
import { cast } from '../../world/people/people'
import { ebooks } from '../../world/reading/ebooks'
import { everyHandout } from '../../world/reading/everyHandout'
import { handoutAddress } from '../../world/reading/handouts'
import { presentsOf } from '../../world/shop/presents'
import { isFor } from '../../world/shop/sku'
import { records } from '../../world/world'

type Asking = Pick<Context, 'world' | 'me'>

/**
 * The id of a record doubles as the rank of the pin, see pinOf. An id of 0 would therefore read as
 * not pinned.
 */
const pins = records<{ id: number; learnerId: number; courseId: number }>('pinnedCourses')

/** Put out of sight on the maker's web site. The older lists leave them out. */
const hidden = records('hiddenCourses', () => [{ id: 1, learnerId: cast.enrolled.id, courseId: 7005 }])

const isHidden = ({ world, me }: Asking, { id }: Course) => hidden(world, me).some(({ courseId }) => courseId === id)

/** The later a course was pinned, the higher; 0 if it isn't. */
const pinOf = ({ world, me }: Asking, id: number) => pins(world, me).find(({ courseId }) => courseId === id)?.id ?? 0

/**
 * Removes from the records of all learners, so the learner has to be compared as well as the
 * course. Unpinning a course that isn't pinned removes nothing.
 */
const unpin: Handler<typeof api.NewUser.CANCEL_TOP> = ({ world, me, params }) =>
  pins(world).remove(({ learnerId, courseId }) => learnerId === me.id && courseId === num(params.courseId))

const pin: Handler<typeof api.NewUser.SET_TOP> = (call) => {
  const { world, me, params } = call
  const { id } = askedCourse(world, params.courseId)
  // Having a right to the course is enough for a pin; mayStudy isn't asked.
  if (!rightToCourse(world, me, id)) return refuse('NO_RIGHT', '您还没有购买该课程')
  // A second pin adds no record, so the course keeps its rank. To bring it to the top again it has
  // to be unpinned first.
  if (!pinOf(call, id)) pins(world).add({ learnerId: me.id, courseId: id })
}

/** The pinned ones first, then by when they were last watched. Open classes are listed as bookings instead. */
function listedCourses(call: Asking, subjectPath?: string) {
  const { world, me } = call
  // Turned round so that a later place means watched more recently. The map has made a new array,
  // so reversing in place leaves the world's own list alone.
  const watched = latelyWatched(world, me)
    .map(({ chapter }) => chapter.courseId)
    .reverse()
  // With the courses 7, 7, 8 from latelyWatched the reversed list is 8, 7, 7: course 7 gets 2 and
  // course 8 gets 0. One never watched gets -1, and one that may no longer be studied gets -2,
  // which puts it below those.
  const recency = (id: number) => (mayStudy(world, me, id) ? watched.lastIndexOf(id) : -2)
  // Pins decide first; only where they are equal, as with two unpinned courses at 0, does recency
  // count. The filter relies on ownCourses giving just courses with a right: without one, reading
  // its source would throw.
  return ownCourses(world, me, subjectPath)
    .filter(({ id }) => rightToCourse(world, me, id)!.source !== 'booking')
    .sort((one, other) => pinOf(call, other.id) - pinOf(call, one.id) || recency(other.id) - recency(one.id))
}

/**
 * Keeps the order of listedCourses, so pinned courses stay in front here too.
 */
const validCourses = (call: Asking, subjectPath?: string) =>
  listedCourses(call, subjectPath).filter(({ id }) => mayStudy(call.world, call.me, id))

/** Each lesson is a class hour, as the product's page counts them. */
function cardOf(call: Asking, course: Course): MyCourse {
  const { world, me } = call
  const { id, name, courseType } = course
  const { count, finished, percent } = courseProgress(world, me, id, lessonTypeOf(course))
  // Missing when there is no last chapter; the card then has neither lastChapterId nor
  // lastChapterName.
  const last = lastChapterOf(world, me, id, lessonTypeOf(course))
  return {
    courseId: id,
    name,
    courseType,
    isTop: pinOf(call, id) ? 'Y' : 'N',
    expireTime: rightToCourse(world, me, id)!.until.slice(0, 10),
    teacherDTOList: courseTeachers(course),
    lastChapterId: last?.id,
    lastChapterName: last?.title,
    classHours: count,
    finishCount: finished,
    finishClassHours: finished,
    classHoursProgress: percent,
  }
}

/**
 * Makes the handler for one course type. Unlike the newer list, it drops hidden courses, which the
 * learner can find in the list of hidden ones and bring back.
 */
const olderCourses =
  (courseType: Course['courseType']): Handler<typeof api.Course.SHIPIN_LIST> =>
  (call) =>
    listedCourses(call, call.params.classifyId)
      .filter((course) => course.courseType === courseType && !isHidden(call, course))
      .map((course): OlderCourse => {
        const { count, finished } = courseProgress(call.world, call.me, course.id, lessonTypeOf(course))
        const top = pinOf(call, course.id) ? 'Y' : 'N'
        return { courseId: course.id, courseName: course.name, courseNum: count, studyCourseNum: finished, top }
      })

const tags = [
  { label: '直播带学', value: 'Live' },
  { label: '视频精讲', value: 'Video' },
]

/**
 * Joins the last lessons with the courses that may be studied. The lessons lead, so their order
 * holds and not that of the pins; a lesson whose course isn't among those courses is dropped.
 */
function recentLessons(call: Asking, subjectPath: string) {
  const own = validCourses(call, subjectPath)
  return lastLessons(call.world, call.me).flatMap((lesson) =>
    own.filter(({ id }) => id === lesson.courseId).map((course) => ({ course, lesson })),
  )
}

/**
 * The id is the place of the title in everyHandout, counted from 1: the first file gets 1, and a
 * title not found there gets 0. Reordering that list changes the ids that fileAddress has to
 * resolve.
 */
const fileNode = (title: string, kword = ''): StudyNode => ({
  id: everyHandout.findIndex((file) => file.title === title) + 1,
  title,
  kword,
})

/**
 * Two folders at most: files that came with products, one subfolder for each present, and files
 * received in activities. Only the latter carry the kword 'yunying'.
 */
function studyTree({ world, me }: Asking, classifyId: string): StudyNode[] {
  const received = receivedTitles(world, me, classifyId).map((title) => fileNode(title, 'yunying'))
  const presents = presentsOf(world, me, classifyId).map(({ name, titles }, at) => ({
    id: 1003 + at,
    name,
    children: titles.map((title) => fileNode(title)),
  }))
  // A folder with nothing in it is left out, so a learner without files gets an empty list.
  return [
    { id: 1001, name: '报班赠送资料', children: presents },
    { id: 1002, name: '活动领取资料', children: received },
  ].filter(({ children }) => children.length)
}

/** The handouts of the learner's live or recorded courses, course by course. */
const courseTree = ({ world, me }: Asking, path: string, type: string): StudyNode[] =>
  ownCourses(world, me)
    .filter(({ id, courseType }) => courseType === type && mayStudy(world, me, id))
    .filter(({ classifyId }) => path.startsWith(classifyId) || classifyId.startsWith(path))
    .map(({ id, name }) => ({ id, name, children: handoutsOf(world, id) }))
    .filter(({ children }) => children.length)

/**
 * Flattens a tree to its leaves. A node with children is replaced by what is in them, so a folder
 * never counts as a file, and an empty one gives nothing.
 */
const filesIn = (nodes: StudyNode[]): StudyNode[] =>
  nodes.flatMap((node) => (node.children ? filesIn(node.children) : node))

const fileAddress: Handler<typeof api.NewCourse.USERSTUDY_SINGLEDOWN> = (call) => {
  const studyId = num(call.params.studyId)
  // The trees of every exam are searched, since the file is looked up by studyId alone.
  const given = examsOf(call.world).flatMap(({ classifyId }) => studyTree(call, classifyId))
  const file = filesIn(given).find(({ id }) => id === studyId)
  // Ids up to the length of everyHandout belong to its files, higher ones to handouts of chapters.
  // With 40 files, 41 is the first id that goes to openHandout. An id up to 40 that isn't in the
  // learner's trees leaves data false and is refused.
  const isOfChapter = studyId > everyHandout.length
  const data = file ? handoutAddress(file.title!, 'pdf') : isOfChapter && openHandout(call.world, call.me, studyId)
  return data ? { data } : refuse('NOT_FOUND', '资料不存在或已下架')
}

const materialTabs = [
  { name: '课程资料', code: 'study_material' },
  { name: '课件', code: 'courseware' },
]

/**
 * For 'courseware' one chapter with wares is enough; for every other code it takes a chapter of
 * the material type.
 */
const coursesWithFiles = (call: Asking, tabCode: string, subjectPath?: string) =>
  validCourses(call, subjectPath).filter(({ id }) =>
    chaptersOf(call.world, id).some(({ type, wares }) =>
      tabCode === 'courseware' ? wares.length : type === chapterTypes.material,
    ),
  )

export default handlers({
  [api.User.AUTH_SUBJECT]: ({ world, me, params }) => {
    // Free products don't count as bought.
    const bought = ownProducts(world, me).filter(({ price }) => price)
    // Null tells that there is no other subject to suggest: the learner has bought something for
    // this one.
    if (bought.some((sku) => isFor(sku, params.subjectPath))) return null
    // Leads to the exam of the first bought product. With nothing bought there is no classifyId to
    // match, and the answer is null again.
    const exam = examsOf(world).find(({ classifyId }) => classifyId === bought[0]?.classifyId)
    return exam ? { subjectPath: exam.classifyId, subjectName: exam.name } : null
  },

  [api.NewUser.LIST]: (call) => {
    const { subjectPath, tagId } = call.params
    // Kept apart from the filtered list because the tag options are taken from it: choosing
    // 'Video' must not make the 'Live' tag vanish while there are live courses.
    const all = listedCourses(call, subjectPath)
    return answer({
      model: all.filter(({ courseType }) => !tagId || courseType === tagId).map((course) => cardOf(call, course)),
      extraData: { tagOptions: tags.filter(({ value }) => all.some(({ courseType }) => courseType === value)) },
    })
  },

  [api.NewUser.LATELY_RECORD]: (call) => {
    // Takes the first of the recent lessons, or none when no studied course of this subject has
    // one.
    const lesson = recentLessons(call, call.params.subjectPath)[0]?.lesson
    return lesson ? { courseId: lesson.courseId, courseItemId: lesson.id, chapterTitle: lesson.title } : null
  },

  [api.NewCourse.NEWLYUSERCOURSE]: (call) =>
    recentLessons(call, call.params.subjectPath).map(({ course, lesson }) => ({
      courseId: course.id,
      courseName: course.name,
      courseChapterId: lesson.id,
      courseChapterName: lesson.title,
    })),

  [api.NewUser.SET_TOP]: pin,
  [api.NewUser.CANCEL_TOP]: unpin,
  [api.Course.RES_TOP]: pin,
  [api.Course.RES_UNTOP]: unpin,
  [api.Course.SHIPIN_LIST]: olderCourses('Video'),
  [api.Course.ZHIBO_LIST]: olderCourses('Live'),

  [apiExtra.Course.USER_HIDE_COURSE_LIST]: (call) =>
    listedCourses(call, call.params.stuClassifyId)
      .filter((course) => isHidden(call, course))
      .map(({ id, name }) => ({ id, name, top: pinOf(call, id) ? 'Y' : 'N' })),

  [apiExtra.Course.USER_CANCEL_HIDE_COURSE]: ({ world, me, params }) =>
    hidden(world).remove(({ learnerId, courseId }) => learnerId === me.id && courseId === num(params.courseId)),

  [api.Doc.GET_EXAMINFO]: ({ world, params }) => ({
    model: 'Day',
    value: String(daysToExam(world, params.classifyId)),
  }),

  /** The first one opens, so whose courses have nothing for a tab doesn't get it. */
  [api.UserV2.RESOURCE_MATERIAL_TABS]: (call) => {
    // Asks without a subject, so a tab counts as filled by a course of any subject, while the list
    // below is narrowed to one.
    const filled = materialTabs.filter(({ code }) => coursesWithFiles(call, code).length)
    return { tabs: filled.length ? filled : materialTabs }
  },

  [api.UserV2.RESOURCE_MATERIAL_TAB_LIST]: (call) => ({
    groups: coursesWithFiles(call, call.params.tabCode, call.params.subjectPath).map(({ id, name, courseType }) => ({
      groupId: id,
      groupName: name,
      courseType,
    })),
  }),

  [api.NewCourse.EBOOK_LIST]: ({ params }) =>
    ebooks
      .filter(({ family }) => suits(family, params.subjectPath))
      .map(({ id, name, author }) => ({ id, name, author })),

  [api.NewCourse.USERSTUDY_LIST]: (call) => {
    const { classifyId, resType } = call.params
    // Any resType other than 'Sku' is taken as a course type and compared with that of the
    // courses.
    return resType === 'Sku' ? studyTree(call, classifyId) : courseTree(call, classifyId, resType)
  },
  [api.NewCourse.USERSTUDY_SINGLEDOWN]: fileAddress,
  [api.NewCourse.YUNYING_USERSTUDY_SINGLEDOWN]: fileAddress,
})
