import { expect, test } from 'vitest'
import { api } from '@/config/api'
import { audiences, paperTypes } from '@/config/kinds'
import answering from '../../calls/bank/olderAnswering'
import openClasses from '../../calls/courses/openClasses'
import olderProducts from '../../calls/shop/olderProducts'
import orders from '../../calls/shop/orders'
import products from '../../calls/shop/products'
import { caller } from '../../server/testCalls'
import productPages from '../../web/product'
import { papersOf } from '../bank/papers/papers'
import { learners } from '../people/people'
import { World } from '../world'
import { askedOrder } from './orders'
import { settle } from './paying'

function shop() {
  const world = new World('older shop')
  const me = learners(world).byId(1002)!
  return { world, me, call: caller(world, me, olderProducts, orders, products, openClasses, answering) }
}

test('a paper that is bought opens, and no other with it', async () => {
  const { world, me, call } = shop()
  const [bought, other] = papersOf(world, '1:103:163:').filter(
    ({ yongtu, paperType }) => yongtu === audiences.buyers && paperType === paperTypes.mock,
  )
  const authOf = async (paperId: number) =>
    (await call(api.Exam.CHECK_ZUOTI, { classifyId: '1:103:163:', paperId, paperType: 'Analog' })).model?.auth

  const { model } = await call(api.Exam.BUY_PAPER, { paperId: bought!.id })
  expect(await authOf(bought!.id)).toBe('N')
  settle(world, askedOrder(world, me, model!.data), 'WeChat')
  expect([await authOf(bought!.id), await authOf(other!.id)]).toEqual(['Y', 'N'])
  expect((await call(api.Exam.BUY_PAPER, { paperId: bought!.id })).resultCode).toBe('BOUGHT')
})

test('the link to a shared product names it and its exam', async () => {
  const shared = { appId: 'wx1', path: '/pagesB/productDetail/productDetail', query: 'id=5604&mid=5604&type=2' }
  const { model } = await shop().call(api.Comm.TEN_URL_LINK, shared)
  const { pathname, searchParams } = new URL(model!.data)
  expect(pathname).toBe('/link')
  const shown = await productPages.link({
    world: new World('friend'),
    params: Object.fromEntries(searchParams),
  } as never)
  expect(shown).toHaveProperty('body', expect.stringMatching(/个人理财精讲班.*考试：银行从业/))
})

test('a sign-up by the older call reads in both generations, and gives nothing that costs money', async () => {
  const { call } = shop()
  expect((await call(api.Course.FREE_COURSE_MAKE, { skuId: 5605 })).resultCode).toBe('NOT_FREE')
  await call(api.Course.FREE_COURSE_MAKE, { skuId: 5606 })
  expect((await call(api.NewUser.ISRECEIVE, { skuId: 5606 })).model).toBe('Y')
  expect((await call(api.Course.HAS_FREE_MAKE, { skuId: 5606, classifyId: '' })).model).toEqual({ data: 'Y' })
})

test.each(['1:103:111215:', '1:109:301:', '2:338:'])('the page of all courses of %s leaves out none', async (path) => {
  const { call } = shop()
  const tags = (await call(api.Home.PRODUCTTAGS, { classifyId: path, tagType: '1' })).model!
  const { datas } = (await call(api.Home.COURSELIST, { classifyId: path, sort: 0, page: 1, size: 99 })).model!
  const shown = tags.flatMap(({ products }) => products.map(({ skuId }) => skuId))
  expect(datas.length).toBeGreaterThan(3)
  expect(shown).toEqual(expect.arrayContaining(datas.map(({ skuId }) => skuId)))
})
