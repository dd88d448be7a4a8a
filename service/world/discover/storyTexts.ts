/*
 * Holds the texts from which seeded stories are made: those of former learners, and three by the
 * enrolled learner. Bodies are HTML strings put together by the two helpers, with pictures passed
 * in as if they were paragraphs. Entries give an age in days and a face number instead of a date
 * and an image, so whoever builds the records can reckon the times from the world's own day.
 */
import { scene } from '../../pictures/pictures'
import { leadingExam } from '../exams/families'

/**
 * Texts go in unescaped, which is what lets bold markup and pictures through. A literal angle
 * bracket or ampersand in a text therefore has to be written as an entity.
 */
const paragraphs = (...texts: string[]) => texts.map((text) => `<p>${text}</p>`).join('')
/**
 * Ampersands in the address become entities because it stands inside an attribute: a=1&b=2 turns
 * into a=1&amp;b=2, which the browser reads back as the former.
 */
const picture = (address: string) => `<img src="${address.replaceAll('&', '&amp;')}" alt="图像">`

/**
 * The seed form of a story. author, face and days are converted into a writer, a portrait and
 * times; the remaining fields go into the record unchanged.
 */
export interface FormerStory {
  author: string
  /**
   * Selects the portrait; the entries here use 1 to 5.
   */
  face: number
  /** How long ago it was written. */
  days: number
  pv: number
  likes: number
  isPinned?: boolean
  /**
   * Left out, the story falls to the main exam, whose path is the default that it is spread over.
   * Leave the key out altogether for that: an explicit undefined would overwrite the default.
   */
  classifyId?: string
  title: string
  content: string
}

/** What former learners of project management wrote. */
export const formerStories: FormerStory[] = [
  {
    author: '唐一宁',
    face: 3,
    days: 34,
    pv: 12_840,
    likes: 936,
    isPinned: true,
    title: '带着两岁的孩子，我用九十个清晨拿下了证书',
    content: paragraphs(
      '孩子六点半醒，所以属于我的时间是五点到六点半。报名那天我算过：九十个清晨，一百三十五个小时，刚刚够。',
      picture(scene({ motif: 'lamp', title: '清晨五点的书桌', note: '第 1 天到第 90 天' })),
      '前三十天只听课，中间三十天按章节做题，最后三十天每个周末一套模考。我没有一天学超过两小时，也没有一天是零。',
      '<b>给同样忙的你：</b>别等整块的时间，它不会来。把要做的那一节在前一晚就选好，醒来只管开始。',
    ),
  },
  {
    author: '贺云帆',
    face: 2,
    days: 1,
    pv: 486,
    likes: 57,
    title: '模考从 52 分到 81 分，我只做对了一件事：重做错题',
    content: paragraphs(
      '第一次模考 52 分，我的反应是再买两本题。刷完八百道，第二次 55 分。',
      '后来我停掉新题，把错题本里的两百多道重做了三遍，每道都写一句“我当时为什么选错”。原来一半的错都是同一个原因：没看清题目问的是“首先”还是“最好”。',
    ),
  },
  {
    author: '苏禾',
    face: 5,
    days: 2,
    pv: 1203,
    likes: 148,
    title: '从测试工程师转做项目经理，备考帮我补上了哪三块',
    content: paragraphs(
      '第一块是范围。以前需求来了就接，现在会先问它对基准有什么影响。',
      '第二块是风险，第三块是干系人。我把课上的权力利益方格画在了工位上，周会果然短了二十分钟。',
    ),
  },
  {
    author: '陆景行',
    face: 4,
    days: 4,
    pv: 2371,
    likes: 215,
    title: '工地上没有信号，我把整门课缓存下来听完了',
    content: paragraphs(
      '项目在山里，一周只有周日能到镇上。每个周日我下载十节课，晚上在板房里听。',
      picture(scene({ motif: 'headphones', title: '板房里的晚课', note: '每周十节，风雨无阻' })),
      '挣值那一章，我直接拿自己标段的数据算了一遍，成本绩效指数 0.93，第二天就去找了商务经理。',
    ),
  },
  {
    author: '温书意',
    face: 1,
    days: 7,
    pv: 3058,
    likes: 302,
    title: '第一次没考过之后',
    content: paragraphs(
      '成绩出来那天我删了所有备考群。两周后班主任发来一张分析表：人员和过程都达标，只差在业务环境。',
      '知道差在哪里，就没那么怕了。第二次我只准备了五周，出考场时就知道这回稳了。',
    ),
  },
  {
    author: '程以安',
    face: 2,
    days: 11,
    pv: 1764,
    likes: 121,
    title: '考场上的 230 分钟：我的时间分配和几条小提醒',
    content: paragraphs(
      '每六十题给自己七十分钟，拿不准的先标记，绝不在一道题上停过两分钟。',
      '带一件外套，考场空调很足。中途一定要喝水、抬头看看远处，最后四十题拼的是体力。',
    ),
  },
  {
    author: '叶知秋',
    face: 3,
    days: 16,
    pv: 998,
    likes: 86,
    title: '四十五岁重新当学生，记性差也有记性差的办法',
    content: paragraphs(
      '四十九个过程我背不下来，就把它们编进自家装修的经过里：签合同是章程，量房是收集需求，验收是确认范围。',
      '年纪大的好处是见过的项目多，情景题里的每个麻烦，我都真的遇到过。',
    ),
  },
  {
    author: '江屿',
    face: 4,
    days: 5,
    pv: 742,
    likes: 64,
    classifyId: leadingExam('agile').path,
    title: '我把备考当成六个迭代来跑',
    content: paragraphs(
      '两周一个迭代，看板就贴在冰箱上。每个迭代结束做一次小测，再花十分钟回顾。',
      '第三个迭代速率掉了一半，原因是我把“看完”当成了“完成”。改了完成的定义之后，一切都顺了。',
    ),
  },
]

