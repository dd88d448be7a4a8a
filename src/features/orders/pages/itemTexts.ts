import type { OrderItem } from '../calls'

export const titleOf = ({ tcName, classTypeName }: OrderItem) =>
  classTypeName ? `${tcName}(${classTypeName})` : tcName
