import { createParser, type EventSourceMessage } from 'eventsource-parser'
import { KitError } from '@/kit/base/error'
import { stream, type StreamAnswer } from './http'

export interface SseError {
  code: number | string
  message: string
}

export interface SseOptions {
  url: string
  /** "name=value|name=value"; a value may hold "=". */
  headers: string
  autoReconnect?: boolean
  /** Milliseconds, as is `timeout`. */
  reconnectInterval?: number
  maxRetryCount?: number
  timeout?: number
  onOpen?: () => void
  /** An event without a name. */
  onMessage?: (data: string, type: 'message', id: string) => void
  onEvent?: (name: string, data: string, id: string) => void
  onError?: (error: SseError) => void
  onClose?: () => void
  onRetry?: () => void
}

export interface SseHandle {
  close: () => void
  isClosed: () => boolean
}

const readHeaders = (text: string) =>
  Object.fromEntries(text.split('|').map((pair) => pair.split(/=(.*)/s, 2))) as Record<string, string>

/** HarmonyOS's own client for server-sent events. After a break it names the last event that came. */
function create(options: SseOptions): SseHandle {
  const { url, autoReconnect, reconnectInterval = 3000, maxRetryCount = 5, timeout } = options
  const closing = new AbortController()
  const isClosed = () => closing.signal.aborted
  let lastId = ''
  let retries = 0
  let timer: ReturnType<typeof setTimeout> | undefined

  function close() {
    if (isClosed()) return
    closing.abort()
    clearTimeout(timer)
    options.onClose?.()
  }

  function onEvent({ event, data, id }: EventSourceMessage) {
    if (isClosed()) return
    lastId = id ?? lastId
    retries = 0
    if (event && event !== 'message') options.onEvent?.(event, data, lastId)
    else options.onMessage?.(data, 'message', lastId)
  }

  /** An answer that is no stream is final. */
  function giveUp(statusCode: number) {
    if (statusCode !== 204) options.onError?.({ code: statusCode, message: 'no event stream' })
    close()
  }

  async function read({ statusCode, contentType, parts }: StreamAnswer) {
    if (statusCode !== 200 || !contentType.startsWith('text/event-stream')) return giveUp(statusCode)
    options.onOpen?.()
    const parser = createParser({ onEvent })
    const decoder = new TextDecoder()
    for await (const part of parts) parser.feed(decoder.decode(part, { stream: true }))
  }

  function reconnect() {
    retries++
    options.onRetry?.()
    void connect()
  }

  async function connect() {
    const headers = { ...readHeaders(options.headers), 'last-event-id': lastId || undefined }
    try {
      await stream({ url, headers, timeout, signal: closing.signal }, read)
    } catch (error) {
      if (!isClosed() && error instanceof KitError)
        options.onError?.({ code: error.code ?? '', message: error.message })
    }
    if (isClosed()) return
    if (autoReconnect && retries < maxRetryCount) timer = setTimeout(reconnect, reconnectInterval)
    else close()
  }

  void connect()
  return { close, isClosed }
}

export const nativeSse = { create }
