// @vitest-environment node
import { readdirSync, readFileSync } from 'node:fs'
import { expect, test } from 'vitest'
import { findPage, resolveRouteCode } from '@/config/pages'
import type { AdItem } from '@/core/ads/adTrack'
import type { Context } from '../protocol/answers'
import { bankingExam, examRecords, mainExam } from './exams/examRecords'
import { cast, learners } from './people/people'
import { contentOf } from './seats'
import { productOf } from './shop/products'
import { isFor } from './shop/sku'
import { DAY } from './time'
import { World } from './world'

/**
 * The folders are relative, so the tests must be started from the project's root. Test files are
 * left out, lest a number used only there count as a place.
 */
const sources = ['src/components', 'src/features'].flatMap((folder) =>
  readdirSync(folder, { recursive: true, encoding: 'utf8' })
    .filter((name) => /(?<!\.test)\.(ts|vue)$/.test(name))
    .map((name) => readFileSync(`${folder}/${name}`, 'utf8')),
)

/** What the app's places are called in the code, such as `seatId` or `adviserSeats`. */
const askedFor = new Set(
  sources.filter((source) => /seat/i.test(source)).flatMap((source) => source.match(/\b1[0-4]\d\d\b/g) ?? []),
)

/**
 * Places that may be empty, each with the reason. They are excused from the first test only;
 * whatever they do show must still lead somewhere.
 */
const empty: Record<string, string> = {
  1067: 'belongs to a page that the app does not have',
  1068: 'belongs to a page that the app does not have',
  1227: 'is told of visits and shows nothing',
  1356: 'is asked by editions that offer courses instead',
  1405: 'stands on no page',
  1432: 'leaves its page to show the code of the exam',
}

const world = new World('seats')
/**
 * Collects what a place shows a visitor without an account, over all exams. A place therefore
 * passes when it has something for at least one exam.
 */
const content = (seatId: string) =>
  examRecords.flatMap(({ path }) => {
    // Only these fields are filled in and the cast hides the rest, so a place that reads more of
    // the call finds undefined.
    const call = { world, learner: null, params: { seatId, envId: path } } as unknown as Context
    return contentOf(seatId, call).content as AdItem[]
  })

test('each place that the app shows has something in it', () => {
  expect([...askedFor].filter((seatId) => !(seatId in empty) && !content(seatId).length)).toEqual([])
})

test('what a place offers leads to a page, or to an adviser', () => {
  // Only paths within the app are checked. An address that starts otherwise, or an item without
  // one, passes.
  const leadsOn = ({ url = '' }: AdItem) =>
    !url.startsWith('/') || findPage(resolveRouteCode(url)) || findPage(url.replace(/^\/sub\//, '/subView/'))
  expect([...askedFor].flatMap(content).filter((item) => !leadsOn(item))).toEqual([])
})

test.each(examRecords)('$name: whoever unlocks the knowledge points is led to what opens them', ({ path }) => {
  const call = { world, learner: null, params: { envId: path } } as unknown as Context
  const [item] = contentOf('1381', call).content as AdItem[]
  const product = productOf(world, item!.url!.split('skuId=')[1])!
  // If the product isn't for this exam the value is false, which toMatch rejects, so one line
  // checks both the exam and the level.
  expect(isFor(product, path) && product.level).toMatch(/L[12]/)
})

test('an advertised activity is one that runs on that day', () => {
  // Has a world of its own, because moving the clock would change the one that the other tests
  // share.
  const later = new World('seats later')
  const titleAfter = (days: number) => {
    // Sets the shift and doesn't add to it, so 0, 22 and 46 all count from the same start.
    later.clockShift = days * DAY
    const call = { world: later, learner: null, params: { envId: mainExam.path } } as unknown as Context
    return (contentOf('1166', call).content as AdItem[]).at(-1)!.title
  }
  expect([0, 22, 46].map(titleAfter)).toEqual(['晒笔记，赢教材', '成长三部曲', '说说这堂课'])
})

test('whoever has the newcomers’ gift is not offered it again', () => {
  const offered = (id: number) =>
    ['1001', '1004', '1006'].flatMap((seatId) => {
      const call = { world, learner: learners(world).byId(id), params: { envId: bankingExam.path } }
      return (contentOf(seatId, call as unknown as Context).content as AdItem[]).map(({ title }) => title)
    })
  // Shows that the gift is offered at all; otherwise the next line would also hold if it were
  // missing for everyone.
  expect(offered(cast.free.id)).toContain('新手礼包')
  expect(offered(cast.banker.id)).not.toContain('新手礼包')
})
