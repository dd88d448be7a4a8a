import { config } from '@/config'

/** A text that learners read, keep or print. */
interface Handout {
  /** Also the name of its file, and so a different one for each: the phone keeps files by their names. */
  title: string
  paragraphs: string[]
}

export const handouts: Handout[] = [
  {
    title: '模考大赛参赛手册',
    paragraphs: [
      '一、时间。模考大赛于每周日 9:00 开始，考试时长 230 分钟，迟到 30 分钟后不能入场。',
      '二、试卷。全卷 180 题，题型、题量和时间分配与正式考试一致，每做完 60 题可以休息 10 分钟。',
      '三、成绩。交卷后立即出分，排名在当天 18:00 公布。报告按人员、过程、业务环境三个领域给出正确率。',
      '四、准备。开考前请接通电源，关闭其他应用的通知，并准备一张草稿纸。',
      '五、复盘。建议先看做错的题，再看做对但犹豫过的题，把它们收进错题本，三天后重做一遍。',
    ],
  },
]

/** The phone learns from its ending what a handout is. */
export const handoutAddress = (title: string, ending: 'pdf' | 'txt' | 'html') =>
  encodeURI(`${config.hosts.staticUrl}/handouts/${title}.${ending}`)
