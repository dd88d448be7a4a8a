import { flushPromises, mount } from '@vue/test-utils'
import { createPinia, setActivePinia } from 'pinia'
import { beforeEach, expect, it, vi } from 'vitest'
import { usedInPage } from '@/kit/pages/mountPage'
import { api } from '@/config/api'
import { request } from '@/core/requests/request'
import { userCache } from '@/core/storage/userCache'
import type { StreamRecord } from '../../calls'
import ChatMessage from './ChatMessage.vue'
import { useChat } from './useChat'

const get = vi.spyOn(request, 'get')
const post = vi.spyOn(request, 'post')
const isLoginSync = vi.spyOn(userCache, 'isLoginSync')
const success = (model: unknown, extraData?: object) => ({ resultCode: 'SUCCESS', resultMsg: '', model, extraData })

beforeEach(() => {
  setActivePinia(createPinia())
  get.mockReset().mockResolvedValue(success({}))
  post.mockReset().mockResolvedValue(success(null))
  isLoginSync.mockReset().mockReturnValue(true)
})

function openChat() {
  const bridge = { reinit: vi.fn(), close: vi.fn() }
  const { used: chat } = usedInPage(
    () =>
      useChat(
        () => bridge,
        () => null,
      ),
    'chat?stdId=7',
  )
  const hear = (...records: StreamRecord[]) =>
    records.forEach((record) => chat.onSSEMessage({ content: JSON.stringify(record) }))
  async function begin(answerId: string, text: string) {
    await chat.sendMessage('为什么？')
    hear({ type: 'ids', convId: 'c', answerId }, { event: 'workflow_started', taskId: answerId })
    hear({ event: 'message', taskId: answerId, answer: text })
  }
  const finish = () => hear({ event: 'finish', type: 'end' })
  return { chat, bridge, hear, begin, finish }
}

it('stops the answer that grows, although a teacher card came behind it, and drops what follows', async () => {
  const { chat, hear, begin, finish } = openChat()
  await begin('1', '先')
  finish()
  await begin('2', '后')
  post.mockResolvedValue(success({ suggestHuman: 'Y' }))
  await chat.rate(chat.messages.value[1]!, 'No')

  chat.handleSend()
  hear({ event: 'message', taskId: '2', answer: '来' })
  finish()

  expect(chat.messages.value.slice(3)).toMatchObject([{ status: 'stop', content: '后' }, { role: 'teacher' }])
  expect(get).toHaveBeenLastCalledWith(api.AI.AI_STOP, { convId: 'c', answerId: '2' })
  expect(chat.currentData.value['content']).toBe('') // or a bridge that loads late would ask again
})

it('sends a guest to the login and keeps what was typed', () => {
  isLoginSync.mockReturnValue(false)
  const { chat } = openChat()
  chat.input.value = '为什么？'
  chat.handleSend()
  expect(isLoginSync).toHaveBeenLastCalledWith(true)
  expect([chat.messages.value, chat.input.value]).toEqual([[], '为什么？'])
})

it('finds out whether the login has ended when a question gets no answer', async () => {
  userCache.setUserInfo({ token: 'ended' })
  const { chat, begin } = openChat()
  await begin('1', '')
  chat.onSSELost()
  expect(post).toHaveBeenCalledWith(api.User.LOAD_USER_INFO)
})

it('takes only the pieces of its own task, and shows half a tag as text', async () => {
  const { chat, hear, begin } = openChat()
  await begin('1', '<img src=x onerror=')
  hear({ event: 'message', taskId: 'other', answer: '别人的' })
  chat.onSSEMessage({ content: 'no JSON' })
  const shown = mount(ChatMessage, { props: { message: chat.messages.value[1]!, isLast: true } })
  expect(shown.text()).toBe('<img src=x onerror=')
})

it('keeps the turns of a conversation that was left out of the next one', async () => {
  const { chat } = openChat()
  await flushPromises()
  const turns = (convId: string) => success({ datas: [{ content: convId }] }, { convId, shitiId: 7 })
  let answerFirst = () => {}
  get.mockReturnValueOnce(new Promise((resolve) => (answerFirst = () => resolve(turns('first')))))
  get.mockResolvedValueOnce(turns('second'))

  const first = chat.open('first')
  await chat.open('second')
  answerFirst()
  await first

  expect(chat.convId.value).toBe('second')
  expect(chat.messages.value).toMatchObject([{ content: 'second' }])
})

it('asks once more for an opening that failed, but brings back no conversation that the learner has left', async () => {
  const failure = { resultCode: 'fails', resultMsg: '网络不可用', model: null }
  get.mockResolvedValueOnce(failure)
  post.mockResolvedValueOnce(failure)
  const { chat, begin, finish } = openChat()
  await flushPromises()
  expect(chat.opening.value).toBe('failed')

  await begin('1', '答')
  finish()
  chat.newConversation()
  get.mockClear()
  post.mockResolvedValue(success(['讲讲这道题']))
  chat.reload()
  await flushPromises()

  expect(chat.remarks.value).toEqual(['讲讲这道题'])
  expect(chat.opening.value).toBeUndefined()
  expect(get).not.toHaveBeenCalled()
})
