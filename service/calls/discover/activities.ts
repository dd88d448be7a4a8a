/*
 * Serves activities with tasks and rewards: listing them, joining, handing in a task, giving an
 * address for a prize, and looking back at what was joined. Handlers find the activity by actId
 * and a task within it, and both lookups refuse unknown ids. What a learner has reached is worked
 * out in progressOf, from which the activity page and the learner's own page each build their form
 * of a task. Changes are left to join, finishTask and sendPrize.
 */
import { api } from '@/config/api'
import type { Activity, ActivityTask, JoinTask, ReceiveInfo } from '@/features/discover/calls'
import { scene } from '../../pictures/pictures'
import { handlers, refuse } from '../../protocol/answers'
import { num, paged } from '../../protocol/params'
import {
  activityTypes,
  hasEnded,
  isPosted,
  runningActivities,
  taskActivities,
  type Reward,
  type Task,
  type TaskActivity,
} from '../../world/discover/activities'
import {
  checkStateOf,
  finishTask,
  join,
  joiningOf,
  joinings,
  parcelOf,
  sendPrize,
  submissionOf,
  type PrizeAddress,
} from '../../world/discover/taskProgress'
import { isNewer } from '../../world/exams/examRecords'
import { examsOf } from '../../world/exams/exams'
import { areaName } from '../../world/people/areas'
import type { Learner } from '../../world/people/people'
import { daysBetween } from '../../world/time'
import type { World } from '../../world/world'

/**
 * Numbers from 1 and wraps each rule in a paragraph: 'A' and 'B' become 1. A and 2. B.
 */
const numbered = (...rules: string[]) => rules.map((rule, at) => `<p>${at + 1}. ${rule}</p>`).join('')

const taskRules = ['笔记须为本人原创，并保持公开可见。', '提交后 1-2 个工作日内完成审核，未通过的可以修改后重新提交。']
const prizeRules = ['澜岳豆在审核通过后自动到账。', '实物奖品在填写收货地址后寄出，地址提交后不能自行修改。']
const attention = '每个任务每人限领一次奖励；抄袭或刷量将取消资格。'

/**
 * Searches taskActivities and not the running ones, so that an activity which has ended can still
 * be opened from a learner's list. It throws, so callers get an activity or nothing further
 * happens.
 */
function activityOf(world: World, id: unknown) {
  const activity = taskActivities(world).find((each) => each.id === num(id))
  if (!activity) throw refuse('NOT_FOUND', '活动不存在')
  return activity
}

/**
 * The task is sought inside the named activity; a task id from another activity is refused.
 */
function taskOf(world: World, { actId, taskId }: { actId: unknown; taskId: unknown }) {
  const task = activityOf(world, actId).tasks.find(({ id }) => id === num(taskId))
  if (!task) throw refuse('NOT_FOUND', '任务不存在')
  return task
}

/**
 * Whole days are meant: the period opens at midnight and runs to the last second of lastDay.
 */
const periodOf = ({ firstDay, lastDay }: TaskActivity) => ({
  actStart: `${firstDay} 00:00:00`,
  actEnd: `${lastDay} 23:59:59`,
})
const stateOf = (world: World, activity: TaskActivity) => (hasEnded(world, activity) ? '已结束' : '进行中')
/**
 * Names follow the order of tasks and their rewards, and a prize given by two tasks appears twice.
 */
const prizesOf = ({ tasks }: TaskActivity) => tasks.flatMap(({ rewards }) => rewards.map(({ name }) => name))

/**
 * Used for both the list and the head of the detail page. With lastDay two days ahead countdown is
 * 3, on the day itself 1, and afterwards 0. The number of participants adds real joinings to the
 * activity's own crowd, so a crowd of 200 with 3 joinings shows 203.
 */
const rowOf = (world: World, activity: TaskActivity): Activity => ({
  id: activity.id,
  name: activity.name,
  actType: activity.type,
  appCover: scene(activity.picture),
  actLimit: activity.limit,
  // The last day is one on which there is still time.
  countdown: Math.max(0, daysBetween(world.today, activity.lastDay) + 1),
  joinTimes: activity.crowd + joinings(world).filter(({ actId }) => actId === activity.id).length,
  showLimit: 50,
  award: `<p>奖品：${prizesOf(activity).join('、')}</p>`,
  topic: activity.topic,
  ...periodOf(activity),
})

