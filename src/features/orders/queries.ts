import type { Id, YesNo } from '@/core/requests/calls'

declare module '@/config/link' {
  interface PageQueries {
    '/sub/course/main/payInfo/payInfo': { tradeNo: string }
    '/sub/my/main/orderList/orderList': { menuCur?: Id }
    '/sub/my/main/orderConfirmation/orderConfirmation': { skuId: Id; virtualGoods?: YesNo; isOldApi?: YesNo }
    '/sub/my/main/logisticsInformation/logisticsInformation': { orderId?: Id; emailNo?: string }
    '/sub/my/main/lybRecharge/lybRecharge': { payLyb?: number }
    '/subView/course/main/payInfo/payInfo': { tradeNo: string }
    '/subView/my/main/orderList/orderList': { menuCur?: Id }
  }
}
