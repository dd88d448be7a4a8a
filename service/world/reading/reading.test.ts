// @vitest-environment node
import { expect, test } from 'vitest'
import { api } from '@/config/api'
import cloudHandouts from '../../calls/reading/cloudHandouts'
import reading from '../../calls/reading/reading'
import { caller } from '../../server/testCalls'
import { everyArea } from '../bank/papers/bank'
import { paperOf } from '../bank/papers/papers'
import { keySentences } from '../courses/keySentences'
import { lessonHandouts } from '../courses/ways'
import { learners } from '../people/people'
import { World } from '../world'

const { Course, NewCourse } = api

/**
 * Each call gets a new world unless one is passed in, which keeps the tests apart. Passing it lets
 * two learners act in the same world, as the bookmark test needs.
 */
function visit(learnerId = 1001, world = new World('reading')) {
  return { world, ask: caller(world, learners(world).byId(learnerId)!, reading, cloudHandouts) }
}

test('the e-book reads from cover to cover, and its catalogue follows', async () => {
  const { ask } = visit()
  const read: number[] = []
  // Starts at the first chapter without children and follows `nextId` until it is 0 or absent.
  for (let chapterId = 70111; chapterId;) {
    const { model } = await ask(NewCourse.EBOOK_CHAPTER_DETAIL, { chapterId })
    // Checks the links backwards too: `lastId` must be the chapter read just before, or 0 at the
    // start.
    expect(model).toMatchObject({ content: expect.stringContaining('<p>'), lastId: read.at(-1) ?? 0 })
    read.push(chapterId)
    chapterId = model!.nextId
  }
  // Twelve is the number of chapters in book 701 that have no children; parents such as 7011 are
  // not stops on the way.
  expect(read).toHaveLength(12)
  const { model: chapters } = await ask(NewCourse.EBOOK_CATALOG, { id: 701 })
  // Of all the chapters read, only the latest may carry the mark.
  expect(chapters!.filter(({ isNewly }) => isNewly === 'Y').map(({ id }) => id)).toEqual([read.at(-1)])
})

test("the papers that a handout's sections name are in the bank", async () => {
  const { world, ask } = visit()
  const { model: catalogue } = await ask(Course.EBOOK_CHAPTER_CATALOGUE, { courseId: 801 })
  // The first section, 80101, names no paper, so it is left out.
  for (const courseItemId of catalogue!.leafIds.slice(1)) {
    const { model } = await ask(Course.EBOOK_XIAOJIEDETAIL, { courseItemId })
    expect(paperOf(world, model!.courseItem!.relatePaperIdInfo!.after)).toBeDefined()
  }
})

test('without a right there is no text, and bookmarks are their owner’s alone', async () => {
  const { world, ask } = visit()
  const free = visit(1002, world).ask
  expect((await free(NewCourse.EBOOK_CHAPTER_DETAIL, { chapterId: 70111 })).resultCode).toBe('NO_AUTH')
  expect((await free(Course.EBOOK_XIAOJIEDETAIL, { courseItemId: 80111 })).resultCode).toBe('NO_AUTH')

  // The seeds already hold a bookmark on 80111, so `addBookmark` returns that one instead of
  // making a second.
  const { model: mark } = await ask(Course.ADD_BOOKMARK, { courseId: 801, chapterId: 80111 })
  await free(Course.DEL_BOOKMARK, { id: mark!.data })
  // Matching against an array also compares its length, so this fails both when the bookmark is
  // gone and when there are two.
  expect((await ask(Course.LOADBOOKMARK_LIST, { courseId: 801 })).model).toMatchObject([{ id: mark!.data }])
})

test('the handouts of lessons ask about no picture, since they have none', () => {
  const lines = lessonHandouts.flatMap(({ paragraphs }) => paragraphs)
  // Keeps the next check from passing merely because the list is empty.
  expect(lines.length).toBeGreaterThan(1000)
  expect(lines.filter((line) => line.includes('下图'))).toEqual([])
})

test('the handouts of lessons say more than how the parts of their area are called', () => {
  // Handouts without any paragraphs are let through; only those with some text count as thin.
  const thin = lessonHandouts.filter(({ paragraphs }) => paragraphs.length && paragraphs.join('').length < 100)
  expect(thin.map(({ title }) => title)).toEqual([])
})

test('what a handout tells without a task needs none: no sums of figures that nobody knows', () => {
  const lines = lessonHandouts.flatMap(({ paragraphs }) => paragraphs)
  // Digits are allowed in lines that open with one of the four task labels.
  expect(lines.filter((line) => !/^(材料|题目|选项|答案)：/.test(line) && /\d/.test(line))).toEqual([])
})

test('a handout that asks which of several is right names them', () => {
  const lines = lessonHandouts.flatMap(({ paragraphs }) => paragraphs)
  // The options must be the very next line after the question.
  expect(lines.filter((line, at) => /^题目：.*下列哪/.test(line) && !lines[at + 1]!.startsWith('选项：'))).toEqual([])
})

test('each point of the bank has its key sentence, which speaks of nobody and nothing beyond itself', () => {
  const points = everyArea.flatMap(({ children }) => children.map(({ name }) => name))
  // Sorting both sides ignores the order, yet a missing, surplus or repeated point still fails.
  expect(Object.keys(keySentences).toSorted()).toEqual(points.toSorted())
  // Pronouns count only at the start of a sentence, while the other words count anywhere.
  const pointing = /[甲乙丙丁]|前者|后者|上述|本题|这道|题干|^[这该它他]/
  expect(Object.values(keySentences).filter((sentence) => pointing.test(sentence))).toEqual([])
})

test('in a handout, speakers and sentences stand apart, each sentence ends once, and nothing asks to be heard', () => {
  const lines = lessonHandouts.flatMap(({ paragraphs }) => paragraphs)
  // Catches a missing space as in "done.Next", a 。 right after another end mark, and the words
  // 听录音.
  expect(lines.filter((line) => /[a-z][.?!][A-Z]|[.?!。？！]。|听录音/.test(line))).toEqual([])
})

test('a text that several tasks in a row ask about stands before the first of them alone', () => {
  const { paragraphs } = lessonHandouts.find(({ title }) => title === '估算与度量 考点精讲讲义')!
  const texts = paragraphs.filter((line) => line.startsWith('材料：'))
  expect(texts).toHaveLength(1)
  expect(texts[0]).toContain('迭代、承接、完成；1、30、21；')
})
