import { tradeNoOf } from '../../service/world/shop/orders'
import { visits } from '../support/visit'

const unpaid = { query: { tradeNo: tradeNoOf({ id: 9011 }) } }
const iPhone = { phone: { platform: 'ios' } } as const

export default visits({
  'subView/course/main/payInfo/payInfo': unpaid,
  'sub/course/main/payInfo/payInfo': unpaid,
  'subView/my/main/orderList/orderList': {},
  'sub/my/main/orderList/orderList': { query: { menuCur: 2 } },
  'subView/my/main/couponList/couponList': {},
  'sub/my/main/couponList/couponList': {},
  'subView/my/main/lybRecharge/lybRecharge': iPhone,
  'sub/my/main/lybRecharge/lybRecharge': { ...iPhone, query: { payLyb: 29_800 } },
  'sub/my/main/orderConfirmation/orderConfirmation': { ...iPhone, query: { skuId: 5219, virtualGoods: 'N' } },
  'sub/my/main/logisticsInformation/logisticsInformation': { query: { orderId: 9008 } },
  'sub/my/main/balance/balance': iPhone,
})
