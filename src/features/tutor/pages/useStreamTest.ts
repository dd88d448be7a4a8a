import { nextTick, ref, shallowRef } from 'vue'
import type { SseError } from '@/kit/network/nativeSse'
import { config } from '@/config'
import type { StreamData, StreamMessage } from './stream/lines'

const now = () => new Date().toLocaleTimeString()
const shortened = (text: string) => (text.length > 100 ? `${text.slice(0, 100)}...` : text)

/** The developers' page for trying the stream bridge. */
export function useStreamTest(bridge: () => { reinit: () => void; close: () => void } | null) {
  const question = ref('')
  const data = shallowRef<StreamData>({})
  const isReceiving = ref(false)
  const isConnected = ref(false)
  const retryCount = ref(0)
  const events = ref<{ event: string; data: string; time: string }[]>([])
  const logs = ref<string[]>([])
  let sessionId = ''

  const addLog = (text: string) => void logs.value.push(`[${now()}] ${text}`)
  addLog('页面加载完成')

  function addEvent(event: string, content: string) {
    events.value.push({ event, data: content, time: now() })
    addLog(`[${event}] ${shortened(content)}`)
  }

  function rest(log: string) {
    isConnected.value = isReceiving.value = false
    addLog(log)
  }

  function initSSE(log: string) {
    addLog(log)
    retryCount.value = 0
    data.value = { url: config.stream.test.url, content: question.value || '你好', sessionId }
    void nextTick(() => bridge()?.reinit())
    addLog('SSE请求已发送')
    isReceiving.value = true
  }

  const sendMessage = () => initSSE(`发送问题: ${question.value}`)

  function toggleConnection() {
    if (!isConnected.value) return initSSE('开始连接...')
    bridge()?.close()
    rest('手动断开连接')
  }

  function takeItem({ type, content = '' }: { type?: string; content?: string }) {
    if (type === 'finish') rest('接收完成')
    if (type !== 'session') return
    sessionId = content
    addLog(`获取sessionId: ${content}`)
  }

  function onAIResponse({ content }: StreamMessage) {
    const [list] = /\[.*\]/.exec(content) ?? []
    try {
      for (const item of JSON.parse(list ?? '[]') as unknown[]) takeItem(Object(item))
    } catch {
      addEvent('ai_response', content)
    }
  }

  const listeners = {
    open() {
      addLog('连接已打开')
      isConnected.value = true
    },
    message: ({ content }: StreamMessage) => addEvent('message', content),
    ai_response: onAIResponse,
    error({ code, message }: SseError) {
      addLog(`错误: ${code} - ${message}`)
      isReceiving.value = false
    },
    close: () => rest('连接已关闭'),
    retry: () => addLog(`正在重连... (${++retryCount.value}/5)`),
  }

  const state = { question, data, isReceiving, isConnected, retryCount, events, logs }
  return { ...state, sendMessage, toggleConnection, listeners }
}
