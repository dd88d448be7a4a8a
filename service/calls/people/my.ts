/*
 * Serves the learner's personal pages in three groups: enrolment, contests, credits and help in
 * `tab`, notice and WeChat settings in `notices`, and the student card with its region tree in
 * `forms`. Most handlers read one part of the world and reshape it for the page, with flags as 'Y'
 * or 'N'. The settings and the card are changed on the stored objects. The groups are merged into
 * one export, where a key used twice would be taken from the later group.
 */
import { config } from '@/config'
import { api } from '@/config/api'
import { contestPhases } from '@/config/kinds'
import { link } from '@/config/link'
import { qrCode } from '../../pictures/pictures'
import { answer, handlers, refuse } from '../../protocol/answers'
import { listOf, num } from '../../protocol/params'
import { contestsOf, hoursOf, phaseOf, type Contest } from '../../world/contests/contests'
import { takesPart } from '../../world/contests/signUps'
import { isNewer } from '../../world/exams/examRecords'
import { choiceOf } from '../../world/exams/exams'
import { regionTree } from '../../world/people/areas'
import { commonQuestions } from '../../world/people/help'
import { noticeChoicesOf } from '../../world/people/noticeChoices'
import { classesIn, creditsOf, enrolledExams, studentCards } from '../../world/people/students'

const yesNo = (flag: boolean) => (flag ? 'Y' : 'N')

const advisers = [
  {
    key: 'adviser',
    title: '考试规划师 · 苏晓',
    subTitle: '报考条件、考试时间和备考计划，都可以问她。工作日 9:00 至 21:00 在线。',
  },
  { key: 'service', title: '学员服务 · 陈屿', subTitle: '课程开通、教材邮寄、发票和延期，由他为您办理。' },
]

const tab = handlers({
  [api.NewUser.ENROLL_AUTH]: ({ world, me, params: { subjectId } }) => {
    // An enrolled learner gets no value back; the absence of a refusal is the answer.
    if (!enrolledExams(world, me).includes(subjectId)) return refuse('NO_ENROLL', '暂无报名资格')
  },

  [api.User.ALL_BAOMING]: ({ world, me }) => enrolledExams(world, me),

  [api.NewUser.USER_DELAY_LOG]: ({ world, me, params: { subjectPath } }) => classesIn(world, me, subjectPath),

  [api.NewUser.HAS_ACTIVITY]: ({ params: { subjectId } }) => yesNo(isNewer(subjectId)),

  /** The next contest in a subject of the learner's, until they have signed up for it. */
  [api.User.MOKAO_LOAD]: ({ world, learner, params: { classifyId } }) => {
    // A contest without a classPath is for everybody. One with a classPath is left out only if the
    // learner has made a choice that lacks it: with no choice the expression is undefined, which
    // is not false.
    const isLeftOut = ({ examPath, classPath }: Contest) =>
      !!classPath && choiceOf(world, learner, examPath)?.classifyIds.includes(classPath) === false
    // After sorting by start the first entry is the nearest contest, and `next` is undefined when
    // none lies ahead.
    const [next] = contestsOf(world, classifyId)
      .filter((contest) => phaseOf(world, contest) === contestPhases.ahead)
      .filter((contest) => !isLeftOut(contest))
      .toSorted((one, other) => one.start - other.start)
    // Once the learner has signed up for the nearest contest nothing is offered, even if later
    // ones exist.
    if (!next || takesPart(world, learner, next)) return { cas: false }
    const { title, actId, examPath: subjectExam } = next
    const mkUrl = link('/subView/exam/main/testDetails/testDetails', { actId, subjectExam })
    return { cas: true, title, time: hoursOf(next), mkUrl }
  },

  [api.User.PDU_LOG]: ({ world, me, params: { actType } }) => {
    const model = creditsOf(world, me, actType)
    // Rows of type 'Score' add and the others subtract, so stored scores are taken as amounts
    // without a sign. Score 10, another type 3 and Score 5 give 10 - 3 + 5 = 12.
    const score = model.reduce((sum, row) => sum + (row.type === 'Score' ? row.score : -row.score), 0)
    return answer({ model, extraDataMap: { score } })
  },

  // The key goes into the address behind the QR code and is kept out of the texts sent to the
  // page.
  [api.NewUser.LOAD_CODE]: () => [
    {
      qrcodeList: advisers.map(({ key, ...texts }) => ({ ...texts, qrcode: qrCode(`${config.hosts.wxH5Url}/${key}`) })),
    },
  ],

  [api.User.LOAD_HELP_CENTER]: () => commonQuestions,
})

