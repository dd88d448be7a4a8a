import { config } from '@/config'
import { seats } from '../answers'
import { cover } from '../pictures/pictures'

const { id, path } = config.mainMiniProgram

const gift = (kind: number, title: string, note: string) => ({
  imgUrl: cover(kind),
  popList: [{ val: title }, { val: note }],
})

/** What greets a learner after the registration. */
export default seats({
  1320: {
    name: '新用户礼包',
    content: [
      { title: '立即添加', url: `wxxcx://id:${id}|path:${path}` },
      gift(1, '第八版考纲精讲', '12 节视频，注册即可观看'),
      gift(2, '高频考点 200 题', '附逐题解析'),
      gift(3, '六十天备考计划', '按您的考试日期排好'),
    ],
  },
  1325: {
    name: '新用户礼包标题',
    content: [{ text: '您的备考大礼包已到账', popList: [{ val: '添加学习顾问后领取，7 天内有效' }] }],
  },
})
