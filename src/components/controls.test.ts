import { mount } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import { h } from 'vue'
import { goBack } from '@/core/navigation/goBack'
import NavBar from './bars/NavBar.vue'
import TabBar, { type TabItem } from './bars/TabBar.vue'
import CellRow from './forms/CellRow.vue'
import BusEmpty from './states/BusEmpty.vue'
import CommLoadPage from './states/CommLoadPage.vue'

vi.mock('@/core/navigation/goBack', () => ({ goBack: vi.fn() }))

it('leaves the page by the back button unless the page wants to ask first', async () => {
  await mount(NavBar).get('button').trigger('click')
  expect(goBack).toHaveBeenCalledOnce()

  const onBack = vi.fn()
  await mount(NavBar, { props: { onBack } }).get('button').trigger('click')
  expect(onBack).toHaveBeenCalledOnce()
  expect(goBack).toHaveBeenCalledOnce()
})

it('opens a row of a form without sending the form', async () => {
  const onSubmit = vi.fn()
  const form = { render: () => h('form', { onSubmit }, h(CellRow, { title: '市', onClick: () => {} })) }
  await mount(form, { attachTo: document.body }).get('button').trigger('click')
  expect(onSubmit).not.toHaveBeenCalled()
})

it('leads back to the top from the home tab, but only when the page was scrolled', async () => {
  const items: TabItem[] = [
    { text: '精选', icon: 'house', selected: 'house-fill' },
    { text: '题库', icon: 'exam', selected: 'exam-fill' },
  ]
  const bar = mount(TabBar, { props: { items, active: 0 } })
  const [home, bank] = bar.findAll('button')

  await home!.trigger('click')
  expect(bar.emitted('top')).toBeUndefined()

  await bar.setProps({ showTop: true })
  await home!.trigger('click')
  await bank!.trigger('click')
  expect(bar.emitted('top')).toHaveLength(1)
  expect(bar.emitted('change')).toEqual([[0], [0], [1]])
})

it('covers a loading page and keeps it from being dragged', () => {
  expect(mount(CommLoadPage).find('div').exists()).toBe(false)

  const drag = new Event('touchmove', { bubbles: true, cancelable: true })
  mount(CommLoadPage, { props: { show: true } }).element.dispatchEvent(drag)
  expect(drag.defaultPrevented).toBe(true)
})

it('takes bare sizes as px, and shows nothing at all when hidden', () => {
  const slots = { default: '<button>去看看</button>' }
  const empty = mount(BusEmpty, { props: { marginTop: '5', text: '暂无推荐' }, slots })
  expect(empty.attributes('style')).toContain('margin-top: 5px')
  expect(empty.text()).toBe('暂无推荐去看看')

  expect(mount(BusEmpty, { props: { show: false }, slots }).text()).toBe('')
})
