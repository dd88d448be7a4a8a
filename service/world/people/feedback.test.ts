// @vitest-environment node
import { expect, test } from 'vitest'
import { replyTo } from './feedback'

// Each row holds the kind, the chosen type, the text and a fragment that the reply must contain.
// Near twins mark the borders between replies: 澜岳币怎么退款？ wants the coins themselves back and is
// refused, while 用澜岳币买的题库能退吗 is about something bought with them and is sent to after-sales.
// Matching on one word more or less can easily tip one twin into the other's answer.
test.each([
  ['complaint', '其他', '上周申请退款，还没有到账', '申请售后'],
  ['suggestion', '其他', '单独买的题库年卡可以退吗？', '申请售后'],
  ['suggestion', '其他', '我想问怎么退款', '申请售后'],
  ['complaint', '订单与退费', '扣了两次钱', '申请售后'],
  ['suggestion', '功能建议', '我是苹果手机，澜岳币充多了能退吗？', '不支持提现和退费'],
  ['suggestion', '其他', '我要换成安卓手机，澜岳币还能用吗？', '在 iPhone 上购买'],
  ['complaint', '订单与退费', '充错了，怎么申请退费', '不支持提现和退费'],
  ['complaint', '订单与退费', '澜岳币充错了，想退回来', '不支持提现和退费'],
  ['complaint', '订单与退费', '用澜岳币买的题库能退吗', '申请售后'],
  ['suggestion', '其他', '用澜岳币买的课可以退吗？', '申请售后'],
  ['suggestion', '其他', '澜岳币怎么退款？', '不支持提现和退费'],
  ['complaint', '订单与退费', '充值扣了钱，澜岳币没到账，能退吗', '稍后重新打开应用'],
  ['complaint', '课程质量', '上周买的直播课，老师讲得不行，我要退款', '申请售后'],
  ['complaint', '课程质量', '直播课老师讲得不行，能退款吗', '申请售后'],
  ['complaint', '其他', '充错了，能退款吗', '不支持提现和退费'],
  ['complaint', '订单与退费', '昨天充了100，到现在澜岳币都没到', '稍后重新打开应用'],
  ['complaint', '其他', '教材怎么还没发货', '查看物流'],
  ['suggestion', '其他', '书没收到', '查看物流'],
  ['suggestion', '其他', '什么时候发货？', '查看物流'],
  ['suggestion', '其他', '兑换的商品什么时候发货', '“兑换订单”'],
  ['complaint', '服务态度', '老师讲话太快', '提醒了负责的同事'],
  ['suggestion', '其他', '怎么换手机号？', '“微信咨询”'],
  ['suggestion', '其他', '考试多少分及格？', '最新公告'],
  ['suggestion', '其他', '课程过期了怎么办？', '“延期申请”'],
  ['suggestion', '其他', '怎么开发票？', '没有这个按钮的，请在“我的”中'],
  ['suggestion', '其他', 'app老闪退', '说明手机型号'],
  ['suggestion', '其他', '收不到验证码', '说明手机型号'],
  ['suggestion', '题目与解析', '第十二题的图看不清', '需要马上得到答复的问题'],
  ['suggestion', '功能建议', '建议字体能调大，可以吗？', '谢谢你的建议'],
  ['suggestion', '功能建议', '倒计时能不能按我报名的考期来算？', '谢谢你的建议'],
  ['suggestion', '课程内容', '看视频能退后十秒就好了', '谢谢你的反馈'],
  ['suggestion', '课程内容', '看视频怎么退十秒？', '谢谢你的反馈'],
  ['suggestion', '题目与解析', '考试用的阅读题没有中文翻译', '谢谢你的反馈'],
  ['suggestion', '其他', '证书什么时候寄？', '最新公告'],
  ['suggestion', '其他', '考试倒计时不准', '谢谢你的反馈'],
  ['suggestion', '功能建议', '希望快递能选时间', '谢谢你的建议，我们已转给负责的同事。'],
] as const)('customer service replies to a %s under %s by what it says: %s', (kind, typeName, content, reply) => {
  // A fragment is enough here, so the wording around it may change; the last row pins a whole
  // sentence up to its full stop.
  expect(replyTo(kind, typeName, content)).toContain(reply)
})
