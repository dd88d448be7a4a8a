import { expect, it, vi } from 'vitest'
import { request } from '@/core/requests/request'
import { userCache } from '@/core/storage/userCache'
import { findAttempt } from './useAttemptStart'

it.each([
  ['one that goes on', { resultCode: 'SUCCESS', model: { paperLogId: 7 } }, true, 7],
  ['none, by the number 0', { resultCode: 'SUCCESS', model: { paperLogId: 0 } }, true, ''],
  ['none, by a refusal', { resultCode: 'FAIL', model: null }, true, ''],
  ['nothing, without an answer', { resultCode: 'fails', model: null }, true, null],
  ['nothing, once the login has ended', { resultCode: 'NOT_LOGIN', model: null }, false, null],
])('a service tells of %s', async (_, answer, isLoggedIn, attempt) => {
  vi.spyOn(request, 'post').mockResolvedValue({ resultMsg: '', ...answer } as never)
  vi.spyOn(userCache, 'isLoginSync').mockReturnValue(isLoggedIn)
  expect(await findAttempt({ subjectPath: '1:103:163:', paperType: 60, dataId: 1 })).toBe(attempt)
})
