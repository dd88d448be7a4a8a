import { flushPromises, mount, type VueWrapper } from '@vue/test-utils'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { defineComponent, h, onMounted, ref } from 'vue'
import { onBackPress, onHide, onLoad, onReady, onShow, onUnload, usePage } from './page'
import PageHost from './PageHost.vue'
import * as stack from './stack'

let events: string[] = []
let keptOpen = ''
let host: VueWrapper

const Part = defineComponent({
  setup() {
    const { route } = usePage().page
    onLoad(({ id }) => events.push(`${route} part load ${id}`))
    return () => null
  },
})

const View = defineComponent({
  setup() {
    const { route } = usePage().page
    const say = (event: string) => events.push(`${route} ${event}`)
    const late = ref(false)
    onLoad(({ id }) => say(`load ${id}`))
    onShow(() => say('show'))
    onReady(() => say('ready'))
    onHide(() => say('hide'))
    onUnload(() => say('unload'))
    onBackPress(() => keptOpen === route)
    onMounted(() => (late.value = true))
    return () => late.value && h(Part)
  },
})

const options: stack.StackOptions = {
  pages: [
    { path: 'home', tab: '首页' },
    { path: 'my', tab: '我的' },
    ...['a', 'b', 'slow', 'broken'].map((path) => ({ path })),
  ],
  async loadView({ path }) {
    if (path === 'broken') throw new Error('offline')
    if (path === 'slow') await new Promise((resolve) => setTimeout(resolve, 50))
    return View
  },
  secretKeys: ['token'],
}

const routes = () =>
  stack
    .getCurrentPages()
    .map(({ route }) => route)
    .join(' ')

beforeEach(async () => {
  history.replaceState(null, '', '/')
  await stack.installStack(options)
  host = mount(PageHost)
  await flushPromises()
  events = []
  keptOpen = ''
})
afterEach(() => host.unmount())

it('tells pages, and what is in them, of their life in order', async () => {
  await stack.openPage('/a?id=1')
  await stack.redirectTo('/b?id=2')
  await stack.navigateBack()
  expect(events.join(', ')).toBe(
    'home hide, a load 1, a show, a ready, a part load 1, a hide, a unload, ' +
      'b load 2, b show, b ready, b part load 2, b hide, b unload, home show',
  )
})

it.each<[string, () => Promise<unknown>, string]>([
  ['opens each page of a double call', () => Promise.all([stack.openPage('a'), stack.openPage('a')]), 'home a a'],
  ['goes back no further than the first page', () => stack.openPage('a').then(() => stack.navigateBack(9)), 'home'],
  ['never stacks a tab page', () => stack.openPage('a').then(() => stack.openPage('/my?from=a')), 'my'],
  ['closes everything for a new start', () => stack.openPage('a').then(() => stack.reLaunch('b')), 'b'],
  ['opens nothing for an unknown path', () => stack.openPage('/nowhere'), 'home'],
  ['stays when a page cannot be loaded', () => stack.reLaunch('broken'), 'home'],
])('%s', async (_, go, expected) => {
  await go()
  expect(routes()).toBe(expected)
})

it('keeps tab pages alive and lets a page refuse to go', async () => {
  await stack.switchTab('my')
  await stack.switchTab('home')
  expect(events.filter((event) => /home (load|unload)/.test(event))).toEqual([])

  await stack.openPage('a')
  keptOpen = 'a'
  expect(await stack.navigateBack()).toBe(false)
  expect(routes()).toBe('home a')
})

it('hands the query over as written', async () => {
  await stack.openPage('/a?url=https%3A%2F%2Fx%3Fy&text=1=2&flag')
  expect(stack.getCurrentPages().at(-1)!.query).toEqual({ url: 'https%3A%2F%2Fx%3Fy', text: '1=2', flag: '' })
})

it('comes back after a reload, without what a secret had opened', async () => {
  await stack.openPage(`/a?url=${encodeURIComponent('https://x.example/?token=hidden&b=1')}`)
  await stack.openPage('/b?token=hidden')
  expect(JSON.stringify(history.state) + location.href).not.toContain('hidden')

  await stack.installStack(options)
  expect(routes()).toBe('home a')
  expect(decodeURIComponent(stack.getCurrentPages().at(-1)!.query['url']!)).toContain('b=1')
})

it('gives each page its way back, also when back was pressed while the next one still opened', async () => {
  await stack.openPage('a')
  const opened = stack.openPage('slow')
  history.back()
  await opened
  await stack.afterNavigations()
  expect(routes()).toBe('home a')
  history.back()
  await expect.poll(() => location.hash).toBe('#/home')
  expect(routes()).toBe('home')
})

it('keeps the way back of a page that refused to go, when back was pressed twice', async () => {
  await stack.openPage('a')
  await stack.openPage('b')
  keptOpen = 'b'
  // In a browser the second press takes the place of the way forward again.
  vi.spyOn(history, 'go').mockImplementationOnce(() => history.back())
  history.back()
  await expect.poll(() => location.hash).toBe('#/a')
  await stack.afterNavigations()
  expect(history.state).toMatchObject({ at: 3, pages: { length: 3 } })
})

/** As a browser does for a typed address and for a plain link. */
function followLink(path: string) {
  history.pushState(null, '', `#${path}`)
  dispatchEvent(new PopStateEvent('popstate'))
}

it.each<[string, () => Promise<unknown>, string]>([
  ['the app starts', () => stack.installStack(options), 'home'],
  ['a tab opens', () => stack.switchTab('my'), 'my'],
  ['another page opens', () => stack.openPage('b'), 'home b'],
  ['another link is on its way', async () => followLink('/b'), 'home b'],
])('opens a link that is followed while %s', async (_, begin, below) => {
  const begun = begin()
  followLink('/a?id=1')
  await begun
  await expect.poll(() => location.hash).toBe('#/a?id=1')
  expect(routes()).toBe(`${below} a`)
  await stack.navigateBack()
  expect(routes()).toBe(below)
})

it('runs interceptors once the stack shows the result, until they are removed', async () => {
  const seen: string[] = []
  const remove = stack.addInterceptor('open', { success: () => seen.push(routes()) })
  await stack.openPage('a')
  await stack.openPage('/nowhere')
  remove()
  await stack.openPage('b')
  expect(seen).toEqual(['home a'])
})

it('starts anew, with the page that was asked for, when only the next build has that', async () => {
  vi.resetModules() // this stack waits for its end
  const old = await import('./stack')
  const reload = vi.spyOn(location, 'reload').mockImplementation(() => {})
  await old.installStack({ ...options, isOutdated: async () => true })
  void old.openPage('/broken?id=1')
  await expect.poll(() => reload).toHaveBeenCalled()
  expect(location.hash).toBe('#/broken?id=1')
})
