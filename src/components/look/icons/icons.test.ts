import { mount } from '@vue/test-utils'
import { expect, it } from 'vitest'
import Icon from '../Icon.vue'
import type { IconName } from '.'

const draw = (name: IconName, label?: string) => mount(Icon, { props: { name, label } })
const paths = (name: IconName) =>
  draw(name)
    .findAll('path')
    .map((path) => path.attributes('d'))

it('draws the icons that a file names, in all their weights', () => {
  expect(paths('star')).toHaveLength(1)
  expect(paths('star-duotone')).toHaveLength(2)
  expect(paths('star-fill')).not.toEqual(paths('star'))
})

it('tells the developer when a name was put together from pieces', () => {
  expect(() => draw(['user', 'circle'].join('-') as IconName)).toThrow('whole name')
})

it('speaks only when it has something to say', () => {
  expect(draw('star').attributes('aria-hidden')).toBe('true')
  expect(draw('star', '已收藏').attributes()).toMatchObject({ role: 'img', 'aria-label': '已收藏' })
})
