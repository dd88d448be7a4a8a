/*
 * Runs the account choice on ciphers that the test makes with its own key, and watches which
 * player call gets the plain values.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { polyvVod } from '@/kit/video/players'
import { config } from '@/config'
import { aesEncrypt } from '@/core/requests/crypto'
import { setPolyvAccount } from './polyvAccount'

const { polyvSetKey, polyvSubSet } = config
afterEach(() => void Object.assign(config, { polyvSetKey, polyvSubSet }))

test('hands over the deciphered account that a course needs, and none that the edition lacks', () => {
  const main = vi.spyOn(polyvVod, 'setToken')
  const sub = vi.spyOn(polyvVod, 'setSubAccountConfig')
  const key = 'ABCDEFGH12345678'
  const [appId, secretKey, userId] = ['app', 'secret', 'school'].map((text) => aesEncrypt(text, key))
  Object.assign(config, { polyvSetKey: key, polyvSubSet: { appId, secretKey, userId } })

  // With the key now set, only a blank field in the main group can hold this call back, so the
  // test needs a configuration without a complete main account.
  setPolyvAccount('')
  setPolyvAccount('yk')
  expect(main).not.toHaveBeenCalled()
  expect(sub.mock.calls).toEqual([[{ appId: 'app', secretKey: 'secret', userId: 'school' }]])
})
