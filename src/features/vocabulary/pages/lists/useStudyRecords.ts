import { computed, ref, watch } from 'vue'
import { onLoad } from '@/kit/pages/page'
import { showToast } from '@/kit/ui/dialogs'
import { api } from '@/config/api'
import { link } from '@/config/link'
import { expectSuccess } from '@/core/loading/withLoading'
import { layer } from '@/core/messages/layer'
import { readQuery } from '@/core/navigation/address'
import { route } from '@/core/navigation/route'
import { request } from '@/core/requests/request'
import { busy } from '../wordBook'
import { useDatedWords } from './useDatedWords'

export const tabs = [
  { name: '复习中', wordState: 'Review', emptyText: '还没有已学习的单词' },
  { name: '复习完成', wordState: 'Finish', emptyText: '还没有完成复习的单词' },
  { name: '太简单', wordState: 'Easy', emptyText: '还没有已标熟的单词' },
] as const

export function useStudyRecords() {
  const tabIndex = ref(0)
  const tab = computed(() => tabs[tabIndex.value]!)
  const words = useDatedWords(api.Word.STUDYLOG, () => ({ wordState: tab.value.wordState }))
  const { paging } = words
  const isEditing = ref(false)
  const isAllChosen = ref(false)
  /** The words whose box differs from what "选择全部" says. */
  const flipped = ref(new Set<number>())
  /** The mark that the learner is being asked about. */
  const asked = ref<'Non' | 'Easy'>()
  let planId = ''

  const isTicked = (wordId: number) => isAllChosen.value !== flipped.value.has(wordId)
  const checkboxChange = (wordId: number) => flipped.value.delete(wordId) || flipped.value.add(wordId)
  const choiceAll = () => (isAllChosen.value = !isAllChosen.value)
  watch([isAllChosen, isEditing, tabIndex, words.isFiltered], () => flipped.value.clear(), { flush: 'sync' })

  function bianji() {
    isEditing.value = !isEditing.value
    isAllChosen.value = false
  }

  function sectionChange(index: number) {
    tabIndex.value = index
    words.filter()
  }

  async function markWord(wordState: 'Non' | 'Easy') {
    const wordIds = paging.list.value
      .map(({ wordId }) => wordId)
      .filter(isTicked)
      .join(',')
    if (!wordIds) {
      asked.value = undefined
      return layer.info('请选择单词')
    }
    const call = request.post(api.Word.MARKWORD, { wordBookId: words.bookId(), wordIds, wordState })
    if (!(await expectSuccess(busy, call))) return
    asked.value = undefined
    bianji()
    void paging.resetList()
    showToast({ title: '操作成功！', icon: 'success', duration: 1000 })
  }

  const fuxi = (reviewDate: string) =>
    route.toUrl(link('/sub/words/main/ravelin_dagang_cihui/ravelin_dagang_cihui', { id: planId, reviewDate }))

  onLoad((query) => (planId = readQuery<'/sub/words/main/study_recoder/study_recoder'>(query).planId ?? ''))

  return {
    tabIndex,
    tab,
    words,
    isEditing,
    asked,
    isTicked,
    checkboxChange,
    choiceAll,
    bianji,
    sectionChange,
    markWord,
    fuxi,
  }
}
