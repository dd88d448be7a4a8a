import { config } from '@/config'

/** The WeChat card of the adviser, who hands the gifts out. */
export const adviserCard = `${config.hosts.wxH5Url}/adviser`

/** What learners get for registering. */
export const gifts = [
  { title: '第八版考纲精讲', note: '12 节视频，注册即可观看' },
  { title: '高频考点 200 题', note: '附逐题解析' },
  { title: '六十天备考计划', note: '按您的考试日期排好' },
]
