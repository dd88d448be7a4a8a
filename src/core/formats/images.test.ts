import { expect, it } from 'vitest'
import { newerImage } from './images'

it.each([
  ['/static/images/exam/images/a.png', '/static/images_new/exam/images/a.png'],
  ['/static/tabbar/my.png', '/static/tabbar_new/my.png'],
  ['https://static.quzo.example/images/a.png', 'https://static.quzo.example/images/a.png'],
])('finds the newer drawing of %s', (path, newer) => expect(newerImage(path)).toBe(newer))
