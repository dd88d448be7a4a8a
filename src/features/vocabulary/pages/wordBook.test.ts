import { createPinia, setActivePinia } from 'pinia'
import { expect, it } from 'vitest'
import { userCache } from '@/core/storage/userCache'
import { chooseBook, chosenBook } from './wordBook'

it('keeps the word book of each learner who shares the phone', () => {
  setActivePinia(createPinia())
  userCache.setUserInfo({ token: 'one', id: 1 })
  chooseBook(2)
  userCache.setUserInfo({ token: 'other', id: 2 })
  expect(chosenBook()).toBe(3)
  userCache.setUserInfo({ token: 'one', id: 1 })
  expect(chosenBook()).toBe(2)
})
