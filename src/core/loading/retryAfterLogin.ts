import { hasInjectionContext, inject, nextTick, watch } from 'vue'
import { pageKey } from '@/kit/pages/page'
import { userCache } from '@/core/storage/userCache'

/**
 * Tries again what has failed for a guest once the page comes back with a learner, and once for each login. What the page
 * loads in one go comes first. A single answer waits (`last`): by then it is mostly loading with the others.
 */
export function retryAfterLogin(hasFailed: () => boolean, retry: () => unknown, place?: 'last') {
  const page = hasInjectionContext() ? inject(pageKey, null) : null
  if (!page) return
  const token = () => userCache.getUserInfo()?.token
  let failedWith: string | undefined
  watch(hasFailed, () => (failedWith = token()), { immediate: true, flush: 'sync' })
  watch(
    () => page.visible,
    async (isVisible) => {
      if (isVisible && place === 'last') await nextTick()
      if (!isVisible || !hasFailed() || token() === failedWith) return
      failedWith = token()
      retry()
    },
    { flush: 'post' },
  )
}
