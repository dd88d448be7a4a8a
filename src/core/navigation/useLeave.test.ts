import { mount } from '@vue/test-utils'
import { expect, it } from 'vitest'
import PageHost from '@/kit/pages/PageHost.vue'
import { getCurrentPages, installStack, navigateBack, openPage } from '@/kit/pages/stack'
import { useLeave } from './useLeave'

it('leaves the page, but never the one that the learner has gone on to', async () => {
  const leavers: (() => void)[] = []
  const view = {
    setup() {
      leavers.push(useLeave())
      return () => null
    },
  }
  const routes = () => getCurrentPages().map(({ route }) => route)
  mount(PageHost)
  await installStack({ pages: [{ path: 'home' }, { path: 'form' }], loadView: async () => view })
  await openPage('/form')
  const [, leaveFirst] = leavers
  await navigateBack()
  await openPage('/form')
  leaveFirst!()
  await navigateBack(0)
  expect(routes()).toEqual(['home', 'form'])
  leavers.at(-1)!()
  await expect.poll(routes).toEqual(['home'])
})
