/*
 * Checks the pure parts of the older product page, namely the catalogue tree, the bottom bar and
 * the shared picture, and mounts the catalogue component once. Small builders make rows and
 * answers with only the fields that a case needs. The catalogues go through the real
 * `readCatalog`, so the replay and component cases depend on it as well. The bar and picture cases
 * are tables, in which a row is a situation with its expected outcome.
 */
import { mount } from '@vue/test-utils'
import { describe, expect, test } from 'vitest'
import { config } from '@/config'
import type { ProductDetail } from '../../calls'
import type { OlderProductItem as Item } from '../../olderCalls'
import { barAction, type Standing } from './barAction'
import { readCatalog, replayOfOpenClass } from './catalog'
import OlderCatalog from './OlderCatalog.vue'
import { shareImageOf } from './share'

const item = (id: number, more: Partial<Item> = {}): Item => ({ id, courseId: 1, title: '', ...more })
const chapter = (id: number, ...children: Item[]) => item(id, { itemResType: 'Catalog', children })
const living = (id: number) =>
  item(id, { zhiboPlan: { id, currentStatus: 'Living', zhiboPlatform: '', builderTime: '' } })

/**
 * Numbers the courses from 1, while the cases number their rows from 10, so the two kinds of id do
 * not meet.
 */
const catalogOf = (courses: Item[][], last?: number) =>
  readCatalog({
    productType: '',
    courseList: courses.map((courseItemList, at) => ({ id: at + 1, name: '', courseType: 'Zhibo', courseItemList })),
    userVideoViewLog: last ? { courseItemId: last } : undefined,
  })

describe('the catalogue', () => {
  test('finds the first class that is live, also under a chapter', () => {
    // Row 10 has no live plan, and chapter 11 is replaced by its child 12, which therefore comes
    // before 20 of the second course.
    expect(catalogOf([[item(10), chapter(11, living(12))], [living(20)]]).nowZhibo?.id).toBe(12)
  })

  test('lets a free mark climb one level only', () => {
    const { courses, hasFree } = catalogOf([[chapter(10, chapter(11, item(12, { free: 'Y' })))]])
    const [top] = courses[0]!.children!
    // Lesson 12 marks chapter 11 above it, but chapter 10 stays "N", because the mark is read from
    // the direct children as they came in the answer.
    expect([hasFree, top!.free, top!.children![0]!.free]).toEqual([true, 'N', 'Y'])
  })

  // Lesson 21 lies in the second course, so that one opens. Lesson 99 is in neither, and with no
  // lesson at all there is nothing to look for, so both fall back to the first course.
  test.each([
    [21, [undefined, true]],
    [99, [true, undefined]],
    [undefined, [true, undefined]],
  ])('with lesson %s watched last opens the courses %j', (last, opened) => {
    expect(catalogOf([[item(10)], [chapter(20, item(21))]], last).courses.map(({ isShow }) => isShow)).toEqual(opened)
  })

  test('opens a class by its row, also beside recorded courses', async () => {
    // `catalogOf` makes every course a "Zhibo" one, so `isVideo` is set by hand below to get a
    // live class beside recorded courses.
    const zhiboPlan = { id: 10, currentStatus: 'Living', zhiboPlatform: 'Tencent', builderTime: '' } as const
    const catalog = { ...catalogOf([[item(10, { title: '自习室', zhiboPlan })]]), isVideo: true }
    const tree = mount(OlderCatalog, { props: { catalog, marksTrials: false } })
    await tree
      .findAll('button')
      .find((button) => button.text().includes('自习室'))!
      .trigger('click')
    expect(tree.emitted('live')).toHaveLength(1)
  })

  // In the second case chapter 10 is replaced by its children: 11 counts as the first of them, 12
  // gives its first child 13, and 15 is dropped for being neither first nor a branch. That leaves
  // 11 and 13, of which the last is taken.
  test.each([
    [[item(10), item(11)], 10],
    [[chapter(10, item(11), chapter(12, item(13), item(14)), item(15))], 13],
    [[], undefined],
  ])('takes the replay of an open class from the last beginning (%#)', (items, id) => {
    expect(replayOfOpenClass(catalogOf([items]))?.id).toBe(id)
  })
})

const quzo = { isWeb: false, hasSignUps: true, hasBookings: true }
const editions = {
  quzo,
  web: { ...quzo, isWeb: true },
  kev: { ...quzo, hasBookings: false },
  standard: { ...quzo, hasSignUps: false, hasBookings: false },
}
const booked = { isFree: true, isOpenClass: true, isBooked: true }

// A row holds the edition, the standing, and the text and step expected. An undefined text means
// no button; a text without a step means a button that only tells.
test.each<[keyof typeof editions, Partial<Standing>, string | undefined, string | undefined]>([
  ['quzo', { isBought: true }, '已购买', undefined],
  ['quzo', { isForSale: false }, undefined, undefined],
  ['web', { isForSale: false }, '立即报名', 'buy'],
  ['quzo', { isFree: true, isSignedUp: true }, '立即加入', 'openCourse'],
  ['quzo', { isFree: true, isSignedUp: false }, '立即报名', 'signUp'],
  ['kev', { isFree: true, isSignedUp: true }, '立即学习', 'openCourse'],
  ['standard', { isFree: true, isOpenClass: true }, '立即预约', 'signUp'],
  ['quzo', booked, '敬请期待', undefined],
  ['quzo', { ...booked, isLiving: true }, '正在直播', 'joinLive'],
  ['quzo', { ...booked, isOver: true }, '查看回放', 'replay'],
  ['web', booked, undefined, undefined],
  ['standard', { isBought: true }, undefined, undefined],
  ['standard', { isFree: true, needsBooking: true }, '立即报名', 'book'],
  ['standard', { isFree: true, needsBooking: true, isBooked: true }, '等待开课', 'sayBooked'],
  ['standard', { isFree: true, isBooked: true }, undefined, undefined],
  ['standard', { isFree: true, needsBooking: true, isBooked: true, isOffered: false }, undefined, undefined],
])('the bar of %s offers for %j', (edition, standing, text, step) => {
  // Products are for sale and on offer unless a row says otherwise. Flags that a row leaves out
  // stay undefined and count as false, which is why the cast is needed.
  const action = barAction({ isForSale: true, isOffered: true, ...standing } as Standing, editions[edition])
  expect([action?.text, action?.step]).toEqual([text, step])
})

// The film is never chosen: with neither a banner nor further pictures, the configured share image
// is used.
test.each([
  [{ banner: 'a.png', bannerUrl: 'b.png,c.png', videoUrl: 'd.mp4' }, 'a.png'],
  [{ bannerUrl: 'b.png,c.png', videoUrl: 'd.mp4' }, 'b.png'],
  [{ videoUrl: 'd.mp4' }, config.shareImage],
])('a share carries one picture (%#)', (product, image) => {
  expect(shareImageOf(product as ProductDetail['product'])).toBe(image)
})
