import { onShiti } from '../../service/world/writings/writing'
import { visits } from '../support/visit'

const { dataId } = onShiti('新订单丢失')

export default visits({
  'subView/ai/main/aiChat/aiChat': { query: { stdId: dataId } },
  'subView/ai/main/teacher/teacher': { query: { shitiId: dataId } },
  'subView/ai/main/test/test': {},
})
