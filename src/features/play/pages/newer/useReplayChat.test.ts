import { expect, it, vi } from 'vitest'
import { request } from '@/core/requests/request'
import { useReplayChat } from './useReplayChat'

/** A message every second, from the tenth on. */
async function chatOf(length: number) {
  vi.spyOn(request, 'model').mockResolvedValue(Array.from({ length }, (_, at) => ({ watchPoint: at + 10 })) as never)
  const chat = useReplayChat()
  await chat.getChatList({ id: 1, resourceId: 2, chapterTitle: '' })
  return { ...chat, range: () => [0, -1].map((at) => chat.visibleChatList.value.at(at)!.index) }
}

it('moves its window by one block at an edge, as long as there is one', async () => {
  const chat = await chatOf(120)
  expect([chat.turnBlock(-1), chat.range()]).toEqual([false, [0, 99]])
  expect([chat.turnBlock(1), chat.range()]).toEqual([true, [0, 119]])
  expect([chat.turnBlock(1), chat.range()]).toEqual([true, [50, 119]])
  expect(chat.turnBlock(1)).toBe(false)
})

it.each([
  [5, 0, [0, 99]],
  [135, 125, [50, 199]],
  [900, 299, [200, 299]],
])('at second %i shows message %i', async (second, focused, range) => {
  const chat = await chatOf(300)
  chat.followChatPosition(second)
  expect([chat.focused.value, chat.range()]).toEqual([focused, range])
})
