import { flushPromises } from '@vue/test-utils'
import { createPinia, setActivePinia } from 'pinia'
import { expect, test, vi } from 'vitest'
import { usedInPage } from '@/kit/pages/mountPage'
import { request } from '@/core/requests/request'
import { useUserStore } from '@/core/stores/user'
import { loginHelper } from '@/features/account/loginHelper'
import { useCoinRecharge } from './useCoinRecharge'

test('the chosen pack stays until the balance is another', async () => {
  setActivePinia(createPinia())
  vi.spyOn(loginHelper, 'getUserInfo').mockResolvedValue({ token: 'a' })
  const priceList = [300, 500, 900].map((priceAmount) => ({ priceAmount, priceAmountDescp: '' }))
  vi.spyOn(request, 'post').mockResolvedValue({
    resultCode: 'SUCCESS',
    resultMsg: '',
    model: { id: 1, stuBelongClassifyId: '' },
    extraDataMap: { priceList },
  })
  const { used, turn } = usedInPage(useCoinRecharge, 'sub/my/main/lybRecharge/lybRecharge?payLyb=500')
  const comeBack = async () => {
    turn(false)
    turn(true)
    await flushPromises()
  }
  await flushPromises()
  expect(used.subsCur.value).toBe(1)

  used.subsCur.value = 2
  await comeBack()
  expect(used.subsCur.value).toBe(2)

  useUserStore().setUserInfo({ lanYueBi: 300 })
  await comeBack()
  expect(used.subsCur.value).toBe(0)
})