/**
 * Hides the middle of the phone number: of 11 digits the first three and last four remain. The
 * wider areas are prefixes of the area code, so 440305 gives 44 and 4403; this relies on codes of
 * six digits.
 */
const receiveInfoOf = ({ receiveName, receivePhone, areaCode, address }: PrizeAddress): ReceiveInfo => ({
  receiveName,
  receivePhone: `${receivePhone.slice(0, 3)}****${receivePhone.slice(7)}`,
  parentAreaCode: areaCode.slice(0, 2),
  midParentAreaCode: areaCode.slice(0, 4),
  areaCode,
  areaName: areaName(areaCode, 6),
  address,
})

/** What both forms of a task tell. */
function progressOf(world: World, learner: Learner | null, task: Task) {
  // A guest, or a learner who hasn't handed in the task, may have no submission. The steps after
  // this take that as it is, and receiveInfo below stays undefined.
  const submission = submissionOf(world, learner, task)
  const checkState = checkStateOf(world, submission)
  const emailNo = parcelOf(world, submission)
  // The pages ask for an address wherever something is to be posted.
  const hasStock = checkState === 'Passed' && task.rewards.some(isPosted) ? 'Y' : 'N'
  // A posted reward counts as granted once its parcel has a number, whereas the others are granted
  // as soon as the submission has passed. A passed task can therefore show one reward as Sent and
  // another as Unshipped.
  const isGranted = (reward: Reward) => (isPosted(reward) ? emailNo : checkState === 'Passed')
  // Only fields that both forms name alike are in shared. The rest are handed over singly, because
  // one form says receiveInfo where the other says receiveInfoDTO.
  return {
    shared: { id: task.id, taskName: task.name, checkState, hasStock },
    submission,
    emailNo,
    receiveInfo: submission?.prize && receiveInfoOf(submission.prize),
    grantStateOf: (reward: Reward) => (isGranted(reward) ? 'Sent' : 'Unshipped'),
  } as const
}

function tasksOf(world: World, learner: Learner | null, { tasks }: TaskActivity): ActivityTask[] {
  // The first task without a submission is the current one, so a rejected task doesn't hold the
  // learner back. With the first of three handed in, the second gets 'Y'; once all are handed in,
  // none does.
  const current = tasks.find((task) => !submissionOf(world, learner, task))
  return tasks.map((task) => {
    const { shared, submission, receiveInfo, grantStateOf } = progressOf(world, learner, task)
    // The reason is told for a rejected submission alone; in other states checkReason is undefined
    // even if a fault is on record.
    return {
      ...shared,
      taskRequire: task.demand,
      curr: task === current ? 'Y' : 'N',
      sendBack: task.proof,
      checkReason: shared.checkState === 'Reject' ? submission?.fault : undefined,
      sendBackData: submission?.proof,
      receiveInfo,
      rewards: task.rewards.map((reward) => ({
        resType: isPosted(reward) ? 'Stock' : 'Coin',
        grantState: grantStateOf(reward),
      })),
    }
  })
}

/**
 * A reward's id is merely its place in the task, counted from 0, so reordering the rewards changes
 * their ids.
 */
function joinTaskOf(world: World, learner: Learner, task: Task): JoinTask {
  const { shared, submission, receiveInfo, emailNo, grantStateOf } = progressOf(world, learner, task)
  return {
    ...shared,
    taskId: task.id,
    sendBackDTO: submission?.proof,
    receiveInfoDTO: receiveInfo,
    emailNo,
    rewards: task.rewards.map((reward, id) => ({
      id,
      rewardName: reward.name,
      grantMethod: isPosted(reward) ? 'Mail' : 'Auto',
      grantState: grantStateOf(reward),
    })),
  }
}

