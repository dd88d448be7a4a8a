import { nextTick, reactive, ref, shallowRef } from 'vue'
import { config } from '@/config'
import { api } from '@/config/api'
import { layer } from '@/core/messages/layer'
import type { Id } from '@/core/requests/calls'
import { request } from '@/core/requests/request'
import { userCache } from '@/core/storage/userCache'
import { useSubjectStore } from '@/core/stores/subject'
import { loginHelper } from '@/features/account/loginHelper'
import type { StreamRecord } from '../../calls'
import type { StreamData, StreamMessage } from '../stream/lines'
import type { AiMessage } from './messages'
import type { Conversation } from './useConversation'
import type { Follower } from './useFollower'

export const streamUrl = `${config.hosts.streamUrl}/${api.AI.AI_ANSWER_STREAM}`

interface Surroundings {
  shitiId: Id
  conversation: Conversation
  follower: Pick<Follower, 'follow' | 'catchUp'>
  bridge: () => { reinit: () => void; close: () => void } | null
}

function readRecord(text: string): StreamRecord {
  try {
    return Object(JSON.parse(text)) as StreamRecord
  } catch {
    return {}
  }
}

/** Asks, and writes the answer into the conversation while it comes. */
export function useAnswerStream({ shitiId, conversation, follower, bridge }: Surroundings) {
  const { convId, isStarted, messages, suggestions } = conversation
  const isStreaming = ref(false)
  /** The entry that is being written. It need not be the last: a teacher's card can come behind it. */
  let answer: AiMessage | undefined
  let lastAnswerId = ''

  const dataOf = (content: string): StreamData => ({
    url: streamUrl,
    content,
    convId: convId.value,
    shitiId,
    subjectPath: useSubjectStore().subjectPath,
    [config.token]: userCache.getUserInfo()?.token ?? '',
    enableChunked: true,
  })
  const currentData = shallowRef(dataOf(''))

  async function sendMessage(question: string, { isRegenerated = false } = {}) {
    suggestions.value = []
    if (!question || isStreaming.value || !userCache.isLoginSync(true)) return
    if (!isRegenerated) messages.value.push({ role: 'user', content: question })
    const entry = reactive<AiMessage>({ role: 'assistant', content: '', status: 'loading', isRegenerated })
    messages.value.push((answer = entry))
    isStarted.value = isStreaming.value = true
    follower.catchUp()
    bridge()?.close()
    currentData.value = dataOf(question)
    await nextTick() // the bridge reads the question from its props
    if (answer === entry) bridge()?.reinit()
  }

  function regenerate() {
    const question = messages.value.findLast(({ role }) => role === 'user')
    return sendMessage(question?.content ?? '', { isRegenerated: true })
  }

  function end(status: 'completed' | 'stop') {
    bridge()?.close()
    if (answer) answer.status = status
    answer = undefined
    isStreaming.value = false
    // A bridge page that loads late starts by itself, with whatever stands here.
    currentData.value = dataOf('')
  }

  function stop() {
    end('stop')
    if (convId.value && lastAnswerId) void request.get(api.AI.AI_STOP, { convId: convId.value, answerId: lastAnswerId })
  }

  /** Nothing more will come, so the learner isn't left waiting: the answer can be asked for again. */
  function onSSELost() {
    if (!answer) return
    if (answer.status === 'completed') return void finish(answer)
    stop()
    layer.info('连接失败，请稍后重新回答')
    void loginHelper.refreshLearner() // a stream can't say that the login has ended
  }

  async function finish(entry: AiMessage) {
    end('completed')
    follower.catchUp()
    const { convId = '', answerId = '' } = entry
    const offered = await request.model(api.AI.AI_SUGGESTED_QUESTIONS, { convId, answerId })
    if (!offered || messages.value.findLast(({ role }) => role === 'assistant') !== entry) return
    suggestions.value = offered
    follower.follow()
  }

  function takeIds(entry: AiMessage, ids: StreamRecord) {
    convId.value = ids.convId ?? convId.value
    lastAnswerId = ids.answerId ?? lastAnswerId
    Object.assign(entry, { convId: convId.value, answerId: ids.answerId, questId: ids.questId })
  }

  function append(entry: AiMessage, { taskId, answer: piece = '' }: StreamRecord) {
    if (taskId === entry.taskId) Object.assign(entry, { content: entry.content + piece, status: 'streaming' })
  }

  function onSSEMessage({ content }: StreamMessage) {
    if (!answer) return bridge()?.close() // the bridge once starts by itself, with an empty question
    const record = readRecord(content)
    const { type, event, taskId } = record
    if (type === 'ids') takeIds(answer, record)
    else if (event === 'workflow_started') Object.assign(answer, { taskId, content: '' })
    else if (event === 'message') append(answer, record)
    else if (event === 'message_end' && taskId === answer.taskId) answer.status = 'completed'
    else if (event === 'finish' && type === 'end') void finish(answer)
    follower.follow()
  }

  return { isStreaming, currentData, sendMessage, regenerate, stop, onSSEMessage, onSSELost }
}