/**
 * No entry names its exam. The banking exam's path is added to each when the records are built;
 * without that step they would be listed under the main exam.
 */
export const bankingStories: FormerStory[] = [
  {
    author: '乔安然',
    face: 1,
    days: 21,
    pv: 5316,
    likes: 402,
    isPinned: true,
    title: '柜员的午休只有四十分钟，我用它考过了两科',
    content: paragraphs(
      '网点轮班吃饭，我十分钟吃完，剩下半小时在更衣室做一个小节的题。晚上轧完账已经没有力气，就只看白天错的那几道。',
      picture(scene({ motif: 'timer', title: '午休的三十分钟', note: '一天一个小节' })),
      '法律法规里的数字最磨人。我把期限和比例抄在便签上，按“天、月、年”分成三栏，比按章节背牢得多。',
    ),
  },
  {
    author: '程砚',
    face: 2,
    days: 2,
    pv: 623,
    likes: 48,
    title: '不是金融专业，也能看懂个人理财的计算题',
    content: paragraphs(
      '我学的是土木，第一次见到“年金现值”完全不知从何下手。后来每道题都先画一条时间轴，把钱进出的日子标上去。',
      '画了三十道就发现，题目只有两种：把钱往后推，或者往前折。公式不用背，图会告诉你。',
    ),
  },
  {
    author: '温以宁',
    face: 3,
    days: 8,
    pv: 1207,
    likes: 95,
    title: '多选题总丢分，我改成把每个选项当判断题做',
    content: paragraphs(
      '第一次考差了三分，全丢在多选上：总觉得选得越多越保险。',
      '第二次备考，每个选项我都要说出它对在哪里、错在哪里，说不出就回教材找。做得慢了一倍，多选的正确率却从四成到了八成。',
    ),
  },
]

/** The enrolled learner's own, one in each state that lasts. */
export const ownStories = {
  published: {
    title: '地铁上的四十分钟，是我一天里最专心的时候',
    content: paragraphs(
      '从漕溪北路到公司十一站，去程做二十道题，回程看解析。',
      '坚持到第三十天，我发现自己坐过站了两次，正确率也从六成到了八成。',
    ),
  },
  refused: { title: '我的挣值公式记忆法', content: paragraphs('一切从 EV 开始。') },
  draft: { title: '写在第一次模考之后', content: paragraphs('比想象中累，也比想象中有底。先记下三件下次要改的事：') },
}
