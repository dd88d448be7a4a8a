import { getStorageSync, setStorageSync } from '@/kit/data/storage'
import { link } from '@/config/link'
import { can } from '@/core/edition/edition'
import { route } from '@/core/navigation/route'
import type { Id } from '@/core/requests/calls'
import type { WordPlan } from '../calls'

const bookKey = 'wordBookId_wordBookId'

/** The book of the editions that offer no choice. */
export const fixedBook = 1

export const chosenBook = () => Number(getStorageSync(bookKey)) || 3
export const chooseBook = (wordBookId: number) => setStorageSync(bookKey, wordBookId)
export const currentBook = () => (can('chooseWordBook') ? chosenBook() : fixedBook)

export const busy = '拼命加载中'

/** Where a group of the plan's words is learned. */
export const groupPath = ({ planId, sortType }: Pick<WordPlan, 'planId' | 'sortType'>) =>
  link('/sub/words/main/ravelin_dagang_cihui/ravelin_dagang_cihui', {
    id: planId,
    type: sortType || 'Order',
    forceSort: 1,
  })

export const openWord = (id: Id, wordBookId: Id) =>
  route.toUrl(link('/sub/words/main/danci_detail/danci_detail', { id, wordBookId }))
