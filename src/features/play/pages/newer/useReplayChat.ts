import { computed, ref, shallowRef } from 'vue'
import { api } from '@/config/api'
import { request } from '@/core/requests/request'
import type { ChatMessage } from '../../calls'
import type { Item } from '../parts/lesson'

const BLOCK = 50

/** The chat of a replay. Three blocks of it at most are in the view: the present one and its neighbours. */
export function useReplayChat() {
  const messages = shallowRef<(ChatMessage & { index: number })[]>([])
  const block = ref(0)
  /** The last message that was sent before the second that plays. */
  const focused = ref(-1)
  let newest = 0

  const lastBlock = computed(() => Math.ceil(messages.value.length / BLOCK) - 1)
  const visibleChatList = computed(() =>
    messages.value.slice(Math.max(block.value - 1, 0) * BLOCK, (block.value + 2) * BLOCK),
  )

  function resetFocus() {
    block.value = 0
    focused.value = -1
  }

  async function getChatList({ id: chapterId, resourceId: videoId }: Item) {
    const mine = ++newest
    const list = await request.model(api.NewCourse.ZHIBO_PLAN_CHAT_LIST, { chapterId, videoId })
    if (mine !== newest) return
    messages.value = (list ?? []).map((message, index) => ({ ...message, index }))
    resetFocus()
  }

  function followChatPosition(second: number) {
    const target = Math.max(
      0,
      messages.value.findLastIndex(({ watchPoint }) => watchPoint <= second),
    )
    if (!second || target === focused.value) return
    focused.value = target
    block.value = Math.floor(target / BLOCK)
  }

  /** For the learner who has scrolled to an edge. Tells whether there was more. */
  function turnBlock(step: 1 | -1) {
    const hasMore = step > 0 ? block.value < lastBlock.value : block.value >= 2
    if (hasMore) block.value += step
    return hasMore
  }

  return { messages, visibleChatList, focused, getChatList, followChatPosition, turnBlock, resetFocus }
}

export type ReplayChat = ReturnType<typeof useReplayChat>
