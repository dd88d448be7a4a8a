import { computed, ref } from 'vue'
import { api } from '@/config/api'
import { ownerChange } from '@/core/exam/ownerChange'
import { usePageList } from '@/core/loading/usePageList'
import { layer } from '@/core/messages/layer'
import { userCache } from '@/core/storage/userCache'
import { useSubjectStore } from '@/core/stores/subject'
import type { ContestKind } from './calls'

export const contestKinds: { text: string; type: ContestKind }[] = [
  { text: '全部', type: '' },
  { text: '每日五题', type: 'mockExam' },
  { text: '月考', type: 'monthlyExam' },
  { text: '模考', type: 'mock' },
]

/** Contests on offer, and those that the learner takes part in. */
export function useMockTab() {
  const view = ref<'offered' | 'own'>('offered')
  const kind = ref<ContestKind>('')
  const isLogin = ref(false)

  const paging = { pageSize: 10, endText: '' }
  const offered = usePageList({ url: api.NewMock.ACTLIST, ...paging })
  const own = usePageList({ url: api.NewMock.MYRECORD_NEW, ...paging })
  const current = computed(() => (view.value === 'own' ? own : offered))

  const isOther = ownerChange(() => [useSubjectStore().subjectPath, view.value, kind.value])

  function load() {
    isLogin.value = userCache.isLoginSync()
    const { subjectPath } = useSubjectStore()
    offered.setParams({ subjectPath })
    own.setParams({ subjectPath, type: kind.value })
    if (view.value === 'own' && !isLogin.value) own.clearList()
    else void (isOther() ? current.value.resetList() : current.value.getList())
  }

  function chooseView(name: typeof view.value) {
    view.value = name
    load()
  }

  function chooseKind(type: ContestKind) {
    kind.value = type
    load()
  }

  async function loadMore() {
    const { list, footer, nextPage } = current.value
    const { length } = list.value
    await nextPage()
    if (footer.value === 'end' && list.value.length === length) layer.info('没有更多考试了')
  }

  const state = computed(() => current.value.state.value)
  return { view, kind, isLogin, offered: offered.list, own: own.list, state, load, loadMore, chooseView, chooseKind }
}
