/*
 * Serves the learner's own pages on enrolment, class extensions and points, and beside them an
 * about page and the page for following the service account. The bodies of the personal pages run
 * only for a signed-in learner; others are asked to sign in. Where a page has a form, what was
 * sent is applied first and the page is then drawn from the changed state.
 */
import { config } from '@/config'
import { link } from '@/config/link'
import { openHandlers, type Context } from '../protocol/answers'
import { appButton, card, figure, form, html, page, row } from '../protocol/document'
import { noticeChoices } from '../world/people/noticeChoices'
import { shownName, type Learner } from '../world/people/people'
import { classesIn, enrolmentPages, pointsOf, pointTotal, studentCards } from '../world/people/students'
import { askDelay, mayDelay, paidOrderOf } from '../world/shop/orderRows'
import { productOf } from '../world/shop/products'
import type { Sku } from '../world/shop/sku'
import type { World } from '../world/world'

/** A page about the learner who opens it. */
const personal =
  (title: string, body: (call: Context, learner: Learner) => ReturnType<typeof html>) => (call: Context) =>
    page(title, call.learner ? body(call, call.learner) : html`<p>请登录后再查看。</p>`)

/** Without a path of its own, the page is told the exam by its address. */
const enrolment = (subjectPath?: string) =>
  personal('考试报名信息', ({ world, params }, learner) => {
    // A path fixed by the route wins over the one in the address.
    const classes = classesIn(world, learner, subjectPath ?? params['classifyId'])
    // One card is enough. The answer steers the label, the advice and the button below, which have
    // to agree.
    const hasCard = studentCards(world, learner).length > 0
    return html`${card('报名人', row(shownName(learner), hasCard ? '学籍卡已填写' : '学籍卡未填写'))}
    ${card('所在班级', classes.length ? classes.map(({ name, until }) => row(name, `至 ${until}`)) : html`<p>您还没有这个考试的班级。</p>`)}
    ${card('下一步', html`<p>${hasCard ? '报名时，班主任会与您核对资料。' : '请先填写学籍卡，报名时要用到。'}</p>`)}
    ${appButton(hasCard ? '查看学籍卡' : '填写学籍卡', link('/sub/my/main/studentCard/studentCard'))}`
  })

/**
 * Each exam has two addresses with the same content. The const assertion keeps every entry a pair
 * of path and handler, as fromEntries needs.
 */
const enrolments = Object.entries(enrolmentPages).flatMap(([exam, subjectPath]) => [
  [`nstu/sub/h5/enroll/${exam}/${exam}`, enrolment(subjectPath)] as const,
  [`ucenter2/application/${exam}.html`, enrolment(subjectPath)] as const,
])

/**
 * Decides what a class offers. Without a paid order, or with one that can't be extended, it points
 * to the class teacher; after an extension it says so; only then comes the button. An order may
 * cover several skus, so extensions are remembered by sku, and one extended class leaves the
 * others their button.
 */
function delayOf(world: World, learner: Learner, sku: Sku) {
  const order = paidOrderOf(world, learner, sku.id)
  if (!order || !mayDelay(order, sku)) return html`<p>如需延期，请联系班主任办理。</p>`
  if (order.delayedSkuIds.includes(sku.id)) return html`<p>已延期一次。</p>`
  return form(html`<button name="apply" value="${sku.id}">申请延期</button>`)
}

export default openHandlers({
  ...Object.fromEntries(enrolments),
  'ucenter2/application/hcip.html': enrolment(),

  'nstu/sub/h5/delay/delayClass/delayClass': personal('延期', ({ world, params, sent }, learner) => {
    // The sku comes from the sent form, so the order is looked up anew among what this learner has
    // paid for. Without such an order nothing changes.
    const asked = productOf(world, sent['apply'])
    const askedOrder = asked && paidOrderOf(world, learner, asked.id)
    // Done before the classes are read, so that the dates and buttons below follow the extension.
    if (askedOrder) askDelay(world, askedOrder, asked)
    const classes = classesIn(world, learner, params['subjectPath'])
    return html`${classes.map(({ name, until, skuId }) =>
        card(name, [row('有效期至', until), delayOf(world, learner, productOf(world, skuId)!)]),
      )}
      <p>${classes.length ? '每个班级可以延期一次，请在有效期内申请。' : '这个考试没有可以延期的班级。'}</p>`
  }),

  'ucenter2/jifen/list.do': personal('我的积分', ({ world }, learner) => {
    const rows = pointsOf(world, learner).map(({ name, points }) => row(name, `+${points}`))
    // Takes the place of the list while there are no entries.
    const howToEarn = html`<p>每学习一天得 5 分，学完一门课程得 100 分。</p>`
    return html`${card('当前积分', figure(pointTotal(world, learner), '分'))}
    ${card('积分明细', rows.length ? rows : howToEarn)}
    ${appButton('分享我的学习周报', link('/sub/my/main/weeklyShare/weeklyShare'))}`
  }),

  'dore/About.html': () =>
    page(
      '关于澜岳网',
      html`${card(
        '每天一点，稳稳上岸',
        html`<p>澜岳网为准备职业资格考试的在职人士提供题库、课程和答疑服务。</p>
          <p>我们相信，每天一点扎实的练习，比考前的突击更可靠。</p>`,
      )}
      ${card('联系我们', [row('举报电话', config.report.phone), row('举报邮箱', config.report.email)])}
      ${appButton('帮助中心', link('/sub/my_zh/main/helpCenter/helpCenter'))}`,
    ),

  /** Stands in for WeChat, where a learner who has scanned the code follows the service account. */
  'wechat/follow.html': ({ world, params, sent }: Context) => {
    // The ticket alone tells whose choices these are, since this page asks for no signed-in
    // learner.
    const choices = noticeChoices(world).find(({ ticket }) => ticket === params['ticket'])
    if (!choices) return page('澜岳官网服务号', html`<p>二维码已失效，请在应用中重新获取。</p>`)
    // Set before the page is drawn, so the same answer confirms it. No value sent here takes the
    // follow back.
    if (sent['follow'] === 'Y') choices.followsWechat = true
    return page(
      '澜岳官网服务号',
      choices.followsWechat
        ? html`<p>已关注。上课提醒和课程变更会发到您的微信。</p>`
        : form(html`<button name="follow" value="Y">关注</button>`),
    )
  },
})
