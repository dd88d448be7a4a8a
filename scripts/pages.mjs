// Prints the rows of the page table that have no view, by room.
import { prepare } from './lib/machine.mjs'

prepare()
const { withModules } = await import('./lib/load.mjs')

await withModules(['/src/config/pages.ts', '/src/app/views.ts'], ({ pages }, { isBuilt }) => {
  const open = pages.filter((page) => !isBuilt(page))
  const areaOf = (page) => page.view.split('/')[0]

  for (const area of new Set(open.map(areaOf))) {
    console.log(`\n${area}`)
    for (const { view, path } of open.filter((page) => areaOf(page) === area))
      console.log(`  ${view.split('/')[1].padEnd(24)} ${path}`)
  }
  console.log(`\nbuilt ${pages.length - open.length} of ${pages.length}`)
})
