import { computed, ref } from 'vue'
import { onLoad } from '@/kit/pages/page'
import type { api } from '@/config/api'
import { onReturn } from '@/core/loading/onReturn'
import { usePageList } from '@/core/loading/usePageList'
import { readQuery } from '@/core/navigation/address'
import type { DatedWord, DateRange } from '../../calls'
import { openWord } from '../wordBook'

const allDays: DateRange = { startDate: '', endDate: '' }

function byDate(rows: DatedWord[]) {
  const dates = new Set(rows.map(({ dateStr }) => dateStr))
  return [...dates].map((dateStr) => ({ dateStr, words: rows.filter((row) => row.dateStr === dateStr) }))
}

/** Words of the book that the page's query names, under the days on which they were learnt or collected. */
export function useDatedWords(url: typeof api.Word.STUDYLOG | typeof api.Word.COLLECTIONLIST, more = () => ({})) {
  const range = ref(allDays)
  let wordBookId = ''
  const paging = usePageList<string, DatedWord>({
    url,
    param: () => ({ wordBookId, ...range.value, ...more() }),
    pageKey: 'page',
    keyOf: ({ wordId }) => wordId,
    endRule: 'emptyPage',
    endText: '',
  })

  function filter(days = allDays) {
    range.value = days
    void paging.resetList()
  }

  onLoad((query) => {
    wordBookId = readQuery<'/sub/words/main/danci_collect/danci_collect'>(query).id ?? ''
    void paging.getList()
  })
  onReturn(paging.getList)

  return {
    paging,
    groups: computed(() => byDate(paging.list.value)),
    isFiltered: computed(() => Boolean(range.value.startDate)),
    filter,
    bookId: () => wordBookId,
    goDetail: ({ wordId }: DatedWord) => openWord(wordId, wordBookId),
  }
}

export type DatedWords = ReturnType<typeof useDatedWords>
