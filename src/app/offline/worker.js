/* global BUILD, FILES -- the build writes them in front of this script */
// Keeps the app's own files on the phone, so that it starts without a network. What the services answer is never kept.

const PREFIX = 'app '
const current = PREFIX + BUILD

addEventListener('install', (event) => {
  event.waitUntil(
    caches
      .open(current)
      .then((cache) => cache.addAll(FILES.map((file) => new Request(file, { priority: 'low' }))))
      .then(() => skipWaiting()),
  )
})

addEventListener('activate', (event) => event.waitUntil(Promise.all([forgetOldBuilds(), clients.claim()])))

/** A page that is still open runs on the build before, and may yet open pages of it. */
async function forgetOldBuilds() {
  const builds = (await caches.keys()).filter((name) => name.startsWith(PREFIX))
  await Promise.all(builds.slice(0, -2).map((name) => caches.delete(name)))
}

addEventListener('fetch', (event) => {
  const { origin, pathname } = new URL(event.request.url)
  if (origin !== location.origin) return
  // The name of an asset changes with its content, so neither build gets a file of the other.
  const isAsset = pathname.startsWith('/assets/')
  if (!isAsset && !FILES.includes(pathname)) return
  const kept = caches.match(pathname, isAsset ? {} : { cacheName: current })
  event.respondWith(kept.then((file) => file ?? fetch(event.request)))
})
