import { idOf } from '../../service/world/bank/attempts/shiti'
import { atTheBank, visits } from '../support/visit'

export default visits({
  'subView/course/main/productInfo/productInfo': { query: { skuId: 5214 } },
  'subView/course/main/productList/productList': { as: 'free', query: { productTag: 2100076, title: '精研优享' } },
  'sub/course/main/productInfo/productInfo': { ...atTheBank, query: { skuId: 5605, packId: 61 } },
  'sub/course/main/productInfoNew/productInfoNew': { query: { skuId: 5200 } },
  'sub/course/main/moreCourse/moreCourse': { ...atTheBank, query: { productType: 'Video' } },
  'sub/course/main/practice/practice': { query: { paperId: idOf('全真模拟卷（五）') } },
  'sub/course/main/planList/planList': {},
  'sub/course/main/visitList/visitList': {},
  'sub/course/main/iosPayInfo/iosPayInfo': {},
  'sub/course/kev/tagsList/tagsList': {
    ...atTheBank,
    query: { skuTagName: '秦一诺老师精讲课', classifyId: '1:109:301:', teacherId: 1004 },
  },
  'sub/course/kev/tclassIndex/tclassIndex': {
    ...atTheBank,
    query: { classifyId: '1:109:301:', className: '银行从业' },
  },
})
