/* global BUILD, FILES -- the build writes them in front of this script */
// Keeps the app's own files on the phone, so that it starts without a network. What the services answer is never kept.

const PREFIX = 'app '
const START = '/'
const current = PREFIX + BUILD

/** The name of an asset changes with its content, so no build gets a file of another. */
const isAsset = (path) => path.startsWith('/assets/')

addEventListener('install', (event) => event.waitUntil(keepFiles().then(() => skipWaiting())))

/** The start page comes last: a store without it is that of an update which broke off. */
async function keepFiles() {
  const store = await caches.open(current)
  await store.addAll(FILES.filter((file) => file !== START).map(toRequest))
  const page = await fetch(toRequest(START))
  const named = (await page.clone().text()).match(/\/assets\/[^"]+/g) ?? []
  if (!page.ok || !named.every((file) => FILES.includes(file))) throw new Error('the start page is of another build')
  await store.put(START, page)
}

/** Under any other name than an asset's, the browser may hold a file of the build before: most hosts set no limit. */
const toRequest = (file) => new Request(file, { priority: 'low', cache: isAsset(file) ? 'default' : 'no-cache' })

addEventListener('activate', (event) => event.waitUntil(Promise.all([forgetOldBuilds(), clients.claim()])))

/** A page that is still open runs on the build before, and may yet open pages of it. */
async function forgetOldBuilds() {
  const stores = (await caches.keys()).filter((name) => name.startsWith(PREFIX))
  const older = stores.slice(0, stores.indexOf(current))
  const isWhole = await Promise.all(older.map((cacheName) => caches.match(START, { cacheName })))
  const before = older.findLast((_, index) => isWhole[index])
  await Promise.all(older.filter((name) => name !== before).map((name) => caches.delete(name)))
}

addEventListener('fetch', (event) => {
  const { request } = event
  const { origin, pathname } = new URL(request.url)
  if (origin !== location.origin) return
  if (!isAsset(pathname) && !FILES.includes(pathname)) return
  const kept = caches.match(pathname, isAsset(pathname) ? {} : { cacheName: current })
  event.respondWith(kept.then((file) => file ?? fetch(request, isAsset(pathname) ? {} : { cache: 'no-cache' })))
})
