import { createPinia, setActivePinia } from 'pinia'
import { beforeEach, expect, it, vi } from 'vitest'
import { defineAsyncComponent, defineComponent, h, nextTick } from 'vue'
import { mountPage } from '@/kit/pages/mountPage'
import { userCache } from '@/core/storage/userCache'
import { useSubjectStore } from '@/core/stores/subject'
import { useUserStore } from '@/core/stores/user'
import { useTabShell } from './useTabShell'

let told: string[] = []

const body = (name: string) =>
  defineComponent({
    setup(_props, { expose }) {
      const events = ['Load', 'Show', 'Hide', 'Unload', 'PullDownRefresh']
      expose(Object.fromEntries(events.map((event) => [`kitOn${event}`, () => told.push(`${name} ${event}`)])))
      return () => null
    },
  })

const [Newer, Older] = [body('newer'), body('older')]

const tabPage = (options?: Parameters<typeof useTabShell>[0]) =>
  defineComponent({
    setup() {
      const { isNewer } = useTabShell(options)
      return () => h(isNewer.value ? Newer : Older, { ref: 'body' })
    },
  })

beforeEach(() => {
  setActivePinia(createPinia())
  told = []
})

it('tells the body of its page what happens to it, in order', () => {
  const { tell } = mountPage(tabPage())
  tell('pullDownRefresh')
  tell('reachBottom')
  tell('hide')
  expect(told).toEqual(['newer Load', 'newer Show', 'newer PullDownRefresh', 'newer Hide'])
})

it('shows the body that takes the place of the other', async () => {
  mountPage(tabPage())
  told = []
  useSubjectStore().isNewSystem = false
  await nextTick()
  expect(told).toEqual(['older Show'])
})

it('shows a body that comes by import once it is there', async () => {
  const Late = defineAsyncComponent(async () => Older)
  mountPage(
    defineComponent(() => {
      useTabShell()
      return () => h(Late, { ref: 'body' })
    }),
  )
  await vi.waitFor(() => expect(told).toEqual(['older Show']))
})

it('shows the body again to a learner whose login took until the tab was back', async () => {
  mountPage(tabPage())
  told = []
  userCache.setUserInfo({ token: 'new' })
  useUserStore().setUserInfo({ token: 'new' })
  await nextTick()
  expect(told).toEqual(['newer Show'])

  // Home fetches the record at every show, so this would never end.
  useUserStore().setUserInfo({ token: 'new', nickName: '林晚晴' })
  await nextTick()
  expect(told).toEqual(['newer Show'])
})

it('loads anew for another exam, and unloads when it is left, where a tab wants that', async () => {
  const { tell } = mountPage(tabPage({ followsExam: true, unloadsOnHide: true }))
  told = []
  useSubjectStore().setSubjectExam({ classifyId: '1:103:164:' })
  await nextTick()
  tell('hide')
  expect(told).toEqual(['newer Load', 'newer Hide', 'newer Unload'])
})
