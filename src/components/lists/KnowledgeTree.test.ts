import { mount } from '@vue/test-utils'
import { expect, it } from 'vitest'
import { h } from 'vue'
import KnowledgeTree from './KnowledgeTree.vue'

const points = () => [{ id: 1, name: '进度', children: [{ id: 2, name: '关键路径' }] }]

it.each([
  [false, ['1', '2']],
  [true, ['1']],
])('keeps what is open when new points come, unless it closes anew (%s)', async (closesAnew, shown) => {
  const tree = mount(KnowledgeTree, {
    props: { nodes: points(), closesAnew },
    slots: { default: ({ level }) => h('p', level) },
  })
  const levels = () => tree.findAll('p').map((line) => line.text())
  await tree.get('button').trigger('click')
  expect(levels()).toEqual(['1', '2'])

  await tree.setProps({ nodes: points() })
  expect(levels()).toEqual(shown)
})
