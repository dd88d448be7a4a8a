import { mount } from '@vue/test-utils'
import { markRaw, type Component } from 'vue'
import { hostPage, routeOf, setVisible, tellPage, type PageEvents } from './hostedPage'
import HostedView from './HostedView.vue'

/** For tests: a component as the page at this path, loaded, shown and ready. `tell` brings it any other event, `turn` hides or shows it. */
export function mountPage(component: Component, path = 'page') {
  const page = hostPage({ path: routeOf(path) }, path)
  page.view = markRaw(component)
  const wrapper = mount(HostedView, { props: { page, onReady: () => setVisible(page, true) } })
  const tell = <E extends keyof PageEvents>(event: E, ...args: Parameters<PageEvents[E]>) =>
    tellPage(page, event, ...args)
  return { wrapper, tell, turn: (visible: boolean) => setVisible(page, visible) }
}

/** The same for the logic of a page alone: gives what `use` returned. */
export function usedInPage<Used>(use: () => Used, path?: string) {
  let used!: Used
  const setup = () => {
    used = use()
    return () => null
  }
  return { ...mountPage({ setup }, path), used }
}
