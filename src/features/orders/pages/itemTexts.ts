import { formatPrice } from '@/core/formats/price'
import type { MainOrder, OrderItem } from '../calls'

export const titleOf = ({ tcName, classTypeName }: Pick<OrderItem, 'tcName' | 'classTypeName'>) =>
  classTypeName ? `${tcName}(${classTypeName})` : tcName

/** What an order took, in the unit in which it was paid. */
export const paidText = ({ payWay, paidAmountStr }: MainOrder) =>
  formatPrice(paidAmountStr, payWay === 'Coins' ? { unit: '澜岳币', place: 2 } : {})
