/*
 * Seeds the notes that learners have written on questions, lessons and chapters, and adds new
 * ones. An anchor says what a note hangs on; the helpers in `seed` join it to a text, an owner and
 * a time. Seeding happens once, when the notes are first looked at, and from then on `addNote`
 * adds to the same rows.
 */
import { cast } from '../people/people'
import { random } from '../random'
import { records, type World } from '../world'
import { sketches } from './sketches'
import {
  anchored,
  choiceQuestions,
  inBook,
  inLesson,
  numbered,
  onBankingShiti,
  onShiti,
  type Anchor,
  type Writing,
} from './writing'

/** A note on a question, a lesson or a chapter. */
export interface Note extends Writing, Anchor {
  /** Of a lesson: the second at which it was taken. */
  lastViewPoint?: number
}

function seed(world: World): Note[] {
  // The text goes into a paragraph as it is, so it may carry tags such as <b>. `more` is spread
  // last to replace the defaults, which is how some notes get `cast.banker` as their owner. Days
  // ago turn negative: 6 and '21:34' give `world.day(-6, '21:34')`.
  const note = (anchor: Anchor, text: string, daysAgo: number, time: string, more: Partial<Note> = {}) => ({
    ...anchor,
    learnerId: cast.enrolled.id,
    content: `<p>${text}</p>`,
    imgUrl: '',
    time: world.day(-daysAgo, time),
    ...more,
  })
  // Explanations with "<" are passed over, since their markup would end up inside the note's own
  // paragraph. Nine are drawn from the first 80 that remain and dated one a day, from 7 to 15 days
  // ago.
  const excerpts = random('notes')
    .draw(choiceQuestions.filter(({ analysis }) => !analysis.includes('<')).slice(0, 80), 9)
    .map(({ id, analysis }, at) => note(anchored('Shiti', id), `摘自解析：${analysis}`, 7 + at, '21:15'))
  // The number is the second in the film: 40 means that the note was taken forty seconds in.
  const inFilm = (lesson: string, lastViewPoint: number, text: string, daysAgo: number, imgUrl = '') =>
    note(inLesson(world, lesson), text, daysAgo, '12:50', { lastViewPoint, imgUrl })
  return numbered([
    note(onShiti('26 条风险'), '还没发生进<b>风险登记册</b>，已经发生进<b>问题日志</b>。', 6, '21:34'),
    note(onShiti('新订单丢失'), '次生 = 应对措施带来的；残余 = 应对之后剩下的。', 3, '20:12'),
    note(onShiti('关键路径'), '先把每条路径的历时加一遍，最长的那条就是关键路径。', 4, '22:05', {
      imgUrl: sketches.network,
    }),
    ...excerpts,
    note(inBook(7011), '这一章的主线：先授权，再计划，变更一律走流程。', 9, '22:10'),
    note(inBook(70111), '章程由<b>发起人</b>发布，项目经理可以参与起草。', 9, '22:24'),
    note(inBook(701121), '口头提出的变更也要先写成书面请求。', 8, '07:40'),
    note(inBook(70121), '总浮动为零的活动连起来，就是关键路径。', 5, '22:31', { imgUrl: sketches.longNetwork }),
    inFilm('制定项目章程', 40, '章程批准之后，项目经理才有权动用组织的资源。', 10),
    inFilm('创建工作分解结构', 35, '下一层加起来正好是上一层：不多，也不少。', 7),
    inFilm('关键路径法', 75, '顺推取大，逆推取小；总浮动 = 最晚开始 − 最早开始。', 3, sketches.network),
    inFilm('进度与成本计算题答疑', 50, '照目前的效率：除以指数；只此一次：加上剩余预算。', 1),
    inFilm(
      '关键路径怎么找：从网络图到浮动时间',
      20,
      '最长的那条才是关键路径，不是活动最多的那条。',
      1,
      sketches.longNetwork,
    ),
    note(onBankingShiti('五级分类'), '正、关、次、可、损，后三个是不良。', 5, '21:20', { learnerId: cast.banker.id }),
    note(onBankingShiti('定期存单'), '东西交出去是质押，不交出去是抵押。', 4, '20:32', { learnerId: cast.banker.id }),
    note(anchored('Ebook', 80111, 801), '章程批准之后，下一步是识别干系人。', 2, '21:05'),
    note(anchored('Ebook', 801311, 801), '总浮动 = 工期 − 经过这项活动的最长路径。', 1, '22:18'),
  ])
}

export const notes = records<Note>('notes', seed)

/**
 * The id and the time are not the caller's to give: the records number the row, and the world's
 * clock dates it, shifted or not. The caller does name the owner, without whom the note would show
 * up for no learner.
 */
export function addNote(world: World, note: Omit<Note, 'id' | 'time'>) {
  notes(world).add({ ...note, time: world.now })
}
