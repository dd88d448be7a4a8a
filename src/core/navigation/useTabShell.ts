import { storeToRefs } from 'pinia'
import { onMounted, useTemplateRef, watch } from 'vue'
import { onHide, onPageScroll, onPullDownRefresh, onReachBottom, onShow, onUnload, usePage } from '@/kit/pages/page'
import { userCache } from '@/core/storage/userCache'
import { useSubjectStore } from '@/core/stores/subject'
import { useUserStore } from '@/core/stores/user'

/** What the content of a tab page may expose: its page tells it of these events. */
export interface TabBody {
  kitOnLoad?: (options: object) => void
  kitOnShow?: () => void
  kitOnHide?: () => void
  kitOnUnload?: () => void
  kitOnReachBottom?: () => void
  kitOnPageScroll?: (event: { scrollTop: number }) => void
  kitOnPullDownRefresh?: () => void
}

interface ShellOptions {
  /** Another exam loads the body anew. */
  followsExam?: boolean
  /** The body is told to unload each time its tab is left. */
  unloadsOnHide?: boolean
}

/**
 * A tab page is a shell around one of two bodies: `<NewerBody v-if="isNewer" ref="body" />`, else the older one. A
 * body that comes while the page is open (in the other's place, or by `import()`) is shown, not loaded, as is one whose
 * learner logs in or out.
 */
export function useTabShell({ followsExam, unloadsOnHide }: ShellOptions = {}) {
  const { isNewSystem: isNewer, subjectExam } = storeToRefs(useSubjectStore())
  const { userInfo } = storeToRefs(useUserStore())
  const { visible } = usePage()
  const body = useTemplateRef<TabBody>('body')
  const load = () => body.value?.kitOnLoad?.({})

  onShow(() => body.value?.kitOnShow?.())
  onHide(() => {
    body.value?.kitOnHide?.()
    if (unloadsOnHide) body.value?.kitOnUnload?.()
  })
  onUnload(() => body.value?.kitOnUnload?.())
  onReachBottom(() => body.value?.kitOnReachBottom?.())
  onPageScroll((event) => body.value?.kitOnPageScroll?.(event))
  onPullDownRefresh(() => body.value?.kitOnPullDownRefresh?.())

  // The store tells when somebody logs in or out, the cache who is logged in.
  const learner = () => userInfo.value && userCache.getUserInfo()?.token
  onMounted(() => {
    load()
    // A getter: with a shallow ref among its sources the watcher would also run when nothing has changed.
    watch([() => body.value, learner], () => visible.value && body.value?.kitOnShow?.(), { flush: 'post' })
  })
  if (followsExam) watch(subjectExam, load, { deep: true, flush: 'post' })
  return { isNewer }
}
