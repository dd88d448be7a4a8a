/*
 * Seeds each world's stories and carries one from draft through review to publication. A story's
 * state isn't stored: checkStateOf derives it from the review and the world's clock, and both
 * reading and changing a story depend on it. saveStory writes the text with its review cleared
 * and, if asked, passes it to submit. There the verdict is settled at once but dated with
 * doneTime, so the story counts as under review until that time has come.
 */
import type { StoryForm, StudentStory } from '@/features/discover/calls'
import { portrait } from '../../pictures/pictures'
import { refuse } from '../../protocol/answers'
import { escaped } from '../../protocol/document'
import { bankingExam, mainExam, underExam, type Family } from '../exams/examRecords'
import { familyTexts, laterFamilies, leadingExam, paragraphsOf } from '../exams/families'
import { messages, sendMessage } from '../people/messages'
import { cast, type Learner } from '../people/people'
import { doneTime, hasCome } from '../staff'
import { records, type World } from '../world'
import { bankingStories, formerStories, ownStories, type FormerStory } from './storyTexts'

export interface Story {
  id: number
  /** 0 for a former learner, whose name and face are kept with the story. */
  learnerId: number
  writer?: { nickName: string; headImg: string }
  classifyId: string
  title: string
  content: string
  time: string
  pv: number
  /** Those of former learners. */
  likes: number
  likedBy: number[]
  isPinned?: boolean
  /** A draft has none. */
  review?: { time: string; isPassed: boolean }
}

const writers = ['闻人语', '丁若川', '梁以宽', '舒未晚', '方既明', '陶可心', '任长风']

/** The stories of a family have a writer each, who wrote some weeks ago. */
const toFormerStory =
  (family: Family, place: number) =>
  ({ title, text }: { title: string; text: string }, at: number): FormerStory => ({
    title,
    content: paragraphsOf(text)
      .map((paragraph) => `<p>${escaped(paragraph)}</p>`)
      .join(''),
    classifyId: leadingExam(family).path,
    author: writers[(place + at) % writers.length]!,
    face: 1 + ((place + at) % 5),
    days: 6 + 5 * place + 3 * at,
    pv: 380 + 130 * place + 45 * at,
    likes: 31 + 9 * place + 4 * at,
  })

export const stories = records<Story>('stories', (world) => {
  // The fields that seeded stories share. The minutes grow with the age, so 9 days gives 21:19;
  // days must stay below 50 for the time to be valid. A review falls at 22:00, after the writing.
  const written = (days: number, isPassed?: boolean) => ({
    learnerId: cast.enrolled.id,
    classifyId: mainExam.path,
    time: world.day(-days, `21:${10 + days}`),
    pv: 0,
    likes: 0,
    likedBy: [],
    review: isPassed === undefined ? undefined : { time: world.day(-days, '22:00'), isPassed },
  })
  // The rest of the story is spread over the defaults, so its own pv, likes and classifyId win.
  // learnerId must come after written, which would otherwise make the enrolled learner the owner.
  const byFormerLearner = ({ author, face, days, ...story }: FormerStory) => ({
    ...written(days, true),
    ...story,
    learnerId: 0,
    writer: { nickName: author, headImg: portrait(face) },
  })
  // Ids follow from the place in this list: the eight former stories get 1 to 8, the learner's own
  // 9 to 11, the banking ones 12 to 14. Inserting one shifts all ids after it.
  return [
    ...formerStories.map(byFormerLearner),
    { ...written(9, true), ...ownStories.published, pv: 654, likes: 43 },
    { ...written(3, false), ...ownStories.refused },
    { ...written(1), ...ownStories.draft },
    ...bankingStories.map((story) => byFormerLearner({ ...story, classifyId: bankingExam.path })),
    ...laterFamilies
      .flatMap((family, at) => (familyTexts[family]?.stories ?? []).map(toFormerStory(family, at)))
      .map(byFormerLearner),
  ].map((story, at) => ({ id: at + 1, ...story }))
})

export function checkStateOf(world: World, { review }: Story): StudentStory['checkState'] {
  if (!review) return 'Non'
  // The verdict is already stored at this point; asking the clock first keeps it hidden until it
  // is due.
  if (!hasCome(world, review.time)) return 'Checking'
  return review.isPassed ? 'Passed' : 'Reject'
}

export const isPublished = (world: World, story: Story) => checkStateOf(world, story) === 'Passed'

const gone = () => refuse('NOT_FOUND', '故事不存在或已删除')

/** Until it is published, only its writer can read a story. */
export function readableStory(world: World, reader: Learner | null, id: unknown) {
  const story = stories(world).byId(id)
  // An unknown id and somebody else's unpublished story get the same refusal. Without a reader the
  // comparison is with undefined, so only published stories remain.
  if (!story || !(isPublished(world, story) || story.learnerId === reader?.id)) throw gone()
  return story
}

/**
 * Drafts and refused stories may be changed; the other two states are refused, each with a code of
 * its own.
 */
export function changeableStory(world: World, writer: Learner, id: unknown) {
  const story = stories(world, writer).byId(id)
  if (!story) throw gone()
  const state = checkStateOf(world, story)
  if (state === 'Checking') throw refuse('CHECKING', '故事正在审核中，暂时不能修改')
  if (state === 'Passed') throw refuse('PUBLISHED', '故事已发布，不能修改')
  return story
}

const shortestStory = 20

/** Staff publish whatever is long enough to be a story. What they said of its former text is settled. */
function submit(world: World, story: Story) {
  // Ties a message to its story, so that the verdict on an earlier text can be found and removed
  // before the new one is sent.
  const about = `story ${story.id}`
  const name = `《${story.title.trim()}》`
  messages(world).remove((message) => message.about === about)
  // Tags and outer blanks don't count, so pictures add nothing. The seeded refused story, "一切从 EV
  // 开始。", comes to 10 characters and falls short of 20.
  const isPassed = story.content.replace(/<[^>]*>/g, '').trim().length >= shortestStory
  story.review = { time: doneTime(world), isPassed }
  sendMessage(world, story.learnerId, {
    kind: 'System',
    title: isPassed ? '您的故事已发布' : '您的故事未通过审核',
    content: isPassed
      ? `${name}已在“学员故事”中与大家见面。`
      : `${name}正文不足${shortestStory}字，请在“发现”的“我的故事”中补充后再提交${underExam(story.classifyId)}。`,
    time: story.review.time,
    about,
  })
}

export function saveStory(world: World, writer: Learner, { id, title, content, classifyId, checkState }: StoryForm) {
  if (!title.trim() || !content) throw refuse('PARAM_ERROR', '请填写标题和正文')
  // The explicit undefined matters: Object.assign copies it over the old review, which turns a
  // refused story back into a draft until it is submitted again.
  const written = { title, content, classifyId, time: world.now, review: undefined }
  // With an id the existing record is changed in place and keeps its views and likes; without one
  // a new record starts at zero.
  const story = id
    ? Object.assign(changeableStory(world, writer, id), written)
    : stories(world).add({ ...written, learnerId: writer.id, pv: 0, likes: 0, likedBy: [] })
  if (checkState === 'Checking') submit(world, story)
}
