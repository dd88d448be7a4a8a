/** Once opened, the app stays on the phone and starts without a network. Its files are fetched after `start`. */
export function keepOffline(start: Promise<unknown>) {
  const { serviceWorker } = navigator as Partial<Navigator>
  if (!import.meta.env.PROD || !serviceWorker) return

  void start.then(() => serviceWorker.register('/serviceWorker.js'))
  if (!serviceWorker.controller) return
  // A build that waits since the last start serves this one.
  serviceWorker.addEventListener('controllerchange', () => location.reload())
  void serviceWorker.ready.then(({ waiting }) => waiting?.postMessage('start'))
}

/** Names the files that change with every build. */
const mapIn = (page: Document) => page.querySelector('script[type=importmap]')?.textContent

/** Whether a start would bring another build by now. The site may no longer have the files of this one. */
export async function isOutdated() {
  const response = await fetch('/', { cache: 'no-cache' }).catch(() => null)
  const next = mapIn(new DOMParser().parseFromString((await response?.text()) ?? '', 'text/html'))
  return Boolean(next) && next !== mapIn(document)
}
