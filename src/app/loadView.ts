import { pages, type PageRow } from '@/config/pages'

/** The list of all views grows with every page, so home is found without it. */
export async function loadView(page: PageRow) {
  if (page.view === 'home/HomeTab') return (await import('@/features/home/pages/HomeTab.vue')).default
  const { viewOf } = await import('./views')
  return viewOf(page)
}

/** Fetches what the first tap will need: the tabs, and with them the list of the views and the shared controls. */
export const readyPages = () => Promise.allSettled(pages.filter(({ tab }) => tab).map(loadView))
