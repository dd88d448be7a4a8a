/*
 * Serves learners' stories, the teachers of an exam, some fixed texts, and remarks left for the
 * advisers. Stories are fetched under one of two rules, readableStory for reading and liking and
 * changeableStory for deleting, and rowOf then shapes them for the person reading. Views and likes
 * are written straight onto the story that was fetched, so the next call sees them.
 */
import { api } from '@/config/api'
import { cspmConfig, CSPM_FRAGMENT } from '@/config/cspm'
import type { StudentStory } from '@/features/discover/calls'
import { done, handlers } from '../../protocol/answers'
import { num, paged } from '../../protocol/params'
import { subjectFor, teachersFor } from '../../world/courses/teachers'
import {
  changeableStory,
  checkStateOf,
  isPublished,
  readableStory,
  saveStory,
  stories,
  type Story,
} from '../../world/discover/stories'
import { recordAt } from '../../world/exams/examRecords'
import { learners, type Learner } from '../../world/people/people'
import { records, type World } from '../../world/world'

/** What learners asked the advisers for. */
const leads = records<{ id: number; learnerId: number; remark: string; time: string }>('leads')

/**
 * The same story gives different rows to different readers: myLike and currUserType depend on who
 * asks. A story without a writer of its own takes name and picture from its learner, who must
 * exist. The likes shown add the stored number to the learners in likedBy, so 12 and 3 make 15.
 */
function rowOf(world: World, reader: Learner | null, story: Story): StudentStory {
  const { id, title, content, pv, likedBy } = story
  const { nickName, headImg } = story.writer ?? learners(world).byId(story.learnerId)!
  return {
    id,
    title,
    content,
    pv,
    author: nickName,
    headImg,
    pubTime: story.time.slice(0, 16),
    like: story.likes + likedBy.length,
    myLike: reader && likedBy.includes(reader.id) ? 'Y' : 'N',
    top: story.isPinned ? 'Y' : 'N',
    checkState: checkStateOf(world, story),
    currUserType: story.learnerId === reader?.id ? 'U' : 'O',
  }
}

/**
 * A pinned story against an unpinned one gives -1 and goes first. If both are alike the difference
 * is 0 and the times decide, compared as text with the later one ahead.
 */
const pinnedThenNewest = (one: Story, other: Story) =>
  Number(other.isPinned ?? false) - Number(one.isPinned ?? false) || other.time.localeCompare(one.time)

export default handlers({
  [api.NewFind.STUDENT_STORY_LIST]: ({ world, learner, params }) => {
    // Learners see their own stories in any state of checking; in the general list unpublished
    // ones are left out.
    const listed =
      params.me === 'Y' ? stories(world, learner) : stories(world).filter((story) => isPublished(world, story))
    // Compares families and not the ids themselves, so stories from related exams are listed
    // together. Sorting works on the array that filter made, not on the records.
    const ofExam = listed
      .filter(({ classifyId }) => recordAt(classifyId)?.family === recordAt(params.classifyId)?.family)
      .sort(pinnedThenNewest)
    return paged(
      ofExam.map((story) => rowOf(world, learner, story)),
      params,
    )
  },

  [api.NewFind.STUDENT_STORY_DETAIL]: ({ world, learner, params }) => {
    const story = readableStory(world, learner, params.id)
    // Views count from publication on. Counting comes before the row is built, so the reader's own
    // view is included: 10 becomes 11 in this reply.
    if (isPublished(world, story)) story.pv++
    return rowOf(world, learner, story)
  },

  [api.NewFind.STUDENT_STORY_LIKE]: ({ world, me, params }) => {
    const story = readableStory(world, me, params.id)
    const others = story.likedBy.filter((id) => id !== me.id)
    // Works as a switch. If removing the learner shortened the list, the like is withdrawn;
    // otherwise it is added. With likedBy 3 and 7, learner 7 leaves just 3, and a second call
    // brings 7 back.
    story.likedBy = others.length < story.likedBy.length ? others : [...others, me.id]
    const { myLike, like } = rowOf(world, me, story)
    return { like: myLike, likeNum: like }
  },

  [api.NewFind.STUDENT_STORY_SAVE]: ({ world, me, params }) => saveStory(world, me, params),

  [api.NewFind.STUDENT_STORY_DEL]: ({ world, me, params }) => {
    // Deleting a story that is already gone still reports success, so the call can be repeated.
    // For one that exists, changeableStory is asked before anything is removed.
    if (stories(world).byId(params.id)) {
      const story = changeableStory(world, me, params.id)
      stories(world).remove((each) => each === story)
    }
    return done('删除成功')
  },

  [api.NewFind.EXPERIENCE]: () => ({
    title: '从一线走上讲台',
    detail: '每位讲师都有十年以上的一线经验。课程、题目和解析出自同一个教研团队，讲的和考的是一回事。',
  }),

  [api.NewFind.TEACHER_LIST]: ({ params }) => {
    // The tag depends on the exam asked for, so one teacher may carry different tags under
    // different exams.
    const cards = teachersFor(params.classifyId).map((teacher) => ({
      teacherId: teacher.id,
      teacherName: teacher.name,
      teacherImg: teacher.headImg,
      tag: subjectFor(teacher, params.classifyId),
      jobDescp: teacher.job,
      summary: teacher.introduction,
    }))
    return paged(cards, params)
  },

  [api.NewComm.LOAD_BYID]: ({ world, params }) => {
    if (num(params.id) !== CSPM_FRAGMENT) return {}
    // The year follows the world's clock. Spreading into new objects keeps the shared cspmConfig
    // as it was.
    const hero = { ...cspmConfig.hero, badge: `${world.clock.getFullYear()} 年度申报进行中` }
    return { data: JSON.stringify({ ...cspmConfig, hero }) }
  },

  [api.NewUser.APPEND_REMARK]: ({ world, me, params: { remark } }) => {
    leads(world).add({ learnerId: me.id, remark, time: world.now })
  },
})
