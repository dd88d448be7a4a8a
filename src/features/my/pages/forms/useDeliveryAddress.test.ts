/*
 * Mounts the address form in a page with a query and checks what a double tap on its button sends.
 * The query turns off loading the stored address, so the regions and the save are the only
 * requests.
 */
import { flushPromises } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import { on } from '@/kit/base/bus'
import { usedInPage } from '@/kit/pages/mountPage'
import { api } from '@/config/api'
import { request } from '@/core/requests/request'
import { useDeliveryAddress } from './useDeliveryAddress'

it('hands a task the address that it came with, and saves once for a double tap', async () => {
  // No request succeeds here: without regions, the area code from the query stays in the form.
  const post = vi
    .spyOn(request, 'post')
    .mockResolvedValue({ resultCode: 'fails', resultMsg: '网络异常', model: null, extraDataMap: {} })
  const heard = vi.fn()
  on('taskAddress', heard)
  // `%26` must arrive as "&". The masked phone passes the check and isn't sent.
  const query =
    'needEmit=true&needGetUserAdd=false&taskId=7&areaCode=310104&address=A%26B&receiver=Lin&phone=138****0001'
  const { used } = usedInPage(useDeliveryAddress, `/subView/my/main/address/address?${query}`)
  await flushPromises()
  // The second call starts while the first is still waiting, so `useSave` turns it down before
  // `send` runs.
  await Promise.all([used.submitInfo(), used.submitInfo()])

  expect(heard).toHaveBeenCalledExactlyOnceWith(expect.objectContaining({ taskId: '7', addr: 'A&B' }))
  expect(post.mock.calls).toEqual([
    [api.NewUser.ADDRESS_ALL, { parentCode: 0 }],
    [api.User.SAVE_RECV_ADDR, { areaCode: '310104', receiver: 'Lin', addr: 'A&B' }],
  ])
})
