import type { SseError, SseHandle } from '@/kit/network/nativeSse'
import { wire } from '@/kit/network/wire'
import { isOffline } from '@/kit/phone/device'
import type { ScriptCall } from '@/kit/ui/web/webview'
import { withQuery } from '@/config/link'
import { useSSE } from './useSSE'

/** `url` is the address on iOS and Android; all other fields become the query. */
export type StreamData = { url?: string } & Record<string, string | number | boolean | undefined>

/** Read when a stream starts. */
export interface StreamSettings {
  /** The address on HarmonyOS. */
  sseUrl: string
  appId?: string
  token?: string
  data?: StreamData
  autoReconnect?: boolean
}

export interface StreamMessage {
  content: string
  eventId?: string
}

export interface StreamEvents {
  open: []
  message: [message: StreamMessage]
  ai_response: [message: StreamMessage]
  error: [error: SseError]
  close: []
  retry: []
  /** The stream has ended unasked, and nothing will take it up again. */
  lost: []
}

type Tell = <Name extends keyof StreamEvents>(name: Name, ...payload: StreamEvents[Name]) => void

const addressOf = (address: string, data?: StreamData) =>
  withQuery(address, { ...data, url: undefined }, (value) => encodeURIComponent(String(value)))

/** The stream on HarmonyOS. */
export function nativeLine(settings: StreamSettings, tell: Tell) {
  let sseInstance: SseHandle | undefined

  function close() {
    const closed = sseInstance
    sseInstance = undefined
    closed?.close()
  }

  function onClose() {
    tell('close')
    if (sseInstance) tell('lost')
  }

  function onEvent(name: string, content: string, eventId: string) {
    if (['finish', 'message_end', 'close'].includes(name)) close()
    else if (['ids', 'workflow_started'].includes(name)) tell('message', { content })
    else if (name === 'ai_response') tell(name, { content, eventId })
  }

  function initNativeSSE() {
    const { sseUrl, data, appId, token, autoReconnect } = settings
    sseInstance = useSSE({
      url: addressOf(sseUrl, data),
      data: {},
      appId,
      token,
      autoReconnect,
      reconnectInterval: 3000,
      maxRetryCount: 5,
      timeout: 60_000,
      onOpen: () => tell('open'),
      onMessage: (content, _, eventId) => tell('message', { content, eventId }),
      onEvent,
      onError: (error) => tell('error', error),
      onClose,
      onRetry: () => tell('retry'),
    })
  }

  return { start: initNativeSSE, close }
}

interface Post {
  action?: string
  param?: { content?: string; message?: string; willRetry?: boolean }
}

/** The stream on iOS and Android, held by a hidden web page. */
export function webLine(settings: StreamSettings, tell: Tell, evaluate: (...call: ScriptCall) => void) {
  let isLoaded = false
  let delayedStart: number | undefined
  /** Posts come late. Until the page has confirmed each closing, they are those of a stream that was given up. */
  let openClosings = 0

  function fail({ message, willRetry }: Post['param'] = {}) {
    tell('error', { code: 901002, message: message || 'SSE 错误' })
    if (!willRetry) tell('lost')
  }

  function initWebviewSSE() {
    if (!isLoaded) return
    const url = settings.data?.url && wire(settings.data.url)
    if (url && !isOffline()) evaluate('startSSE', { ...settings.data, url })
    else fail({ message: '创建连接失败' })
  }

  function delayInitWebviewSSE() {
    isLoaded = true
    delayedStart = window.setTimeout(initWebviewSSE, 1000)
  }

  function close() {
    clearTimeout(delayedStart)
    if (!isLoaded) return
    openClosings++
    evaluate('closeSSE')
  }

  function hear({ action, param }: Post) {
    if (action === 'sseClose') {
      openClosings = Math.max(0, openClosings - 1)
      return tell('close')
    }
    if (openClosings) return
    if (action === 'sseOpen') tell('open')
    else if (action === 'sseError') fail(param)
    else if (action === 'sseMessage' || action === 'sseIds') {
      tell('message', { content: param?.content ?? '', eventId: '' })
    }
  }

  function onPosts(posts: unknown[]) {
    for (const post of posts) hear(Object(post) as Post)
  }

  return { start: initWebviewSSE, close, onLoad: delayInitWebviewSSE, onPosts }
}
