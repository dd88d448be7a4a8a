/*
 * Follows a learner through an activity: joining it, sending proof for a task, getting a verdict,
 * and giving an address for a posted prize. finishTask settles the verdict as soon as proof
 * arrives but dates it with doneTime, and checkStateOf reports it as under review until then.
 * sendPrize accepts an address only after a pass. A new attempt after a refusal overwrites the
 * learner's submission instead of adding another.
 */
import type { CheckState, Proof, ReceiveInfo } from '@/features/discover/calls'
import { scene } from '../../pictures/pictures'
import { refuse } from '../../protocol/answers'
import { mainExam } from '../exams/examRecords'
import { addresses } from '../people/addresses'
import { isArea } from '../people/areas'
import { sendMessage } from '../people/messages'
import { cast, type Learner } from '../people/people'
import { beans } from '../shop/beans'
import { expressNoOf, ship, stageOf } from '../shop/shipments'
import { doneTime, hasCome } from '../staff'
import { records, type World } from '../world'
import { hasEnded, isPosted, type Task, type TaskActivity } from './activities'

export type PrizeAddress = Pick<ReceiveInfo, 'receiveName' | 'receivePhone' | 'areaCode' | 'address'>

/** What a learner sent for a task, and what staff make of it. */
export interface Submission {
  id: number
  learnerId: number
  taskId: number
  proof: Proof
  reviewTime: string
  /** Why it is refused; empty when it passes. */
  fault: string
  /**
   * Absent until sendPrize has accepted an address and shipped the parcel, except where the seed
   * sets it.
   */
  prize?: PrizeAddress & { expressNo: string }
}

export const joinings = records<{ id: number; learnerId: number; actId: number; subjectId: string }>('joinings', () =>
  [4, 2].map((actId, at) => ({ id: at + 1, learnerId: cast.enrolled.id, actId, subjectId: mainExam.path })),
)

const submissions = records<Submission>('taskSubmissions', (world) => {
  // Passes by default; the second entry below spreads a fault over it. The reviews lie 26, 2 and 1
  // days back, so their verdicts are already out.
  const sent = (id: number, taskId: number, days: number, proof: Proof) => ({
    id,
    learnerId: cast.enrolled.id,
    taskId,
    proof,
    reviewTime: world.day(-days, '10:30'),
    fault: '',
  })
  const home = {
    receiveName: '林晚晴',
    receivePhone: '13800000001',
    areaCode: '310104',
    address: '漕溪北路 88 号 1203 室',
  }
  const screenshot = scene({ motif: 'timer', title: '模考 78 分', note: '比上次多了 9 分' })
  return [
    {
      ...sent(1, 41, 26, { pageUrl: 'https://notes.example/wanqing/open-class' }),
      prize: { ...home, expressNo: expressNoOf({ id: 4 }) },
    },
    { ...sent(2, 22, 2, { imgUrl: screenshot }), fault: '截图中看不到阅读量，请在笔记的数据页重新截图' },
    sent(3, 23, 1, { pageUrl: 'https://notes.example/wanqing/earned-value' }),
  ]
})

export const submissionOf = (world: World, learner: Learner | null, task: Task) =>
  submissions(world, learner).find(({ taskId }) => taskId === task.id)

export function checkStateOf(world: World, submission?: Submission): CheckState {
  if (!submission) return 'NotSubmit'
  if (!hasCome(world, submission.reviewTime)) return 'Checking'
  return submission.fault ? 'Reject' : 'Passed'
}

/** The number of the prize's parcel, once it has left the warehouse. */
export function parcelOf(world: World, submission?: Submission) {
  const expressNo = submission?.prize?.expressNo
  // Without a prize there is no number, and the test stops before stageOf is asked.
  return expressNo && stageOf(world, expressNo) !== 'PENDING' ? expressNo : undefined
}

export const joiningOf = (world: World, learner: Learner, { id }: TaskActivity) =>
  joinings(world, learner).find(({ actId }) => actId === id)

function checkRunning(world: World, activity: TaskActivity) {
  if (hasEnded(world, activity)) throw refuse('OFFLINE', '活动已结束')
}

export function join(world: World, learner: Learner, activity: TaskActivity, subjectId: string) {
  // Joining again changes nothing and keeps the first subjectId. As this comes before the check,
  // it succeeds quietly even after the activity has ended.
  if (joiningOf(world, learner, activity)) return
  checkRunning(world, activity)
  joinings(world).add({ learnerId: learner.id, actId: activity.id, subjectId })
}

