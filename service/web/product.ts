import { openHandlers } from '../protocol/answers'
import { html, page } from '../protocol/document'
import { underExam } from '../world/exams/examRecords'
import { productOf } from '../world/shop/products'

export default openHandlers({
  /** Where the link to a shared product leads on a phone that doesn't open the mini program. */
  link: ({ world, params }) => {
    const shared = new URLSearchParams(params['query'])
    const product = productOf(world, shared.get('skuId') ?? shared.get('id'))
    if (!product) return page('好友分享', html`<p>分享的内容不存在或已下架。</p>`)
    const { name, classifyId } = product
    return page(name, html`<p>您的好友分享了“${name}”。在好友所用的应用里登录即可查看${underExam(classifyId)}。</p>`)
  },
})
