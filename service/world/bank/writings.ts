/*
 * Keeps what learners write about single exam items in four record stores, one each for notes,
 * questions, replies and error reports. Three of them start with sample rows, which find their
 * item by a phrase from its wording and take their times relative to the world's day. Replies hang
 * on a question through its id alone, so the sample ids in the two stores must agree, and taking
 * out a question has to clear both.
 */
import { portrait } from '../../pictures/pictures'
import { teacher } from '../people'
import { records, type World } from '../world'
import { areas, shitisIn } from './bank'

interface Writing {
  id: number
  /** 0 for learners outside this small world. */
  learnerId: number
  /** HTML, as the learner's editor made it. */
  content: string
  /** Pictures, joined by ",". */
  imgUrl: string
  time: string
}

interface About {
  dataType: string
  dataId: number
}

export interface Note extends Writing, About {}

export interface Question extends Writing, About {
  author: string
  headImg: string
  srcDataId: number
  attachUrl: string
}

export interface Reply extends Writing {
  /**
   * An answer to another answer still carries the id of the question that opened the thread, as
   * the second sample reply does, so a thread is one flat list.
   */
  quesId: number
  author: string
  headImg: string
  /**
   * Names the person answered by display name and not by id. It tells apart replies within a
   * thread, since they share `quesId`.
   */
  toAuthor: string
}

interface ErrorReport extends Writing, About {}

const all = areas.flatMap(shitisIn)
/**
 * Takes the first item whose text contains the words, so a phrase should fit one item only. The
 * `!` merely quiets the type checker: a phrase that fits nothing throws on reading `id`, which
 * happens when the sample rows are built.
 */
const shitiAbout = (words: string) => all.find(({ tigan }) => tigan.includes(words))!.id

/**
 * Spread into a sample row, it also sets an empty `imgUrl`. Replies have no item of their own and
 * don't use it, so they set `imgUrl` themselves.
 */
const about = (words: string) => ({ dataType: 'Shiti', dataId: shitiAbout(words), imgUrl: '' })

const others = {
  zhou: { author: '周砚', headImg: portrait(3), learnerId: 0 },
  he: { author: '何思远', headImg: portrait(5), learnerId: 0 },
  teacher: { author: teacher.name, headImg: teacher.headImg, learnerId: 0 },
}

export const notes = records<Note>('shitiNotes', (world) => [
  {
    id: 1,
    learnerId: 1001,
    ...about('26 条风险'),
    content: '<p>还没发生进<b>风险登记册</b>，已经发生进<b>问题日志</b>。</p>',
    time: world.day(-6, '21:34'),
  },
  {
    id: 2,
    learnerId: 1001,
    ...about('新订单丢失'),
    content: '<p>次生 = 应对措施带来的；残余 = 应对之后剩下的。</p>',
    time: world.day(-3, '20:12'),
  },
])

export const questions = records<Question>('shitiQuestions', (world) => [
  {
    id: 1,
    ...others.zhou,
    ...about('26 条风险'),
    content: '<p>如果风险已经在问题日志里了，还需要写进登记册吗？</p>',
    time: world.day(-20, '09:15'),
    srcDataId: 0,
    attachUrl: '',
  },
  {
    id: 2,
    learnerId: 1001,
    author: '林晚晴',
    headImg: portrait(1),
    ...about('26 条风险'),
    content: '<p>识别风险的会上，要不要当场定责任人？</p>',
    time: world.day(-6, '21:40'),
    srcDataId: 0,
    attachUrl: '',
  },
  {
    id: 3,
    ...others.he,
    ...about('台风多发区'),
    content: '<p>买保险之后，设备还是可能损坏，为什么不算接受？</p>',
    time: world.day(-12, '18:02'),
    srcDataId: 0,
    attachUrl: '',
  },
])

export const replies = records<Reply>('shitiReplies', (world) => [
  {
    id: 1,
    quesId: 1,
    ...others.teacher,
    toAuthor: '周砚',
    content: '<p>已经发生的就按问题处理。登记册里把对应的风险标成“已发生”，两边就对得上了。</p>',
    imgUrl: '',
    time: world.day(-20, '14:30'),
  },
  {
    id: 2,
    quesId: 1,
    ...others.he,
    toAuthor: teacher.name,
    // Learners' texts come as they were sent. Whoever shows them must take out what would run.
    content:
      '<p>谢谢老师，明白了！</p><img src="x" onerror="window.attacked = true"><script>window.attacked = true</script>' +
      '<a href="javascript:window.attacked = true">我的笔记</a>',
    imgUrl: '',
    time: world.day(-19, '08:06'),
  },
  {
    id: 3,
    quesId: 2,
    ...others.teacher,
    toAuthor: '林晚晴',
    content: '<p>可以先写一位潜在责任人，等规划应对时再确认。</p>',
    imgUrl: '',
    time: world.day(-5, '10:22'),
  },
  {
    id: 4,
    quesId: 3,
    ...others.teacher,
    toAuthor: '何思远',
    content: '<p>接受是不事先行动。买保险已经行动了，而且把损失的后果交给了保险公司。</p>',
    imgUrl: '',
    time: world.day(-11, '09:41'),
  },
])

export const errorReports = records<ErrorReport>('errorReports')

/** Takes out a question together with its answers. */
export function removeQuestion(world: World, id: number) {
  // Both stores are cleared because nothing else ties them: replies left behind would point to a
  // question that is gone. An id that matches nothing leaves both as they were.
  questions(world).remove((question) => question.id === id)
  replies(world).remove(({ quesId }) => quesId === id)
}
