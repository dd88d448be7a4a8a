import { randomUUID } from 'node:crypto'
import { refuse } from '../../protocol/answers'
import { records, type World } from '../world'
import { SMS_CODE } from './people'

type Purpose = 'login' | 'password' | 'phone'

/** A code on its way, tied to the moment when it was requested. */
interface SmsCode {
  id: number
  purpose: Purpose
  phone: string
  pkey: string
}

const smsCodes = records<SmsCode>('smsCodes')

export function sendCode(world: World, purpose: Purpose, { phone, pkey }: { phone: string; pkey: string }) {
  if (!/^1[1-9]\d{9}$/.test(phone) || !pkey) throw refuse('PHONE_ERROR', '手机号格式不正确')
  smsCodes(world).add({ purpose, phone, pkey })
}

export function checkCode(
  world: World,
  purpose: Purpose,
  { phone, pkey, _code_ }: { phone: string; pkey: string; _code_: string },
) {
  const isSent = smsCodes(world).some(
    (each) => each.purpose === purpose && each.phone === phone && each.pkey === String(pkey),
  )
  if (!isSent || _code_ !== SMS_CODE) throw refuse('CODE_ERROR', '验证码错误')
}

export const spendCodes = (world: World, purpose: Purpose, phone: string) =>
  smsCodes(world).remove((each) => each.purpose === purpose && each.phone === phone)

/** What a right code earns: the right to one change of an account. */
interface Ticket {
  id: number
  purpose: Purpose
  ticket: string
  learnerId: number
}

const tickets = records<Ticket>('changeTickets')

export const issueTicket = (world: World, purpose: Purpose, learnerId: number) =>
  tickets(world).add({ purpose, ticket: randomUUID(), learnerId }).ticket

/** Whose account may be changed. */
export function spendTicket(world: World, purpose: Purpose, ticket: string): number {
  const found = tickets(world).find((each) => each.purpose === purpose && each.ticket === ticket)
  if (!found) throw refuse('TICKET_ERROR', '验证已失效，请重新获取验证码')
  tickets(world).remove((each) => each === found)
  return found.learnerId
}

/** A browser that waits to be signed in from the app. */
interface WebSignIn {
  id: number
  code: string
  state: 'pending' | 'scanned' | 'confirmed'
  learnerId: number
}

export const webSignIns = records<WebSignIn>('webSignIns')

export const offerWebSignIn = (world: World) =>
  webSignIns(world).add({ code: randomUUID(), state: 'pending', learnerId: 0 })
