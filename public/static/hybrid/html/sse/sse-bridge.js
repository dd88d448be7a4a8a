/* Holds one stream of server-sent events for the app, and posts whatever happens to it. */
;(() => {
  let source = null

  const post = (action, param = {}) => window.bridge?.postMessage({ action, param }).catch(() => {})

  function addressOf({ url = '', ...fields }) {
    const pairs = Object.entries(fields).map(([name, value]) => `${name}=${encodeURIComponent(value)}`)
    return `${url}${url.includes('?') ? '&' : '?'}${pairs.join('&')}&enableChunked=true`
  }

  /** After a break the browser connects again by itself, and names the last event that came. */
  window.startSSE = (config) => {
    try {
      source = new EventSource(addressOf(config))
      source.addEventListener('open', () => post('sseOpen'))
      source.addEventListener('message', ({ data }) => post('sseMessage', { content: data }))
      source.addEventListener('ids', ({ data }) => post('sseIds', { content: data }))
      source.addEventListener('error', ({ message, target }) =>
        post('sseError', { message: message || 'SSE 连接错误', willRetry: target.readyState !== EventSource.CLOSED }),
      )
    } catch (error) {
      // The browser's own words would quote the address, and with it the login token.
      post('sseError', { message: error instanceof DOMException ? '创建连接失败' : error.message })
    }
  }

  window.closeSSE = () => {
    source?.close()
    source = null
    post('sseClose')
  }

  window.isSSEConnected = () => Boolean(source)

  window.sendToSSE = (data) => post('sseSend', { data })
})()
