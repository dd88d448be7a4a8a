/*
 * Makes up the chat beside a video of a live class. Fixed greetings and thanks enclose remarks
 * drawn in mixed order, and each line gets an author, a second of the video and a time of day.
 */
import type { ChatMessage } from '@/features/play/calls'
import { cast, learners } from '../people/people'
import { random } from '../random'
import { msOf, timeText } from '../time'
import type { World } from '../world'
import { films } from './films'
import type { LivePlan, Video } from './outline'

const classmates = ['周砚', '何思远', '沈知夏', '陆一鸣', '顾南星', '许安然', '唐亦可', '韩雨', '程以宁', '欧阳明川']
const { id: sendId } = cast.enrolled

const opening = ['老师好', '声音和画面都很清楚', '正好赶上', '签到，今天也没缺课']
const closing = ['谢谢老师，辛苦了', '这就去做课后练习', '下次课见']
/** In a class of any exam, so they speak of no project, company or handout. */
const during = (topic: string) => [
  `“${topic}”这一讲值得再听一遍`,
  '看书时这里一直没弄懂，现在明白了',
  '这一页能再停一下吗，我截个图',
  '例题我做出来和老师一样',
  '刚才那一步没跟上，回放再看一遍',
  '这里考试常考吗？',
  '原来我一直想错了',
  '昨天模考正好错了这道',
  '先看清题目再动手，记下了',
  '笔记记好了',
  '这两个概念放在一起比就清楚多了',
  '题目里要抓哪些关键词？',
  '懂了',
  '这样就好理解了',
]

/** What was said in a class, spread over a video of it. */
export function chatOf(world: World, plan: LivePlan, { id, film, seconds }: Video): ChatMessage[] {
  const self = { sender: learners(world).byId(sendId)!.nickName, sendId }
  const chance = random(`chat ${id}`)
  // Named after the video, so that each replay of a class has a draw of its own.
  const lines = during(films[film].title)
  const said = [...opening, ...chance.draw(lines, lines.length), ...closing]
  return said.map((msg, at) => {
    const watchPoint = 1 + Math.floor((at / said.length) * (seconds - 1))
    const author = at % 11 === 2 ? self : { sender: chance.draw(classmates, 1)[0]!, sendId: 0 }
    const sendTime = timeText(new Date(msOf(`${plan.day} ${plan.from}`) + watchPoint * 1000))
    return { ...author, msg, watchPoint, sendTime }
  })
}
