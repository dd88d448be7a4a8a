/* global BUILD, FILES, PARCELS -- the build writes them in front of this script */
// Keeps the app's own files on the phone, so that it starts without a network. What the services answer is never kept.

const PREFIX = 'app '
const START = '/'
const current = PREFIX + BUILD
const types = { js: 'text/javascript', css: 'text/css' }

/** The name of an asset changes with its content, so no build gets a file of another. */
const isAsset = (path) => path.startsWith('/assets/')

addEventListener('install', (event) => event.waitUntil(keepFiles().then(() => skipWaiting(), giveUp)))

/** On a full phone, what broke off would take the room that the next try needs. The browser's own cache has it still. */
async function giveUp(error) {
  await caches.delete(current)
  throw error
}

/** The start page comes last: a store without it is that of an update which broke off. */
async function keepFiles() {
  const store = await caches.open(current)
  const single = FILES.filter((file) => file !== START)
  await Promise.all([...single.map((file) => keepFile(store, file)), ...PARCELS.map((each) => keepParcel(store, each))])
  const page = await fetchFile(START)
  const named = (await page.clone().text()).match(/\/assets\/[^"]+(?="[^:])/g) ?? []
  const known = new Set([...FILES, ...PARCELS.flatMap(({ sizes }) => Object.keys(sizes))])
  // A host may also answer that it is being mended.
  if (!named.length || !named.every((file) => known.has(file))) throw new Error('the start page is of another build')
  await store.put(START, page)
}

/** Only what no build before has kept is fetched. */
async function keepFile(store, file) {
  const kept = isAsset(file) && (await caches.match(file))
  await store.put(file, kept || (await fetchFile(file)))
}

/** Many small files come as one, each behind the other. */
async function keepParcel(store, { path, sizes }) {
  const files = Object.keys(sizes)
  let kept = await Promise.all(files.map((file) => caches.match(file)))
  if (!kept.every(Boolean)) {
    const content = await (await fetchFile(path)).blob()
    let end = 0
    kept = files.map((file) => {
      const type = types[file.split('.').at(-1)]
      return new Response(content.slice(end, (end += sizes[file]), type))
    })
    if (content.size !== end) throw new Error(`${path} isn't whole`)
  }
  await Promise.all(files.map((file, index) => store.put(file, kept[index])))
}

/** Under any other name than an asset's, the browser may hold a file of the build before: most hosts set no limit. */
async function fetchFile(file) {
  const response = await fetch(file, { priority: 'low', cache: isAsset(file) ? 'default' : 'no-cache' })
  const isPage = response.headers.get('content-type')?.startsWith('text/html')
  // Some hosts answer with the start page what they don't have.
  if (!response.ok || (isPage && !/(\/|\.html)$/.test(file))) throw new Error(`${file} didn't come`)
  return response
}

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
