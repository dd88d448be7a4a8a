import { computed, ref, watch, type Ref } from 'vue'
import { userCache } from '@/core/storage/userCache'
import { useCommStore } from '@/core/stores/comm'
import { keyOf, type Item } from '../parts/lesson'
import { useReplayChat } from './useReplayChat'

type TabName = '目录' | '问答' | '笔记' | '讨论区'

/** The tabs under the player. The last is there while a replay has a chat, and follows the film while it is seen. */
export function usePlayTabs(current: Ref<Item | undefined>, isReplay: boolean, isFull: Ref<boolean>) {
  const comm = useCommStore()
  const chat = useReplayChat()
  const tabIndex = ref(0)

  const tabs = computed(() => {
    const names: TabName[] = userCache.getPageData('Login.ANDROID_AUDIT_STATUS')
      ? ['目录', '笔记']
      : ['目录', '问答', '笔记', ...(chat.messages.value.length ? (['讨论区'] as const) : [])]
    return names.map((name) => ({ name, isNew: name === '讨论区' && !comm.playChatTip }))
  })
  const tabName = computed(() => tabs.value[tabIndex.value]?.name)
  const showsChat = computed(() => tabName.value === '讨论区' && !isFull.value)

  watch(
    () => current.value && keyOf(current.value),
    () => isReplay && chat.getChatList(current.value!),
  )
  watch(tabName, (name) => name || (tabIndex.value = 0))
  watch(showsChat, (shows) => {
    if (!shows) return
    chat.resetFocus()
    comm.setPlayChatTip(true)
  })

  const onPosition = (second: number) => showsChat.value && chat.followChatPosition(second)

  return { tabs, tabIndex, tabName, chat, onPosition }
}
