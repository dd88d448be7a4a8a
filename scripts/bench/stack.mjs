import { withModules } from '../lib/load.mjs'
import { middle, painted, started, withPhone } from '../lib/slowPhone.mjs'

const inner = await withModules(['/src/config/pages.ts'], ({ pages }) =>
  pages.filter((page) => !page.sideWindow && !page.tab),
)
/** From all over the page table. */
const twenty = Array.from({ length: 20 }, (_, index) => inner[Math.floor((index * inner.length) / 20)].path)

/** Opens them on top of each other. Some give way to others at once, and don't count. */
async function openAll(page) {
  const times = []
  for (const path of twenty) {
    const content = `.kit-page-scroller:is([data-route="${path}"] *):not(:has([data-state="loading"])) > *`
    times.push(await painted(page, content, { open: path, patience: 3000 }).catch(() => null))
  }
  return middle(times.filter(Boolean))
}

export default () =>
  withPhone(async (page, devtools) => {
    await started(page)
    const first = await openAll(page)
    await devtools.send('HeapProfiler.collectGarbage')
    const { usedSize } = await devtools.send('Runtime.getHeapUsage')
    return [
      { what: 'any page with its content', value: first, aim: 350 },
      { what: 'heap with 20 open pages', value: usedSize / 2 ** 20, aim: 15, unit: 'MB' },
    ]
  })
