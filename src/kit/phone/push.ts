/** In a browser, pushed messages reach the app through its service worker. */
export function onPushMessage(listener: (message: unknown) => void) {
  navigator.serviceWorker?.addEventListener('message', ({ data }) => data?.push && listener(data.push))
}
