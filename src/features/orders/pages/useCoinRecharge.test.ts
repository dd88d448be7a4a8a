import { flushPromises } from '@vue/test-utils'
import { createPinia, setActivePinia } from 'pinia'
import { expect, test, vi } from 'vitest'
import { usedInPage } from '@/kit/pages/mountPage'
import { request } from '@/core/requests/request'
import { useUserStore } from '@/core/stores/user'
import { loginHelper } from '@/features/account/loginHelper'
import { useCoinRecharge } from './useCoinRecharge'

test('each show chooses the first pack that covers what the order needs, or the first of all', async () => {
  setActivePinia(createPinia())
  vi.spyOn(loginHelper, 'getUserInfo').mockResolvedValue({ token: 'a' })
  const priceList = [300, 500, 900].map((priceAmount) => ({ priceAmount, priceAmountDescp: '' }))
  vi.spyOn(request, 'post').mockResolvedValue({
    resultCode: 'SUCCESS',
    resultMsg: '',
    model: { id: 1, stuBelongClassifyId: '' },
    extraDataMap: { priceList },
  })
  const { used, turn } = usedInPage(useCoinRecharge, 'sub/my/main/lybRecharge/lybRecharge?payLyb=1200')
  await flushPromises()
  const chosen = []
  for (const lanYueBi of [100, 700, 1300]) {
    useUserStore().setUserInfo({ lanYueBi })
    used.subsCur.value = 2
    turn(false)
    turn(true)
    await flushPromises()
    chosen.push(used.subsCur.value)
  }
  expect(chosen).toEqual([0, 1, 0])
})