const notices = handlers({
  [api.Comm.MARKETINGSTATE]: ({ world, me }) =>
    (['marketing', 'service'] as const).map((key) => ({ key, value: yesNo(noticeChoicesOf(world, me)[key]) })),

  [api.Comm.MARKETINGSETTING]: ({ world, me, params: { marketing, service } }) => {
    // This writes into the object that `noticeChoicesOf` returns, so that must be the stored one.
    // A choice other than 'Y', or one not sent, is saved as off.
    Object.assign(noticeChoicesOf(world, me), { marketing: marketing === 'Y', service: service === 'Y' })
  },

  [api.User.WECHAT_HASBIND]: ({ world, me }) => ({ data: yesNo(noticeChoicesOf(world, me).followsWechat) }),

  [api.User.WECHAT_BINDQRCODE]: ({ world, me }) => ({
    data: qrCode(`${config.hosts.wxH5Url}/wechat/follow.html?ticket=${noticeChoicesOf(world, me).ticket}`),
  }),

  [api.User.WECHAT_REMOVEBIND]: ({ world, me }) => {
    noticeChoicesOf(world, me).followsWechat = false
    return { data: true }
  },
})

const forms = handlers({
  [api.User.ADDRESS_ALL]: () => regionTree('0'),
  [api.NewUser.ADDRESS_ALL]: () => regionTree('0'),

  [api.User.STU_LOAD_INFO]: ({ world, me }) => {
    const [card] = studentCards(world, me)
    // Without a card the form still gets the name known from the account.
    if (!card) return { decryptRealName: me.realName }
    // The ids and the full identity number are taken out here, so that spreading `background` into
    // the answer can't carry them along.
    const { id: _id, learnerId: _learnerId, identityCard, phone, ...background } = card
    // The first six characters stay and the next eight are hidden: 'ABCDEF12345678WXYZ' becomes
    // 'ABCDEF********WXYZ'. STU_DO_SAVE recognises the hidden form by its asterisks.
    const hideIdentityCard = identityCard.replace(/^(.{6}).{8}/, '$1********')
    return { ...background, decryptRealName: me.realName, hideIdentityCard, decPhone: phone }
  },

  [api.User.STU_DO_SAVE]: ({ world, me, params }) => {
    const [known] = studentCards(world, me)
    const { realName, phone, zhuanye, englishLevel, zhuanyeLevel, practiceExpr } = params
    // A number with its middle hidden is the stored one, as the page got it.
    const identityCard = params.identityCard.includes('*') ? known?.identityCard : params.identityCard
    // A hidden number without a stored card leaves `identityCard` undefined, so it is refused here
    // and the asterisks aren't saved.
    if (!realName || !identityCard || !phone) return refuse('PARAM_ERROR', '请填写姓名、身份证号和手机号')
    const card = {
      learnerId: me.id,
      identityCard,
      phone,
      xueli: num(params.xueli) || ('' as const),
      studyTime: num(params.studyTime),
      zhuanye,
      englishLevel,
      zhuanyeLevel,
      practiceExpr,
      studyExprList: listOf(params.studyExpr, { startDate: '', endDate: '', schoolName: '' }) ?? [],
      examExprList: listOf(params.examExpr, { examDate: '', examName: '' }) ?? [],
    }
    // The new card has no id, so assigning it keeps the stored one. The other fields are
    // overwritten as a whole, and lists that weren't sent become empty.
    if (known) Object.assign(known, card)
    else studentCards(world).add(card)
    // The name is set once: if the account already has one, a different name in the form doesn't
    // replace it.
    me.realName ||= realName
    return { data: true }
  },
})

export default { ...tab, ...notices, ...forms }
