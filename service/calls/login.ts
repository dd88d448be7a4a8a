/*
 * Logs learners in by SMS code, password, one tap or WeChat, and registers those who are new. Each
 * way finds a learner and ends in welcome, which opens the session. WeChat can instead send the
 * caller on to the login by phone, which then ties the WeChat ids to the account.
 */
import { api } from '@/config/api'
import { answer, openHandlers, refuse } from '../answers'
import { cast, hashed, learners, logIn, register, SMS_CODE, smsCodes, type Learner } from '../world/people'
import { sims } from '../world/phones'
import type { World } from '../world/world'

const welcome = (world: World, learner: Learner, isReg: 'Y' | 'N' = 'N') =>
  answer({ model: { data: logIn(world, learner) }, extraDataMap: { isReg } })

export default openHandlers({
  [api.Comm.SMS_SEND]: ({ world, params: { phone, pkey } }) => {
    // Eleven digits, of which the first is 1 and the second isn't 0.
    if (!/^1[1-9]\d{9}$/.test(phone)) return refuse('PHONE_ERROR', '手机号格式不正确')
    smsCodes(world).add({ phone, pkey })
  },

  [api.Login.DO_PHONE_LOGIN]: ({ world, params }) => {
    const { phone, _code_, pkey, continueReg, wxOpenId, unionId } = params
    // The pkey has to be the one the code was sent with, not just the phone.
    const isSent = smsCodes(world).some((each) => each.phone === phone && each.pkey === pkey)
    if (!isSent || _code_ !== SMS_CODE) return refuse('CODE_ERROR', '验证码错误')

    // A number that was registered again belongs to its latest account.
    const known = learners(world).findLast((each) => each.phone === phone)
    // Refused before the codes are removed, so the caller can ask the learner and send the same
    // code again with continueReg 'Y'.
    if (known?.isCancelled && continueReg !== 'Y') return refuse('CANCEL_ACCOUNT', '该账号已注销')
    // From here on the code is used up, along with any others sent to this phone.
    smsCodes(world).remove((each) => each.phone === phone)
    const isNew = !known || known.isCancelled
    const learner = isNew ? register(world, phone) : known
    // The ids that APP_WX_LOGIN handed out come back here; once stored, the next WeChat login
    // finds the learner directly.
    if (wxOpenId) Object.assign(learner, { openid: wxOpenId, unionid: unionId })
    return welcome(world, learner, isNew ? 'Y' : 'N')
  },

  [api.Login.DO_LOGIN]: ({ world, params: { loginName, password } }) => {
    const learner = learners(world).find(
      (each) => [each.phone, each.loginName].includes(loginName) && each.password === hashed(password),
    )
    // The empty name is ruled out because it could equal the unset loginName of an account.
    if (!learner || !loginName) return refuse('LOGIN_ERROR', '账号或密码错误')
    return learner.isCancelled ? refuse('CANCEL_ACCOUNT', '该账号已注销') : welcome(world, learner)
  },

  [api.Login.ONE_TAP_LOGIN]: ({ world, params: { accessToken, continueReg } }) => {
    const sim = sims.find((each) => each.accessToken === accessToken)
    if (!sim) return refuse('ONE_TAP_ERROR', '一键登录失败')
    const known = learners(world).findLast((each) => each.phone === sim.phone)
    if (known?.isCancelled && continueReg !== 'Y') return refuse('CANCEL_ACCOUNT', '该账号已注销')
    // A cancelled account isn't revived: the number gets a new one, which findLast then prefers.
    const isNew = !known || known.isCancelled
    return welcome(world, isNew ? register(world, sim.phone) : known, isNew ? 'Y' : 'N')
  },

  [api.Login.APP_WX_LOGIN]: ({ world, params: { code } }) => {
    const person = cast.wechat.find((each) => each.code === code)
    if (!person) return refuse('WX_ERROR', '微信授权已失效，请重试')
    const { openid, unionid } = person
    const learner = learners(world).find((each) => each.openid === openid)
    // An unknown openid is no error. The answer carries both ids for the login by phone to pass
    // back.
    return learner ? welcome(world, learner) : answer({ resultCode: 'TO_PHONE_LOGIN', model: { openid, unionid } })
  },
})
