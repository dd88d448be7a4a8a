// Checks the templates of the pages, which the linter doesn't read.
import { readdirSync, readFileSync } from 'node:fs'
import { join } from 'node:path'
import { parse } from 'vue/compiler-sfc'

/**
 * Each rule sees the directives of a single element, never those of its parent or children, so
 * v-if on a <template> around a v-for passes.
 */
const rules = [
  {
    refuses: (found, file) => found.has('v-html') && !file.endsWith('components/content/RichText.vue'),
    because: 'v-html runs whatever markup it is given: use <RichText>, which cleans it',
  },
  {
    refuses: (found) => found.has('v-for') && found.has('v-if'),
    because: 'v-if beside v-for is decided before there is an item: put it on a <template> around or inside',
  },
  {
    refuses: (found) => found.has('v-for') && !found.has(':key'),
    because: 'without a :key a changed list mixes up the state of its rows',
  },
]

const files = readdirSync('src', { recursive: true })
  .filter((file) => file.endsWith('.vue'))
  .map((file) => join('src', file))

for (const file of files) {
  const { template } = parse(readFileSync(file, 'utf8'), { sourceMap: false }).descriptor
  if (template) check(template.ast, file)
}

function check(node, file) {
  // Both `:key` and `v-bind:key` become ":key" here; other directives keep their spelling, such as
  // "v-for". Text nodes have no props, which makes an empty set that no rule refuses.
  const found = new Set(node.props?.map((prop) => (prop.name === 'bind' ? `:${prop.arg?.content}` : prop.rawName)))
  for (const { refuses, because } of rules) {
    if (!refuses(found, file)) continue
    console.log(`${file}:${node.loc.start.line}: ${because}`)
    process.exitCode = 1
  }
  // Goes down into the element even after a complaint, so one run reports nested faults too.
  for (const child of node.children ?? []) check(child, file)
}
