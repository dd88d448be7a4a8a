import { getStorageSync, setStorageSync } from '@/kit/data/storage'
import { can } from '@/core/edition/edition'
import { route, type RouteOptions } from '@/core/navigation/route'
import type { Id } from '@/core/requests/calls'
import type { WordPlan } from '../calls'

const bookKey = 'wordBookId_wordBookId'

/** The book of the editions that offer no choice. */
export const fixedBook = 1

export const chosenBook = () => Number(getStorageSync(bookKey)) || 3
export const chooseBook = (wordBookId: number) => setStorageSync(bookKey, wordBookId)
export const currentBook = () => (can('chooseWordBook') ? chosenBook() : fixedBook)

export const busy = '拼命加载中'

export const wordPage = (name: string) => `/sub/words/main/${name}/${name}`

export const studyPage = wordPage('ravelin_dagang_cihui')

export const groupOf = ({ planId, sortType }: Pick<WordPlan, 'planId' | 'sortType'>): RouteOptions => ({
  param: { id: planId, type: sortType || 'Order', forceSort: 1 },
})

export const openWord = (id: Id, wordBookId: Id) => route.toUrl(wordPage('danci_detail'), { param: { id, wordBookId } })
