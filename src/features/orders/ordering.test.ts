import { expect, it, vi } from 'vitest'
import { request } from '@/core/requests/request'
import { askUnpaid } from './ordering'

it.each([
  ['Paying', 'SUCCESS'],
  ['PartPayed', 'SUCCESS'],
  ['Payed', 'Payed'],
  ['Cancel', 'Cancel'],
])('an order in the state "%s" is answered by "%s"', async (status, resultCode) => {
  const model = { mainOrder: { status, statusName: '已支付' } }
  vi.spyOn(request, 'post').mockResolvedValue({ resultCode: 'SUCCESS', resultMsg: '成功', model } as never)
  expect(await askUnpaid('1')).toMatchObject({ resultCode })
})
