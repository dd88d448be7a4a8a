import { mount } from '@vue/test-utils'
import { expect, it } from 'vitest'
import { chapterTypes } from '@/config/kinds'
import type { ProductCatalogNode } from '../../calls'
import ProductCatalog from './ProductCatalog.vue'

const chapter = (id: number, chapterTitle: string) => ({ id, chapterTitle, chapterType: chapterTypes.heading })
const courses = () =>
  [1, 2].map((courseId) => ({
    courseId,
    name: `课程${courseId}`,
    courseChapterResponseList: [{ ...chapter(courseId * 10, '进度'), children: [chapter(courseId * 100, '关键路径')] }],
  })) as unknown as ProductCatalogNode[]

it('keeps its branches as the learner left them when the courses come anew', async () => {
  const catalog = mount(ProductCatalog, { props: { courses: courses() } })
  const branches = () => catalog.findAll('[aria-expanded]').map((row) => row.attributes('aria-expanded'))
  expect(branches()).toEqual(['true', 'false', 'true', 'false'])
  await catalog.findAll('[aria-expanded]')[3]!.trigger('click')
  await catalog.findAll('[aria-expanded]')[0]!.trigger('click')
  expect(branches()).toEqual(['false', 'true', 'true'])

  await catalog.setProps({ courses: courses() })
  expect(branches()).toEqual(['false', 'true', 'true'])
})
