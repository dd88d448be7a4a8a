/*
 * Serves the learner's own account: profile, delivery address, change of phone number and
 * confirming a web sign-in by scanned code. Changes to the profile and phone are written straight
 * onto `me`. Two flows depend on order: the old phone is verified to get a ticket that the change
 * of number then spends, and a web sign-in is scanned before it is confirmed. A second group holds
 * lookups that need no login, and both groups are merged into one export.
 */
import { api } from '@/config/api'
import { portrait } from '../../pictures/pictures'
import { handlers, openHandlers, refuse } from '../../protocol/answers'
import { levelOf } from '../../world/courses/rights'
import { isNewer } from '../../world/exams/examRecords'
import { addresses } from '../../world/people/addresses'
import { areasBelow, isArea } from '../../world/people/areas'
import { learnerOf, learners, type Learner } from '../../world/people/people'
import { checkCode, issueTicket, sendCode, spendCodes, spendTicket, webSignIns } from '../../world/people/proofs'
import { coinFields } from '../../world/shop/ledger'
import { shipWaiting } from '../../world/shop/shipments'

const sexNames = { M: '男', F: '女', U: '未知' }

/**
 * Ids are given out by position, starting at 1, so 本科 is 3. Inserting a name in the middle would
 * shift the ids after it.
 */
const dictionaries: Record<string, string[]> = {
  xueli: ['高中及以下', '大专', '本科', '硕士研究生', '博士研究生'],
}

/** What learners write into their profile themselves. */
const ownFields = ['nickName', 'sex', 'headImg', 'qq', 'weixin', 'email'] as const

const account = handlers({
  [api.Login.USER_HAS_BIND]: ({ me }) => (me.openid ? 'Y' : 'N'),

  [api.User.LOAD_USER_INFO]: ({ world, me }) => {
    // Fields are picked by name, so the rest of the learner, such as the password hash, stays out
    // of the answer.
    const { id, nickName, phone, headImg, sex, parentAreaName, areaName, qq, weixin, email, anonymousId } = me
    const shown = { id, nickName, phone, headImg, sex, parentAreaName, areaName, qq, weixin, email, anonymousId }
    return { ...shown, sexName: sexNames[sex], showName: me.realName, ...coinFields(world, me) }
  },

  [api.User.SAVE_USER_INFO]: ({ me, params }) => {
    // A blank nickname is refused, but one that wasn't sent passes, because the page may save a
    // single field.
    if (params.nickName?.trim() === '') return refuse('NO_NAME', '请输入新的昵称')
    // Sent fields outside `ownFields` are ignored: { qq: '1', phone: '2' } changes qq alone. An
    // empty string counts as sent and clears its field, the nickname excepted.
    const changed = ownFields.filter((field) => params[field] !== undefined)
    Object.assign(me, Object.fromEntries(changed.map((field) => [field, params[field]])))
    return { data: true }
  },

  // Each login sends it. A day counts by what was studied, so there is nothing to add.
  [api.User.ADDSTYDUDAY]: () => {},

  [api.User.SAVE_RECV_ADDR]: ({ world, me, params: { areaCode, receiver, phone, addr } }) => {
    if (!isArea(areaCode)) return refuse('AREA_ERROR', '请选择所在地区')
    if (!receiver?.trim() || !addr?.trim()) return refuse('PARAM_ERROR', '请填写收货地址和联系人')
    const [known] = addresses(world, me)
    // A number with its middle hidden is the stored one, as the page got it.
    const kept = !phone || phone.includes('*') ? (known?.phone ?? me.phone) : phone
    const address = { learnerId: me.id, areaCode, receiver, phone: kept, addr }
    if (known) Object.assign(known, address)
    else {
      // `shipWaiting` gets just the world and the learner, so the address must be stored before it
      // runs. Later edits take the other branch and don't start it again.
      addresses(world).add(address)
      shipWaiting(world, me)
    }
    return { data: true }
  },

  // Another phone number
  [api.User.SEND]: ({ world, params }) => sendCode(world, 'phone', params),

  [api.User.VERIFY_OLD_PHONE]: ({ world, me, params }) => {
    if (params.phone !== me.phone) return refuse('PHONE_ERROR', '旧手机号不正确')
    // The result isn't used, so a wrong code can stop the call only by throwing.
    checkCode(world, 'phone', params)
    return { securityToken: issueTicket(world, 'phone', me.id) }
  },

  [api.User.CHANGE_PHONE]: ({ world, me, params }) => {
    checkCode(world, 'phone', params)
    // A cancelled account keeps its number but doesn't block it for others.
    const isTaken = (other: Learner) => other.phone === params.phone && !other.isCancelled
    if (learners(world).some(isTaken)) return refuse('PHONE_ERROR', '该手机号已被其他账号使用')
    // A guest has no old number to prove.
    if (me.phone && spendTicket(world, 'phone', params.securityToken) !== me.id)
      return refuse('TICKET_ERROR', '请重新验证旧手机号')
    // Codes are spent after the checks have passed, so a refusal above leaves the code usable for
    // another try.
    spendCodes(world, 'phone', params.phone)
    me.phone = params.phone
  },

  // Signing in to the web site
  [api.User.LOGIN_SCAN]: ({ world, me, params: { code } }) => {
    // A confirmed sign-in no longer matches, so its code can't be scanned again.
    const waiting = webSignIns(world).find((each) => each.code === code && each.state !== 'confirmed')
    if (!waiting) return refuse('CODE_EXPIRED', '二维码已失效，请刷新后重试')
    Object.assign(waiting, { state: 'scanned', learnerId: me.id })
  },

  // Second step after LOGIN_SCAN, which put the learnerId on the entry. Without that scan nothing
  // matches, and the token has to belong to the same learner as well.
  [api.User.LOGIN_ENTER]: ({ world, me, params: { code, token } }) => {
    const scanned = webSignIns(world).find((each) => each.code === code && each.learnerId === me.id)
    if (!scanned || learnerOf(world, token) !== me) return refuse('CODE_EXPIRED', '请重新扫码')
    scanned.state = 'confirmed'
  },
})

const forEverybody = openHandlers({
  [api.NewUser.USERROOT]: ({ world, learner, params }) => levelOf(world, learner, params.subjectPath),

  [api.User.HEAD_IMG_LIST]: () => [0, 1, 2, 3, 4, 5].map(portrait),

  [api.User.LOAD_BY_DICT_TYPE]: ({ params: { dictType } }) =>
    (dictionaries[dictType] ?? []).map((name, index) => ({ id: index + 1, name })),

  [api.User.LOAD_BY_PARENT_CODE]: ({ params: { parentCode } }) =>
    areasBelow(parentCode).map(({ code, name }) => ({ code, name })),

  /** New learners of project management get a gift. */
  [api.User.NEWACT]: ({ params: { classifyId } }) => ({ data: isNewer(classifyId) ? 'Y' : 'N' }),
})

export default { ...account, ...forEverybody }