export default handlers({
  // The empty type stands first and means all activities.
  [api.NewUser.ACTIVITY_TYPES]: () => [
    { type: '', name: '全部' },
    ...Object.entries(activityTypes).map(([type, name]) => ({ type, name })),
  ],

  [api.NewUser.ACTIVITY_LIST]: ({ world, params }) => {
    // Activities are offered under the newer exams alone; for others the reply is still a page,
    // with no rows.
    const running = isNewer(params.subjectId) ? runningActivities(world) : []
    return paged(
      running.map((activity) => rowOf(world, activity)),
      params,
    )
  },

  [api.NewUser.ACTIVITY_DETAIL]: ({ world, learner, params }) => {
    const activity = activityOf(world, params.actId)
    const actInfo = {
      describe: `<p>${activity.description}</p>`,
      rule: numbered(...taskRules),
      award: numbered(...prizesOf(activity)),
      attention: `<p>${attention}</p>`,
    }
    // Guests may read this as well: learner can be null, and the tasks then show no progress of
    // their own.
    return { ...rowOf(world, activity), actInfo, tasks: tasksOf(world, learner, activity) }
  },

  // All the rules form one list, so the numbers run on through it: two for tasks, two for prizes,
  // and the attention line as the fifth.
  [api.NewUser.ACTIVE_RULES]: ({ world, params }) =>
    `<p><b>${activityOf(world, params.actId).name}</b></p>${numbered(...taskRules, ...prizeRules, attention)}`,

  [api.NewUser.ACTIVITY_SHARE_INFO]: ({ world, params }) => {
    const { picture, topic } = activityOf(world, params.actId)
    return [
      {
        shareType: 'Xhs',
        title: picture.title,
        content: '我正在备考，把这几天的收获记在这里。',
        topic,
        img: [scene(picture)],
      },
    ]
  },

  [api.NewUser.ACTIVITY_JOIN]: ({ world, me, params }) =>
    join(world, me, activityOf(world, params.actId), params.subjectId),

  [api.NewUser.ACTIVITY_TASK_JOIN]: ({ world, me, params }) =>
    join(world, me, activityOf(world, params.actId), params.subjectId),

  [api.NewUser.ACTIVITY_TASK_FINISH]: ({ world, me, params }) => {
    const activity = activityOf(world, params.actId)
    // Handing in a task joins the activity first, so the learner needn't have joined before. It
    // runs on each hand-in, which means join must bear being repeated for the same learner.
    join(world, me, activity, params.subjectId)
    finishTask(world, me, activity, taskOf(world, params), params)
  },

  [api.NewUser.ACTIVITY_TASK_ADDRESS]: ({ world, me, params }) => sendPrize(world, me, taskOf(world, params), params),

  /** Also under an exam without activities: a prize waits there for its address. */
  [api.NewUser.USER_JOIN_ACTIVE_LIST]: ({ world, me, params }) => {
    const rows = joinings(world, me).map(({ id, actId }) => {
      // Throws for an activity that can't be found, which would refuse the whole list. Activities
      // that someone has joined must therefore stay in taskActivities.
      const activity = activityOf(world, actId)
      return {
        id,
        actId,
        actType: activity.type,
        actName: activity.name,
        actStateDescp: stateOf(world, activity),
        ...periodOf(activity),
      }
    })
    // Turns the order round, so later joinings come first. The rows were freshly made by map, and
    // reversing them in place leaves the records alone.
    return paged(rows.reverse(), params)
  },

  [api.NewUser.USER_JOIN_ACTIVE_DETAIL]: ({ world, me, params }) => {
    const activity = activityOf(world, params.actId)
    const joining = joiningOf(world, me, activity)
    // Progress is shown to participants; without a joining there would be no subjectId to name the
    // exam by.
    if (!joining) return refuse('NOT_JOINED', '您还没有参与这个活动')
    return {
      actName: activity.name,
      subjectName: examsOf(world).find(({ classifyId }) => classifyId === joining.subjectId)?.name ?? '',
      actStateName: stateOf(world, activity),
      shareType: 'Xhs',
      tasks: activity.tasks.map((task) => joinTaskOf(world, me, task)),
      ...periodOf(activity),
    }
  },
})