/**
 * Keeps only the kinds of proof that the task asks for, so an extra link is neither stored nor
 * able to make two equal proofs look different. imgUrl always precedes pageUrl, and isSame relies
 * on that order.
 */
function askedProof({ proof }: Task, { imgUrl, pageUrl }: Proof): Proof {
  if (proof.includes('Img') && !imgUrl) throw refuse('PARAM_ERROR', '请上传阅读量截图')
  if (proof.includes('Url') && !pageUrl) throw refuse('PARAM_ERROR', '请填写笔记链接')
  return { ...(proof.includes('Img') && { imgUrl }), ...(proof.includes('Url') && { pageUrl }) }
}

/**
 * Compares as text, so the order of keys counts. With no earlier submission the right side is
 * undefined, which no proof equals.
 */
const isSame = (proof: Proof, earlier?: Submission) => JSON.stringify(proof) === JSON.stringify(earlier?.proof)

/** Staff pass whatever they can open, unless it is what they refused before. */
function faultOf(proof: Proof, earlier?: Submission) {
  // finishTask gets here with an earlier submission only if that was refused, so this fault isn't
  // empty and the same proof fails for the same reason.
  if (earlier && isSame(proof, earlier)) return earlier.fault
  // The address may stand anywhere in the text, so a sentence pasted along with the link passes. A
  // screenshot alone has no link to check.
  return proof.pageUrl && !/https?:\/\/\S+/.test(proof.pageUrl) ? '链接无法打开，请复制完整的笔记链接' : ''
}

/** A parcel waits for an address. */
const noticeOf = ({ rewards }: Task) =>
  rewards.some(isPosted)
    ? '请到“我的 > 我参加的活动”填写收货地址，奖品随后寄出。'
    : '奖励已发放，可在“我的 > 我参加的活动”查看。'

/** What was refused may be sent anew, also when the activity has ended meanwhile. */
export function finishTask(world: World, learner: Learner, activity: TaskActivity, task: Task, sent: Proof) {
  const proof = askedProof(task, sent)
  const earlier = submissionOf(world, learner, task)
  const state = checkStateOf(world, earlier)
  if (state === 'Checking' || state === 'Passed') {
    if (isSame(proof, earlier)) return // its first answer was lost
    throw refuse('SUBMITTED', '任务已提交，请勿重复提交')
  }
  if (!earlier) checkRunning(world, activity)

  // The fault must be worked out before Object.assign below, which replaces the earlier proof that
  // it is compared with.
  const review = { proof, reviewTime: doneTime(world), fault: faultOf(proof, earlier) }
  if (earlier) Object.assign(earlier, review)
  else submissions(world).add({ ...review, learnerId: learner.id, taskId: task.id })

  // A refusal leaves nothing to loop over. As a passed task can't be sent again, its beans are
  // credited once, under the review's time.
  for (const reward of review.fault ? [] : task.rewards) {
    if (reward.beans) beans.credit(world, learner, reward.beans, `活动奖励：${task.name}`, review.reviewTime)
  }
  sendMessage(world, learner.id, {
    kind: 'Activity',
    title: `“${task.name}”${review.fault ? '审核未通过' : '审核通过'}`,
    content: review.fault || noticeOf(task),
    time: review.reviewTime,
  })
}

export function sendPrize(world: World, learner: Learner, task: Task, given: PrizeAddress) {
  const submission = submissionOf(world, learner, task)
  const prizes = task.rewards.filter(isPosted).map(({ name }) => name)
  if (!submission || checkStateOf(world, submission) !== 'Passed' || !prizes.length)
    throw refuse('NO_PRIZE', '没有待领取的奖品')
  const { receiveName, areaCode, address } = given
  // The phone isn't demanded here, because a missing one is filled in below.
  if (!receiveName || !address || !isArea(areaCode)) throw refuse('PARAM_ERROR', '请填写收货地址和联系人')

  // A number with its middle hidden is the stored one, as the page got it.
  const isKept = !given.receivePhone || given.receivePhone.includes('*')
  // A number such as 138****0001 is replaced by the phone of the learner's first stored address,
  // or by the learner's own where there is none.
  const receivePhone = isKept ? (addresses(world, learner)[0]?.phone ?? learner.phone) : given.receivePhone
  if (submission.prize && submission.prize.address !== address)
    throw refuse('HAS_ADDRESS', '收货地址已提交，如需修改请联系客服')
  // Sending the same address again reaches this line too, but the assignment is skipped when a
  // prize is there. ship then isn't called, so no second parcel goes out.
  submission.prize ??= {
    receiveName,
    receivePhone,
    areaCode,
    address,
    expressNo: ship(world, learner, prizes.join('、')),
  }
}
