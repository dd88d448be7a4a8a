import { computed, ref, watch } from 'vue'
import { act } from '@/core/analytics/act'
import { can } from '@/core/edition/edition'
import { userCache } from '@/core/storage/userCache'

const allTabs = [
  { name: '目录', type: 'catalog', event: 'COURSE_PLAY_JIANGYI' },
  { name: '讲义', type: 'textbook', event: 'COURSE_PLAY_JIANGYI' },
  { name: '提问', type: 'ask', event: 'COURSE_PLAY_TIWENS' },
  { name: '笔记', type: 'note', event: 'COURSE_PLAY_BIJI' },
  { name: '课后练习', type: 'homework', event: 'COURSE_PLAY_KEHOU' },
] as const

/** The tabs of the older play page, and the buttons at the foot of each. */
export function useOlderTabs(isTx: boolean) {
  const takesQuestions = can('askQuestions') && !userCache.getPageData('Login.ANDROID_AUDIT_STATUS')
  const tabMenu = allTabs.filter(({ type }) => type !== 'ask' || takesQuestions)
  const tabIndex = ref(0)

  const buttons = computed((): { note?: string; question?: string } => {
    const { type } = tabMenu[tabIndex.value]!
    if (type === 'ask') return { question: '去提问' }
    if (type === 'note' || type === 'homework') return { note: '写笔记' }
    if (!can('askQuestions')) return isTx ? {} : { note: '写笔记' }
    return { note: '笔记', question: takesQuestions ? '提问' : undefined }
  })

  watch(tabIndex, (index) => act.click({ key: tabMenu[index]!.event }))

  return { tabMenu, tabIndex, buttons, takesGrades: can('rateLessons') }
}
