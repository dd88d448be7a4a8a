/*
 * Logs people in by text code, password, one tap, WeChat or device, and resets forgotten
 * passwords. The ways that start from a phone number share `enter`, which finds or registers the
 * account, and every successful login ends in `welcome`. WeChat logins without a bound account are
 * sent on to the phone login, which then does the binding. A password reset takes three calls in
 * order: send a code, trade it for a ticket, spend the ticket on a new password.
 */
import { api } from '@/config/api'
import { answer, openHandlers, refuse } from '../../protocol/answers'
import { cast, hashed, learners, logIn, register, type Learner } from '../../world/people/people'
import { sims } from '../../world/people/phones'
import { checkCode, issueTicket, sendCode, spendCodes, spendTicket } from '../../world/people/proofs'
import type { World } from '../../world/world'

const welcome = (world: World, learner: Learner, isReg: 'Y' | 'N' = 'N') =>
  answer({ model: { data: logIn(world, learner) }, extraDataMap: { isReg } })

/** Cancelled accounts keep their number, which may be another's by now. */
const livingOf = (accounts: Learner[]) => accounts.find((each) => !each.isCancelled) ?? accounts.at(-1)

/**
 * With a cancelled and a living account on one number, the living one is returned. If all are
 * cancelled it is the last of them, and an unknown number gives undefined.
 */
const ownerOf = (world: World, phone: string) => livingOf(learners(world).filter((each) => each.phone === phone))

/** The account of a number; a new one for a stranger and, when asked, for a cancelled one. */
function enter(world: World, phone: string, continueReg?: string) {
  const known = ownerOf(world, phone)
  // Thrown and not returned, because callers take `learner` and `isReg` straight out of the
  // result.
  if (known?.isCancelled && continueReg !== 'Y') throw refuse('CANCEL_ACCOUNT', '该账号已注销')
  // A cancelled account isn't revived: with continueReg 'Y' a second account is registered for the
  // same number, and isReg is 'Y'.
  const isNew = !known || known.isCancelled
  return { learner: isNew ? register(world, phone) : known, isReg: isNew ? ('Y' as const) : ('N' as const) }
}

/** A WeChat account belongs to one learner only. */
function bindWechat(world: World, learner: Learner, openid: string, unionid = '') {
  // The old binding is cleared before the new one is set. The other way round, the loop would wipe
  // the learner's fresh binding too.
  for (const each of learners(world)) if (each.openid === openid) Object.assign(each, { openid: '', unionid: '' })
  Object.assign(learner, { openid, unionid })
}

export default openHandlers({
  [api.Comm.SMS_SEND]: ({ world, params }) => sendCode(world, 'login', params),

  [api.Login.DO_PHONE_LOGIN]: ({ world, params }) => {
    checkCode(world, 'login', params)
    const { learner, isReg } = enter(world, params.phone, params.continueReg)
    // Spent after `enter`, so when that refuses a cancelled account, the page can repeat the call
    // with continueReg 'Y' and the same code.
    spendCodes(world, 'login', params.phone)
    if (params.wxOpenId) bindWechat(world, learner, params.wxOpenId, params.unionId)
    return welcome(world, learner, isReg)
  },

  [api.Login.DO_LOGIN]: ({ world, params: { loginName, password } }) => {
    const isMeant = (each: Learner) => [each.phone, each.loginName].includes(loginName)
    const learner = livingOf(learners(world).filter(isMeant))
    // An empty login name is refused on its own account, because guests are registered with an
    // empty phone and would match it. An unknown name and a wrong password get the same answer.
    if (!loginName || learner?.password !== hashed(password)) return refuse('LOGIN_ERROR', '账号或密码错误')
    // That an account is cancelled is told only after its password has matched.
    return learner.isCancelled ? refuse('CANCEL_ACCOUNT', '该账号已注销') : welcome(world, learner)
  },

  [api.Login.ONE_TAP_LOGIN]: ({ world, params }) => {
    const sim = sims.find((each) => each.accessToken === params.accessToken)
    if (!sim) return refuse('ONE_TAP_ERROR', '一键登录失败')
    const { learner, isReg } = enter(world, sim.phone, params.continueReg)
    return welcome(world, learner, isReg)
  },

  [api.Login.APP_WX_LOGIN]: ({ world, learner: me, params: { code } }) => {
    const person = cast.wechat.find((each) => each.code === code)
    if (!person) return refuse('WX_ERROR', '微信授权已失效，请重试')
    const { openid, unionid } = person
    const learner = learners(world).find((each) => each.openid === openid && !each.isCancelled)
    // Somebody already logged in may not slip into another account through WeChat.
    if (me && learner && learner !== me) return refuse('WX_BOUND', '该微信已绑定另一个账号')
    // The ids go back to the page, and DO_PHONE_LOGIN takes them as wxOpenId and unionId to bind
    // the account.
    return learner ? welcome(world, learner) : answer({ resultCode: 'TO_PHONE_LOGIN', model: { openid, unionid } })
  },

  /** A guest is known by the phone alone. */
  [api.User.GET_TOURIST_DATA]: ({ world, params: { uuid } }) => {
    if (!uuid) return refuse('NO_DEVICE', '无法识别设备')
    const known = learners(world).find((each) => each.anonymousId === uuid && !each.isCancelled)
    if (known) return welcome(world, known)
    const guest = Object.assign(register(world, ''), { anonymousId: uuid, nickName: '游客' })
    return welcome(world, guest, 'Y')
  },

  [api.Login.FINDPWD_SEND]: ({ world, params }) => {
    const owner = ownerOf(world, params.phone)
    if (!owner || owner.isCancelled) return refuse('PHONE_ERROR', '该手机号未注册')
    sendCode(world, 'password', params)
  },

  [api.Login.FINDPWD_EDIT]: ({ world, params }) => {
    checkCode(world, 'password', params)
    // FINDPWD_SEND sends codes just to numbers with a living account, so a number whose code
    // passes is expected to have an owner.
    return { data: issueTicket(world, 'password', ownerOf(world, params.phone)!.id) }
  },

  [api.Login.RESET_PWD]: ({ world, params: { secCode, password } }) => {
    // The ticket alone says whose password changes; the call carries no phone number.
    const learner = learners(world).byId(spendTicket(world, 'password', secCode))!
    learner.password = hashed(password)
    spendCodes(world, 'password', learner.phone)
  },
})
