/*
 * Supplies the list of what the app collects, from the page data if an earlier visit left it
 * there, and otherwise from the service.
 */
import { computed, ref, shallowRef } from 'vue'
import { onLoad } from '@/kit/pages/page'
import { appConfigService } from '@/core/edition/appConfigService'
import { userCache } from '@/core/storage/userCache'
import type { PrivacyList } from '../../calls'

declare module '@/core/storage/userCache' {
  interface PageData {
    'Privacy.SYS_PARAM': PrivacyList
  }
}

/** What the app collects. It is asked for once in a run, or again after that failed. */
export function usePrivacyList() {
  const list = shallowRef(userCache.getPageData('Privacy.SYS_PARAM'))
  // Starts as true, so the page doesn't read as failed before the first load has begun.
  const isLoading = ref(true)

  async function load() {
    if (list.value) return
    isLoading.value = true
    const answer = (await appConfigService.getSysParam()) as PrivacyList | null
    isLoading.value = false
    // An answer without categories is not kept. The state becomes "failed", and calling `load`
    // again asks anew.
    if (!answer?.categories) return
    list.value = answer
    userCache.setPageData('Privacy.SYS_PARAM', answer)
  }

  onLoad(load)
  return { list, load, state: computed(() => (list.value ? undefined : isLoading.value ? 'loading' : 'failed')) }
}
