/** Once opened, the app stays on the phone and starts without a network. */
export function keepOffline() {
  const { serviceWorker } = navigator as Partial<Navigator>
  if (!import.meta.env.PROD || !serviceWorker) return

  const keepFiles = () => void serviceWorker.register('/serviceWorker.js')
  // The first start needs the network for itself.
  if (!serviceWorker.controller) return void setTimeout(keepFiles, 3000)

  keepFiles()
  // A new build serves the next start; one that is there before the splash has gone serves this one.
  serviceWorker.addEventListener('controllerchange', () => {
    if (document.getElementById('splash')) location.reload()
  })
}
