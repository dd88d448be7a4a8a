import type { Component } from 'vue'
import type { PageRow } from '@/config/pages'

type Loader = () => Promise<{ default: Component }>

const views = {
  ...import.meta.glob<{ default: Component }>('../features/*/pages/*.vue'),
  ...import.meta.glob<{ default: Component }>('./pages/*.vue'),
}

/** `'records/ErrorBook'` is `features/records/pages/ErrorBook.vue`; the views of the shell stand in `app/pages`. */
const fileOf = ({ view }: PageRow) =>
  view.startsWith('shell/') ? view.replace('shell/', './pages/') : `../features/${view.replace('/', '/pages/')}`

const loaderOf = (page: PageRow): Loader | undefined => views[`${fileOf(page)}.vue`]

export const isBuilt = (page: PageRow) => Boolean(loaderOf(page))

export async function viewOf(page: PageRow) {
  const load = loaderOf(page)
  if (!load) throw new Error(`There is no view "${page.view}"`)
  return (await load()).default
}
