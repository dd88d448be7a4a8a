import { inlineQr } from '../pictures/pictures'
import { openHandlers } from '../protocol/answers'
import { form, html, page } from '../protocol/document'
import { num } from '../protocol/params'
import { renewalTerms } from '../world/exams/examTerms'
import { adviserCard } from '../world/people/gifts'
import { askDelay, itemOf, mayDelay, mayInvoice } from '../world/shop/orderRows'
import { orders, titleOf, tradeNoOf } from '../world/shop/orders'
import { yuanText } from '../world/shop/products'

const numberIn = (path: string) => /(\d+)\.html$/.exec(path)?.[1]

const noOrder = (title: string) => page(title, html`<p>没有找到这个订单。请返回订单列表重试。</p>`)

/** The web pages that the list of orders leads to. */
export default openHandlers({
  'ucenterapi/ucenter2/afterservice/applyDelay.html': ({ world, learner, params, sent }) => {
    const item = itemOf(world, learner, num(params['orderId']))
    if (!item || !mayDelay(item.order, item.sku)) return noOrder('延期申请')
    if (sent['apply']) askDelay(world, item.order, item.sku)
    if (item.order.delayedSkuIds.includes(item.sku.id))
      return page('申请已提交', html`<p>我们会尽快办理，办好后通知您。</p>`)
    return page(
      '延期申请',
      html`<p>因工作或健康原因无法按期学完“${item.sku.name}”的，可以申请一次延期。</p>
        ${form(html`<button name="apply" value="Y">提交申请</button>`)}`,
    )
  },

  'ucenter2/xuzheng/*.html': ({ world, learner, path }) => {
    const order = orders(world, learner).find((each) => each.payment && tradeNoOf(each) === numberIn(path))
    if (!order) return noOrder('续证信息')
    return page(
      titleOf(world, order),
      html`<p>${renewalTerms}</p>
        <p>请在到期前三个月备好证书编号和学时证明，续证老师会与您核对并协助提交。</p>
        <p>截图后用微信扫码，添加续证老师，把材料发给老师。</p>
        <img src="${inlineQr(adviserCard)}" width="180" height="180" alt="续证老师的二维码" />`,
    )
  },

  'ucenter2/order/bill-*.html': ({ world, learner, path, sent }) => {
    const order = orders(world, learner).byId(numberIn(path))
    if (!order?.payment || !mayInvoice(order)) return noOrder('电子发票')
    order.invoiceTitle ||= (sent['invoiceTitle'] ?? '').trim()
    const fields = html`
      <p>
        <label>发票抬头<input name="invoiceTitle" required maxlength="60" /></label>
      </p>
      <button>申请开票</button>
    `
    return page(
      '电子发票',
      html`<p>${titleOf(world, order)}<br />开票金额 ￥${yuanText(order.payment.amount)}</p>
        ${order.invoiceTitle ? html`<p>已申请开票，抬头：${order.invoiceTitle}</p>` : form(fields)}`,
    )
  },
})
