import { computed, ref } from 'vue'
import { onLoad } from '@/kit/pages/page'
import { api } from '@/config/api'
import { link } from '@/config/link'
import { useAnswer } from '@/core/loading/useAnswer'
import { layer } from '@/core/messages/layer'
import { usePageQuery } from '@/core/navigation/address'
import { route } from '@/core/navigation/route'
import { useSubjectStore } from '@/core/stores/subject'
import { useAnswerStream } from './useAnswerStream'
import { useConversation } from './useConversation'
import { useFollower } from './useFollower'

type Bridge = Parameters<typeof useAnswerStream>[0]['bridge']

/** The chat about one question of the bank. */
export function useChat(bridge: Bridge, list: () => HTMLElement | null) {
  const shitiId = Number(usePageQuery<'/subView/ai/main/aiChat/aiChat'>().stdId) || 0
  const follower = useFollower(list)
  const conversation = useConversation(shitiId, follower.follow)
  const stream = useAnswerStream({ shitiId, conversation, follower, bridge })
  const remarks = useAnswer(api.AI.AI_OPENING_REMARKS, () => ({ subjectPath: useSubjectStore().subjectPath }))
  const input = ref('')

  /** For `ListFooter`: what is still to come before a conversation begins. */
  const opening = computed(() => {
    if (remarks.state.value === 'loading') return 'loading'
    return remarks.isFailed.value || conversation.isLatestMissing.value ? 'failed' : undefined
  })

  onLoad(() => Promise.all([remarks.load(), conversation.continueLatest()]))

  function reload() {
    if (remarks.isFailed.value) void remarks.load()
    if (conversation.isLatestMissing.value) void conversation.continueLatest()
  }

  /** The same button stops an answer that is under way. */
  function handleSend() {
    if (stream.isStreaming.value) return stream.stop()
    const question = input.value.trim()
    void stream.sendMessage(question)
    if (stream.isStreaming.value) input.value = '' // whoever has to log in first finds the question again
  }

  function whenIdle(action: () => void) {
    if (stream.isStreaming.value) layer.info('请等待当前回复完成后方再切换')
    else action()
  }

  function holdWhileStreaming() {
    if (stream.isStreaming.value) follower.hold()
  }

  const listEvents = {
    touchstartPassive() {
      follower.touch(true)
      holdWhileStreaming()
    },
    touchend: () => follower.touch(false),
    touchcancel: () => follower.touch(false),
    wheelPassive: holdWhileStreaming,
  }

  const newConversation = () => whenIdle(conversation.clear)

  function toTeacher() {
    route.toUrl(link('/subView/ai/main/teacher/teacher', { shitiId, convId: conversation.convId.value }))
  }

  const actions = { handleSend, whenIdle, newConversation, toTeacher, reload }
  return { ...conversation, ...stream, ...actions, remarks: remarks.data, opening, input, listEvents }
}
