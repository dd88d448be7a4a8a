/*
 * Holds the fixed list of what the home page offers, with one factory filling in the many fields
 * that a product needs. An entry states its id, name, price and tags, and overrides the rest only
 * where it differs.
 */
import type { Product } from '@/features/home/calls'
import { cover } from '../pictures/pictures'
import { published } from './world'

/** What can be bought for an exam, or had for nothing, under the tags of the home page. */
interface Offer extends Product {
  tags: string[]
}

/**
 * The iOS prices follow from `realPrice2Y`: 499 gives an `iosRealPrice` of 49900. A price replaced
 * through `more` would not carry over to them, since `more` is spread last.
 */
const offer = (
  skuId: number,
  name: string,
  realPrice2Y: number,
  tags: string[],
  more: Partial<Product> = {},
): Offer => ({
  skuId,
  name,
  realPrice2Y,
  tags,
  classifyId: '1:103:163:',
  packId: 0,
  banner: cover(skuId),
  couponId: '',
  couponName: '',
  propName: '',
  virtualGoods: 'Y',
  canIosBuyFlag: 'Y',
  iosRealPrice: realPrice2Y * 100,
  iosRealPrice2Y: realPrice2Y,
  ...more,
})

/**
 * Returns both coupon fields at once, so that an id isn't set without its name.
 */
const off = (couponId: number, couponName: string) => ({ couponId, couponName })

/**
 * The entries with an empty tag list can't be found by a tag.
 */
export const products = published<Offer[]>(() => [
  offer(5101, '五分钟读懂挣值管理', 0, []),
  offer(5102, '敏捷入门：从待办列表开始', 0, []),
  offer(5103, '第八版考纲变化在哪里', 0, []),
  offer(5104, '报考材料怎么写：三十五学时与项目经历', 0, []),
  offer(5200, '项目管理认证 全程通关班', 3680, ['2100076'], { propName: '直播', ...off(31, '立减 300') }),
  offer(5203, '三十五学时在线学习包', 499, ['2100076'], { propName: '录播' }),
  offer(5202, '考前三十天冲刺营', 980, ['2100076'], { propName: '直播' }),
  offer(5204, '千题精练题库年卡', 298, ['2100072'], { propName: '刷题' }),
  offer(5207, '八套全真模拟卷与逐题视频', 199, ['2100072'], { propName: '刷题', ...off(32, '立减 20') }),
  offer(5211, '计算题专项突破', 99, ['2100072'], { propName: '录播' }),
  offer(5212, '新手项目经理的第一个九十天', 259, ['2100073']),
  offer(5213, '用一页纸向老板汇报项目', 129, ['2100073']),
  offer(5214, '项目管理与敏捷双证联报班', 5680, ['2100074'], { propName: '直播', ...off(33, '立减 800') }),
  offer(5215, '项目管理与商业分析双证联报班', 5980, ['2100074'], { propName: '直播' }),
  offer(5216, '项目集管理专业认证精讲班', 6800, ['2100075'], { propName: '直播' }),
  offer(5217, '项目组合与战略落地', 1280, ['2100075'], { propName: '录播' }),
])
