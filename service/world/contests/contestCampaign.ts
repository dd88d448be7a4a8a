import type { ContestCampaign } from '@/features/contests/calls'
import { cover, sign, strip } from '../../pictures/pictures'
import { campaignAddress } from '../home/campaigns'
import { contestExam } from './contests'
import { handoutAddress, handouts } from '../reading/handouts'
import { productRow, products } from '../shop/products'
import type { World } from '../world'

export const CAMPAIGN_PAGE = 1

const tools = [
  ['mock', '上岸测评', '先摸个底，看看离目标线还有多远', '/sub/land/main/evaluat/evaluat'],
  ['contest', '近期考试', '所有场次的时间，一页看完', '/sub/exam/main/testCalendar/testCalendar'],
  ['past', '历年真题', '近五年真题，题题有解析', '/sub/exam/main/pastExamPaper/pastExamPaper'],
] as const

/** What stands around the contests on the page that advertises them. */
export const campaignOf = (world: World): ContestCampaign => ({
  name: `${world.clock.getFullYear()}${world.clock.getMonth() < 6 ? '上' : '下'}半年全国模考`,
  giftTitle: '参赛有奖',
  giftDescp: '按每场的排名发放，考后七天内寄出',
  gifts: ['前 3 名 冲刺营名额', '前 20 名 模拟卷', '前 100 名 错题本'].map((name, at) => ({
    name,
    url: cover(at),
  })),
  tools: tools.map(([picture, name, description, miniLink], at) => ({
    id: at + 1,
    url: sign(picture),
    name,
    description,
    miniLink,
  })),
  productTitle: '考前好课',
  productDescp: '模考里丢的分，在这里补回来',
  products: products(world)
    .map(productRow)
    .filter(({ skuId }) => [5202, 5207].includes(skuId))
    .map(({ skuId, name, banner, realPrice2Y }) => ({
      id: skuId,
      url: banner,
      name,
      classifyName: contestExam.name,
      realPriceY: realPrice2Y,
    })),
  actTitle: '备考活动',
  actDescp: '和同期考生一起坚持到考试那天',
  activities: [
    { url: strip({ title: '六十天冲刺计划', note: '每天二十题，天亮之前到站' }), link: campaignAddress('sprint') },
  ],
  materialTitle: '免费资料',
  materialDescp: '开考前先看一遍',
  materials: handouts.slice(0, 3).map(({ title }) => ({ name: title, attachUrl: handoutAddress(title, 'pdf') })),
})
