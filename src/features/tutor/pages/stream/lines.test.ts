import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { useWireTable } from '@/kit/network/wire'
import { webLine } from './lines'

beforeEach(() => {
  vi.useFakeTimers()
  useWireTable({ base: 'http://local/@w', hosts: ['ai.example'] })
})
afterEach(() => void vi.useRealTimers())

function openLine() {
  const [tell, evaluate] = [vi.fn(), vi.fn()]
  const line = webLine({ sseUrl: '', data: { url: 'https://ai.example/stream', content: '问' } }, tell, evaluate)
  return { line, tell, evaluate }
}

it('starts once, a second after its page has loaded, whatever was wished before', () => {
  const { line, evaluate } = openLine()
  line.close()
  line.start()
  line.onLoad()
  expect(evaluate).not.toHaveBeenCalled()
  vi.advanceTimersByTime(1000)
  expect(evaluate.mock.calls).toEqual([['startSSE', { url: 'http://local/@w/main/ai.example/stream', content: '问' }]])
})

it('after a restart tells nothing of the stream before, and does not start again by itself', () => {
  const { line, tell, evaluate } = openLine()
  const message = (content: string) => ({ action: 'sseMessage', param: { content } })
  line.onLoad()
  line.close()
  line.start()
  line.onPosts([{ action: 'sseOpen' }, message('old'), { action: 'sseClose' }, null, message('new')])
  vi.advanceTimersByTime(1000)
  expect(tell.mock.calls).toEqual([['close'], ['message', { content: 'new', eventId: '' }]])
  expect(evaluate.mock.calls.map(([name]) => name)).toEqual(['closeSSE', 'startSSE'])
})
