import { teacher } from './people'
import { published, type World } from './world'

/** A live class of a bought course. */
interface LiveClass {
  id: number
  courseId: number
  name: string
  teacherImg: string
  /** "2025-01-31", "20:00". */
  day: string
  from: string
  to: string
}

const lessons = [
  '关键路径怎么找：从网络图到浮动时间',
  '挣值分析：三条线看懂进度和成本',
  '干系人参与度评估矩阵',
  '敏捷迭代会议怎么开',
  '风险应对：什么时候该转移，什么时候该接受',
  '变更控制流程串讲',
  '本周错题二十道',
]

/** A class every evening, from a week ago to a week ahead. */
export const liveClasses = published<LiveClass[]>((world) =>
  Array.from({ length: 15 }, (_, at) => ({
    id: 8100 + at,
    courseId: 7001,
    name: lessons[at % lessons.length]!,
    teacherImg: teacher.headImg,
    day: world.day(at - 7).slice(0, 10),
    from: '20:00',
    to: '21:30',
  })),
)

export function statusOf(world: World, { day, from, to }: LiveClass) {
  const now = world.now.slice(0, 16)
  if (now < `${day} ${from}`) return 'Expect'
  return now < `${day} ${to}` ? 'Living' : 'Completed'
}
