import { createHash, randomUUID } from 'node:crypto'
import { portrait } from '../../pictures/pictures'
import { records, type World } from '../world'

/** An account and who is behind it. */
export interface Learner {
  id: number
  phone: string
  loginName: string
  /** Never the password itself. */
  password: string
  nickName: string
  /** As the learner enrolled; empty before that. */
  realName: string
  headImg: string
  sex: 'M' | 'F' | 'U'
  /** Province and district. */
  parentAreaName: string
  areaName: string
  qq: string
  weixin: string
  email: string
  /** WeChat's names for the learner; empty without a bound account. */
  openid: string
  unionid: string
  anonymousId: string
  isCancelled: boolean
  /** The midnight before the account was made. */
  registeredAt: string
  /** The days of study before this world began. */
  studyDays: number
}

interface Session {
  id: number
  token: string
  learnerId: number
}

/** Every SMS reads the same, since no phone is there to receive it. */
export const SMS_CODE = '246810'

export const hashed = (password: string) => createHash('sha256').update(`quzo ${password}`).digest('hex')

const nobody = {
  loginName: '',
  password: '',
  realName: '',
  sex: 'U',
  parentAreaName: '',
  areaName: '',
  qq: '',
  weixin: '',
  email: '',
  openid: '',
  unionid: '',
  anonymousId: '',
  isCancelled: false,
  registeredAt: '',
  studyDays: 0,
} as const satisfies Partial<Learner>

/** What others see of an account that has ended. */
const nameless = { isCancelled: true, nickName: '已注销用户', realName: '', headImg: portrait(0) }

/** One person for each way an account can be. Any other number is a stranger's: who uses it registers. */
export const cast = {
  enrolled: { id: 1001, phone: '13800000001', password: 'quzo2580' },
  free: { id: 1002, phone: '13800000002', password: 'quzo2580' },
  cancelled: { id: 1003, phone: '13800000003', password: 'quzo2580' },
  /** Enrolled for the exam for bank staff, which the older services serve. */
  banker: { id: 1004, phone: '13800000004', password: 'quzo2580' },
  /** Has just joined a trial camp: its agreement, its class teacher and its parcel all wait. */
  camper: { id: 1005, phone: '13800000005', password: 'quzo2580' },
  /** Studies in the maker's other app, to which her learning centre has moved. */
  moved: { id: 1006, phone: '13800000006', password: 'quzo2580' },
  stranger: { phone: '13800000009' },
  /** WeChat accounts by the code that WeChat gives the app: the first belongs to the enrolled learner, the second to nobody. */
  wechat: [
    { code: 'wx-known', openid: 'openid-1001', unionid: 'unionid-1001' },
    { code: 'wx-new', openid: 'openid-2002', unionid: 'unionid-2002' },
  ],
  /** As outside links carry them: two of the enrolled learner, one each of the others. */
  tokens: {
    live: 'seed-live-token',
    dead: 'seed-dead-token',
    free: 'seed-free-token',
    banker: 'seed-banker-token',
    camper: 'seed-camper-token',
    moved: 'seed-moved-token',
  },
} as const

export const learners = records<Learner>('learners', (world) => [
  {
    ...nobody,
    id: cast.enrolled.id,
    phone: cast.enrolled.phone,
    loginName: 'linwanqing',
    password: hashed(cast.enrolled.password),
    nickName: '林晚晴',
    realName: '林晚晴',
    headImg: portrait(1),
    sex: 'F',
    parentAreaName: '上海市',
    areaName: '徐汇区',
    qq: '280013456',
    weixin: 'wanqing_lin',
    email: 'wanqing@mail.example',
    openid: cast.wechat[0].openid,
    unionid: cast.wechat[0].unionid,
    registeredAt: world.day(-62),
    studyDays: 46,
  },
  {
    ...nobody,
    id: cast.free.id,
    phone: cast.free.phone,
    password: hashed(cast.free.password),
    nickName: '周予安',
    headImg: portrait(2),
    registeredAt: world.day(-3),
    studyDays: 3,
  },
  {
    ...nobody,
    id: cast.cancelled.id,
    phone: cast.cancelled.phone,
    password: hashed(cast.cancelled.password),
    ...nameless,
  },
  {
    ...nobody,
    id: cast.banker.id,
    phone: cast.banker.phone,
    password: hashed(cast.banker.password),
    nickName: '沈嘉禾',
    headImg: portrait(5),
    registeredAt: world.day(-15),
    studyDays: 8,
  },
  {
    ...nobody,
    id: cast.camper.id,
    phone: cast.camper.phone,
    password: hashed(cast.camper.password),
    nickName: '顾念初',
    headImg: portrait(3),
    registeredAt: world.day(-1),
    studyDays: 1,
  },
  {
    ...nobody,
    id: cast.moved.id,
    phone: cast.moved.phone,
    password: hashed(cast.moved.password),
    nickName: '许愿',
    headImg: portrait(2),
    registeredAt: world.day(-30),
    studyDays: 12,
  },
])

const sessions = records<Session>('sessions', () => [
  { id: 1, token: cast.tokens.live, learnerId: cast.enrolled.id },
  { id: 2, token: cast.tokens.free, learnerId: cast.free.id },
  { id: 3, token: cast.tokens.banker, learnerId: cast.banker.id },
  { id: 4, token: cast.tokens.camper, learnerId: cast.camper.id },
  { id: 5, token: cast.tokens.moved, learnerId: cast.moved.id },
])

/** To whom a token was given, even if that account has ended since. */
export function holderOf(world: World, token: string) {
  const session = token ? sessions(world).find((each) => each.token === token) : undefined
  return learners(world).find(({ id }) => id === session?.learnerId)
}

export function learnerOf(world: World, token: string): Learner | null {
  const holder = holderOf(world, token)
  return holder && !holder.isCancelled ? holder : null
}

/** Opens a session and gives its token. */
export function logIn(world: World, { id }: Learner): string {
  return sessions(world).add({ token: randomUUID(), learnerId: id }).token
}

/** A new account for a number that has none. */
export function register(world: World, phone: string): Learner {
  const nickName = `学员${phone.slice(-4)}`
  return learners(world).add({ ...nobody, phone, nickName, registeredAt: world.now, headImg: portrait(0) })
}

export const endAccount = (learner: Learner) => void Object.assign(learner, nameless)

/** The name under which others see a learner. */
export const shownName = ({ realName, nickName }: Learner) => realName || nickName
