/*
 * Gives each case its own World and moves that world's clock through clockShift, so that messages
 * fall due and classes run out without waiting. Sending, recalling and signing change the world's
 * records, and inboxOf reads them as of its present time, which makes the order of steps matter.
 */
import { expect, it } from 'vitest'
import { groupsToJoin } from '../learning/helpGroups'
import { makeAgreement, openAgreements, recallSigning, signAgreement, tutoringAgreements } from '../learning/tutoring'
import { doneTime, STAFF_DELAY } from '../staff'
import { DAY } from '../time'
import { World } from '../world'
import { inboxOf, mutedKinds, recallMessages, sendMessage } from './messages'
import { cast } from './people'

/**
 * No seeded message belongs to this id, so the inbox starts empty.
 */
const learner = { id: 2001 }
const titles = (world: World) => inboxOf(world, learner).map(({ title }) => title)

it('keeps a message until its time, unless it is taken back or its kind is switched off', () => {
  const world = new World('messages')
  const later = { content: '', time: doneTime(world) }
  sendMessage(world, learner.id, { ...later, kind: 'Study', title: '回复' })
  sendMessage(world, learner.id, { ...later, kind: 'Study', title: '撤回', about: 'ticket 1' })
  // Muting is checked when a message is sent, so this must come before the send; it would not hide
  // one already stored.
  mutedKinds(world).add({ learnerId: learner.id, kind: 'Activity' })
  sendMessage(world, learner.id, { ...later, kind: 'Activity', title: '活动' })
  // Recall removes just what is still to come, so it has to run before the clock moves.
  recallMessages(world, 'ticket 1')
  expect(titles(world)).toEqual([])
  world.clockShift = STAFF_DELAY
  expect(titles(world)).toEqual(['回复'])
})

it('asks who has bought a tutored class to sign, until that is done', () => {
  const world = new World('agreements')
  const bought = {
    ordId: 1,
    classifyId: '1:103:163:',
    classifyName: '项目管理',
    classTypeName: '全程班',
    realPriceY: '1元',
  }
  const agreement = makeAgreement(world, { ...bought, learnerId: learner.id })
  expect([...tutoringAgreements(world, learner)]).toMatchObject([{ name: '全程班辅导协议', signedAt: '' }])
  expect(titles(world)).toEqual(['辅导协议待签订'])
  signAgreement(world, agreement, { realName: '林晚晴', phone: '13800000001' })
  expect(titles(world)).toEqual([])
})

it('asks nobody to sign for a class that has run out, or to add its teacher', () => {
  const world = new World('camp')
  const names = () => openAgreements(world, cast.camper).map(({ name }) => name)
  const notices = () => {
    recallSigning(world, cast.camper)
    return inboxOf(world, cast.camper).length
  }
  // The copy drops the id to be stored as a new record; a second agreement for the same class must
  // still yield one name and one notice.
  const { id: _id, ...agreement } = tutoringAgreements(world, cast.camper)[0]!
  makeAgreement(world, agreement)
  expect([names(), notices(), groupsToJoin(world, cast.camper).length]).toEqual([['七天体验营辅导协议'], 1, 1])
  world.clockShift = 30 * DAY
  expect([names(), notices(), groupsToJoin(world, cast.camper).length]).toEqual([[], 0, 0])
})

it('invites nobody to enrol for an exam that is two days away', () => {
  const world = new World('enrolment')
  // Sets the world to 18 March 2027. Enrolment then closes two days on, on 20 March, and the exam
  // is looked up from 30 days on, 17 April, which gives 19 June.
  world.clockShift = new Date('2027-03-18T10:00').getTime() - Date.now()
  expect(inboxOf(world, cast.enrolled)[0]!.content).toContain('6月19日考试的报名将在 3月20日 16:00 截止')
})
