import { visits } from '../visit'

export default visits({
  'subView/course/main/productInfo/productInfo': { query: { skuId: 5214 } },
  'subView/course/main/productList/productList': { as: 'free', query: { productTag: 2100076, title: '精研优享' } },
})
