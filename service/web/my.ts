import { config } from '@/config'
import { openHandlers, type Context } from '../protocol/answers'
import { form, html, page } from '../protocol/document'
import { noticeChoices } from '../world/people/noticeChoices'
import { shownName, type Learner } from '../world/people/people'
import { classesIn, pointsOf, pointTotal, studentCards } from '../world/people/students'

/** A page about the learner who opens it. */
const personal =
  (title: string, body: (call: Context, learner: Learner) => ReturnType<typeof html>) => (call: Context) =>
    page(title, call.learner ? body(call, call.learner) : html`<p>登录已失效。请重新登录后再查看。</p>`)

/** Without a path of its own, the page is told the exam by its address. */
const enrolment = (subjectPath?: string) =>
  personal('考试报名信息', ({ world, params }, learner) => {
    const classes = classesIn(world, learner, subjectPath ?? params['classifyId'])
    const hasCard = studentCards(world, learner).length > 0
    return html`<p><strong>报名人</strong><br />${shownName(learner)}</p>
      <p><strong>所在班级</strong>${classes.map(({ name }) => html`<br />${name}`)}</p>
      <p>
        <strong>报名资料</strong
        ><br />${hasCard ? '学籍卡已填写。报名开始后，班主任会与您核对资料。' : '请先在“我的”中填写学籍卡。'}
      </p>`
  })

const exams = { quzo: '1:103:163:', pmocp: '1:103:112746:', galdur: '1:103:164:', acp: '1:103:165:' }
const enrolmentPages = Object.entries(exams).flatMap(([exam, subjectPath]) => [
  [`nstu/sub/h5/enroll/${exam}/${exam}`, enrolment(subjectPath)] as const,
  [`ucenter2/application/${exam}.html`, enrolment(subjectPath)] as const,
])

export default openHandlers({
  ...Object.fromEntries(enrolmentPages),
  'ucenter2/application/hcip.html': enrolment(),

  'nstu/sub/h5/delay/delayClass/delayClass': personal('延期', ({ world, params }, learner) => {
    const classes = classesIn(world, learner, params['subjectPath'])
    return html`${classes.map(({ name, until }) => html`<p><strong>${name}</strong><br />有效期至 ${until}</p>`)}
      <p>每个班级可以延期一次。请在有效期内联系班主任办理。</p>`
  }),

  'ucenter2/jifen/list.do': personal(
    '我的积分',
    ({ world }, learner) =>
      html`<p>当前积分：<strong>${pointTotal(world, learner)}</strong></p>
        ${pointsOf(world, learner).map(({ name, points }) => html`<p>${name} <strong>+${points}</strong></p>`)}`,
  ),

  'dore/About.html': () =>
    page(
      '关于澜岳网',
      html`<p>澜岳网为准备职业资格考试的在职人士提供题库、课程和答疑服务。</p>
        <p>我们相信，每天一点扎实的练习，比考前的突击更可靠。</p>
        <p>举报电话：${config.report.phone}<br />举报邮箱：${config.report.email}</p>`,
    ),

  /** Stands in for WeChat, where a learner who has scanned the code follows the service account. */
  'wechat/follow.html': ({ world, params }: Context) => {
    const choices = noticeChoices(world).find(({ ticket }) => ticket === params['ticket'])
    if (!choices) return page('澜岳官网服务号', html`<p>二维码已失效，请在应用中重新获取。</p>`)
    if (params['follow'] === 'Y') choices.followsWechat = true
    return page(
      '澜岳官网服务号',
      choices.followsWechat
        ? html`<p>已关注。上课提醒和课程变更会发到您的微信。</p>`
        : form(html`<button name="follow" value="Y">关注</button>`),
    )
  },
})
