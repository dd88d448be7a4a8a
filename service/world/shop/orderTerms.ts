import type { World } from '../world'
import { isRecharge, skusOf, type Order } from './orders'

const help = '可在“我的订单”中点击“申请售后”，联系售后课程顾问'

const forCourses = [
  '一、课程自支付成功之日起开通，有效期以订单所示为准。',
  '二、课程、讲义和题库仅供学员本人使用，不得转售、录制或公开传播。',
  `三、开课七日内且学习不足两课时的，${help}申请全额退费；已使用的优惠券不予退还。`,
  '四、因工作或健康原因无法按期学完课程的，可在有效期内申请一次延期；单独购买的题库和试卷不能延期。',
]

/** For question banks, papers and the renewal of a certificate: none has lessons to count. */
const forOthers = [
  '一、所购服务自支付成功之日起开通，有效期以订单所示为准，不能延期。',
  '二、所购内容仅供学员本人使用，不得转售或公开传播。',
  `三、需要退费的，请在开通七日内办理，${help}；已使用的优惠券不予退还。`,
]

const forBooks = [
  '一、教材在填写收货地址后三个工作日内寄出，可在“我的订单”中查看物流。',
  `二、缺页、破损或地址有误的，${help}。`,
]

const forCoins = ['一、澜岳币在支付成功后到账，长期有效。', '二、余额不支持提现，不支持退费。']

/** What a buyer agrees to before paying. */
export function termsOf(world: World, order: Order) {
  if (isRecharge(order)) return forCoins
  const skus = skusOf(world, order)
  if (skus.some(({ courseIds }) => courseIds.length)) return forCourses
  return skus.some(({ isVirtual }) => isVirtual) ? forOthers : forBooks
}
