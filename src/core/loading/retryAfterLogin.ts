import { hasInjectionContext, inject, watch } from 'vue'
import { pageKey } from '@/kit/pages/page'
import { userCache } from '@/core/storage/userCache'

/**
 * Tries again what has failed for a guest once the page comes back with a learner, and once for each login. What shows
 * the answers of others waits for them (`post`): those that ask again by themselves are loading by then.
 */
export function retryAfterLogin(hasFailed: () => boolean, retry: () => unknown, flush: 'pre' | 'post' = 'pre') {
  const page = hasInjectionContext() ? inject(pageKey, null) : null
  if (!page) return
  const token = () => userCache.getUserInfo()?.token
  let failedWith: string | undefined
  watch(hasFailed, () => (failedWith = token()), { immediate: true, flush: 'sync' })
  watch(
    () => page.visible,
    (isVisible) => {
      if (!isVisible || !hasFailed() || token() === failedWith) return
      failedWith = token()
      retry()
    },
    { flush },
  )
}
