/*
 * Holds the activities in which learners do tasks for rewards, and works out which of them are on.
 * They are written as plans whose days count from the beginning of a world; only for a given world
 * do these become the dates of the present round. Whether an activity is over is then judged by
 * those dates, and whether a parcel is due by the single reward.
 */
import type { ActivityTask } from '@/features/discover/calls'
import type { Motif } from '../../pictures/things'
import { datesOf } from '../cycles'
import { dayAfter } from '../time'
import { published, type World } from '../world'

/** Beans are credited by themselves; all else is posted. */
export interface Reward {
  name: string
  /**
   * Where it is missing or 0, `isPosted` takes the reward for a parcel.
   */
  beans?: number
}

export interface Task {
  id: number
  name: string
  demand: string
  proof: ActivityTask['sendBack']
  rewards: Reward[]
}

export interface TaskActivity {
  id: number
  type: keyof typeof activityTypes
  name: string
  picture: { motif: Motif; title: string; note: string }
  description: string
  firstDay: string
  /**
   * Still a day of the activity, as `hasEnded` compares with a strict `<`.
   */
  lastDay: string
  limit: number
  /** Those who joined elsewhere. */
  crowd: number
  topic?: string
  tasks: Task[]
}

export const activityTypes = { Share: '分享活动', Task: '学员任务', Daka: '学员打卡' }

const beans = (count: number): Reward => ({ name: `${count} 澜岳豆`, beans: count })

/** Its first and last day are counted from the beginning. */
type Plan = Omit<TaskActivity, 'firstDay' | 'lastDay'> & { days: [first: number, last: number] }

/**
 * Task ids are unique across the plans, not just within one: 21 to 23 belong to activity 2.
 */
const plans: Plan[] = [
  {
    id: 1,
    type: 'Share',
    name: '晒出你的备考笔记，赢《考点精讲》纸质版',
    days: [-9, 21],
    limit: 200,
    crowd: 1286,
    topic: '#备考笔记',
    picture: { motif: 'book', title: '晒笔记，赢教材', note: '一页笔记，换一本好书' },
    description: '思维导图、错题总结、公式小抄都可以。把你最得意的一页笔记发到小红书，帮后来的同学少走一点弯路。',
    tasks: [
      {
        id: 11,
        name: '发布一篇备考笔记',
        demand: '带话题发布笔记，提交链接和阅读量截图',
        proof: 'ImgAndUrl',
        rewards: [{ name: '您所考科目的《考点精讲》纸质版' }, beans(100)],
      },
    ],
  },
  {
    id: 2,
    type: 'Task',
    name: '学员成长三部曲：定计划、晒进步、写心得',
    days: [-15, 45],
    limit: 0,
    crowd: 642,
    topic: '#我的备考计划',
    picture: { motif: 'notebook', title: '成长三部曲', note: '每走一步，都有奖励' },
    description: '三个小任务，陪你从定下计划走到写出心得。可以按任意顺序完成，每个任务单独审核、单独发奖。',
    tasks: [
      {
        id: 21,
        name: '定下学习计划',
        demand: '看看离考试还有几天，确定每天的学习时间',
        proof: 'N',
        rewards: [beans(20)],
      },
      {
        id: 22,
        name: '晒一次模考进步',
        demand: '发布带模考成绩的笔记，上传阅读量截图',
        proof: 'Img',
        rewards: [beans(80)],
      },
      {
        id: 23,
        name: '写一篇听课心得',
        demand: '发布不少于两百字的心得，提交笔记链接',
        proof: 'Url',
        rewards: [{ name: '错题整理活页本' }],
      },
    ],
  },
  {
    id: 3,
    type: 'Daka',
    name: '二十一天早起刷题打卡',
    days: [-3, 38],
    limit: 500,
    crowd: 37,
    topic: '#早起打卡#每日一练',
    picture: { motif: 'calendar', title: '早起二十一天', note: '每天十道题，养成一个习惯' },
    description: '每天早上完成“每日一练”，把打卡日历发成一篇笔记。',
    tasks: [
      {
        id: 31,
        name: '晒出打卡日历',
        demand: '发布打卡笔记，提交笔记链接',
        proof: 'Url',
        rewards: [{ name: '静音番茄计时器' }],
      },
    ],
  },
  {
    id: 4,
    type: 'Share',
    name: '公开课听后感征集',
    days: [-50, -15],
    limit: 100,
    crowd: 415,
    picture: { motif: 'screen', title: '说说这堂课', note: '公开课听后感征集' },
    description: '哪一句话让你茅塞顿开？写下来告诉老师。',
    tasks: [
      {
        id: 41,
        name: '发布听后感',
        demand: '发布笔记，提交笔记链接',
        proof: 'Url',
        rewards: [{ name: '错题整理活页本' }],
      },
    ],
  },
]

/** Each is repeated every twelve weeks. */
function activityOf(world: World, { days: [first, last], ...plan }: Plan): TaskActivity {
  // The latest start that isn't ahead of today. Plan 4 starts on day -50, then on days 34 and 118,
  // so on day 40 it is 34. The list holds the first date in any case and is never empty.
  const firstDay = datesOf(world, first, 84, 0).at(-1)!
  // Plan 1 goes on for 21 - (-9) = 30 days after its first, so its round from day 75 ends on day
  // 105.
  return { ...plan, firstDay, lastDay: dayAfter(firstDay, last - first) }
}

/** They run for every exam of project management. */
export const taskActivities = published((world) => plans.map((plan) => activityOf(world, plan)))

export const hasEnded = (world: World, { lastDay }: TaskActivity) => lastDay < world.today

/**
 * Only the end is tested, which suffices while each plan first starts before the beginning.
 */
export const runningActivities = (world: World) => taskActivities(world).filter((each) => !hasEnded(world, each))

export const isPosted = ({ beans }: Reward) => !beans
