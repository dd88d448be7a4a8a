import { flushPromises } from '@vue/test-utils'
import { createPinia, setActivePinia } from 'pinia'
import { expect, test, vi } from 'vitest'
import { usedInPage } from '@/kit/pages/mountPage'
import { request } from '@/core/requests/request'
import { useUserStore } from '@/core/stores/user'
import { loginHelper } from '@/features/account/loginHelper'
import { useCoinRecharge } from './useCoinRecharge'

test('the pack that covers the order is chosen, or the largest, and another choice stays until the balance changes', async () => {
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
  const comeBack = async () => {
    turn(false)
    turn(true)
    await flushPromises()
  }
  await flushPromises()
  expect(used.subsCur.value).toBe(2)

  used.subsCur.value = 0
  await comeBack()
  expect(used.subsCur.value).toBe(0)

  useUserStore().setUserInfo({ lanYueBi: 700 })
  await comeBack()
  expect(used.subsCur.value).toBe(1)
})
