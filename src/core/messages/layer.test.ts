import { expect, test } from 'vitest'
import { messages } from '@/kit/ui/dialogs'
import { tellResult } from './layer'

test.each([
  ['FAIL', '故事审核中，不能修改', '故事审核中，不能修改'],
  ['FAIL', '', '网络出错了，请重试'],
  ['SUCCESS', '', '操作成功'],
])('%s with the words "%s" is told as "%s"', (resultCode, resultMsg, told) => {
  tellResult({ resultCode, resultMsg })
  expect(messages.toast?.title).toBe(told)
})
