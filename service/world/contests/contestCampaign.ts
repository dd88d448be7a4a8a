/*
 * Builds the page that promotes an exam's contests, and maps between exams and the numbers of such
 * pages. The page is put together afresh for each call from the exam's products, activities and
 * evaluations, and from the learner's orders. The start date gives only the heading: a June start
 * falls in the first half-year, one on 1 July in the second, as months count from 0. Products that
 * are free or already bought drop out before the first two are taken, so a purchase makes room for
 * the next one. Gifts have three pictures, matched by position to the rank steps.
 */
import { link } from '@/config/link'
import type { ContestCampaign } from '@/features/contests/calls'
import { sign, strip, thing } from '../../pictures/pictures'
import { evaluationsOf } from '../bank/evaluations'
import { examRecords, mainExam, type ExamRecord } from '../exams/examRecords'
import { campaignAddress } from '../home/campaigns'
import { activitiesOf } from '../materials/activities'
import type { Learner } from '../people/people'
import { handoutAddress } from '../reading/handouts'
import { beansFor } from '../shop/earnings'
import { isBought } from '../shop/orders'
import { productRow, productsFor } from '../shop/products'
import type { World } from '../world'

/** Each exam has a page that advertises its contests. */
const pageIdOf = (exam: ExamRecord) => (exam === mainExam ? 1 : exam.id)

export const campaignPageOf = (exam: ExamRecord) =>
  link('/subView/exam/main/mockList/mockList', { pageId: pageIdOf(exam) })

/**
 * The reverse of `pageIdOf`, and it must go through that function: the main exam answers to 1,
 * whatever its own id is. For this to stay unambiguous no other exam may have the id 1, as the
 * first match wins. An unknown number gives undefined.
 */
export const examOfPage = (pageId: number) => examRecords.find((exam) => pageIdOf(exam) === pageId)

/**
 * Each entry holds picture, name, description and link, in the order in which they are
 * destructured later. The picture's name also serves as the key by which `toolsFor` leaves an
 * entry out. `as const` keeps these names as literal types.
 */
const tools = [
  ['mock', '上岸测评', '先摸个底，看看离目标线还有多远', link('/subView/land/main/evaluat/evaluat')],
  ['contest', '近期考试', '所有场次的时间，一页看完', link('/subView/exam/main/testCalendar/testCalendar')],
  ['past', '历年真题', '成套练，题题有解析', link('/subView/exam/main/pastExamPaper/pastExamPaper')],
] as const

/**
 * The inner `flatMap` filters and maps at once: a document gives its name, anything else an empty
 * array that vanishes. Names that occur twice stay twice.
 */
const freeDocuments = (world: World, { path }: ExamRecord) =>
  activitiesOf(world, path)
    .filter(({ actType }) => actType === 'Other')
    .flatMap(({ resources }) => resources.flatMap(({ kind, name }) => (kind === 'document' ? name : [])))

/**
 * Only groups that are online are offered. The number needed goes into the banner's title, so a
 * group with `needNum` 3 reads "3 人成团，免费领资料".
 */
const groupsFor = (world: World, { path }: ExamRecord) =>
  activitiesOf(world, path)
    .filter(({ actType, dataState }) => actType === 'Group' && dataState === 'Online')
    .map(({ actConfId, actTitle, needNum }) => ({
      url: strip({ title: `${needNum} 人成团，免费领资料`, note: actTitle, motif: 'parcel' }),
      link: link('/subView/doc/main/group/group', { actConfId }),
    }))

/**
 * The entry with the picture `mock` needs an evaluation for this exam, and a length of 0 drops it.
 * The others stay in any case. Ids are numbered after this step, so `contest` is 2 when the
 * evaluation is shown and 1 when it isn't: they give a place in the list, not a lasting identity.
 */
const toolsFor = (world: World, { path }: ExamRecord) =>
  tools.filter(([picture]) => picture !== 'mock' || evaluationsOf(world, path).length)

/** What stands around the contests on the page that advertises them, the next of which begins at `start`. */
export const campaignOf = (world: World, learner: Learner | null, exam: ExamRecord, start: Date): ContestCampaign => ({
  name: `${start.getFullYear()}${start.getMonth() < 6 ? '上' : '下'}半年全国模考`,
  giftTitle: '参赛有奖',
  giftDescp: '每场结束后，按排名发放澜岳豆',
  gifts: Object.entries(beansFor.ranks).map(([last, beans], at) => ({
    name: `前 ${last} 名 ${beans} 豆`,
    url: thing((['cup', 'summit', 'timer'] as const)[at]!),
  })),
  tools: toolsFor(world, exam).map(([picture, name, description, miniLink], at) => ({
    id: at + 1,
    url: sign(picture),
    name,
    description,
    miniLink,
  })),
  productTitle: '考前好课',
  productDescp: '模考里丢的分，在这里补回来',
  products: productsFor(world, exam.path)
    .filter((each) => each.price && !isBought(world, learner, each))
    .slice(0, 2)
    .map(productRow)
    .map(({ skuId, name, banner, realPrice2Y }) => ({
      id: skuId,
      url: banner,
      name,
      classifyName: exam.title,
      realPriceY: realPrice2Y,
    })),
  actTitle: '备考活动',
  actDescp: '和同期考生一起坚持到考试那天',
  activities: [
    {
      url: strip({ title: '六十天冲刺计划', note: '每天二十题，天亮之前到站', motif: 'summit' }),
      link: campaignAddress('sprint'),
    },
    ...groupsFor(world, exam),
  ],
  materialTitle: '免费资料',
  materialDescp: '开考前先看一遍',
  materials: ['模考大赛参赛手册', ...freeDocuments(world, exam)].map((name) => ({
    name,
    attachUrl: handoutAddress(name, 'pdf'),
  })),
})
