import { expect, test } from 'vitest'
import { ref } from 'vue'
import type { AnswerState } from '@/core/loading/useAnswer'
import { coverOf } from './coverOf'

const answer = () => ({ data: ref<object>(), state: ref<AnswerState>('loading') })

test('a report shows once all its figures have come, and then stays while one is asked for again', () => {
  const [lead, other] = [answer(), answer()]
  const cover = coverOf(lead, [other])
  Object.assign(lead.data, { value: {} })
  lead.state.value = undefined
  expect(cover.value).toBe('loading')
  other.state.value = 'failed'
  expect(cover.value).toBeUndefined()
  other.state.value = 'loading'
  expect(cover.value).toBeUndefined()
})
