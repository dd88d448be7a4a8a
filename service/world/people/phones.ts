import { cast } from './people'

/** The SIM cards that can be in the phone, with what their carrier tells the login service about the number. */
export const sims = [cast.enrolled, cast.free, cast.cancelled, cast.stranger].map(({ phone }) => ({
  phone,
  openid: `sim-${phone}`,
  accessToken: `carrier-${phone}`,
}))

/** The WeChat accounts that the learner can choose from. */
export const wechat = cast.wechat.map(({ code }, index) => ({
  code,
  ...[
    { name: '林晚晴', note: '已绑定手机号' },
    { name: '小满', note: '未绑定手机号' },
  ][index],
}))
