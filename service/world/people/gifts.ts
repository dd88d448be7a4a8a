import { config } from '@/config'
import type { Motif } from '../../pictures/things'

/** The WeChat card of the adviser, who hands the gifts out. */
export const adviserCard = `${config.hosts.wxH5Url}/adviser`

/** What learners get for registering. */
export const gifts: { title: string; note: string; motif: Motif }[] = [
  { title: '考纲一览表', note: '每章考多少，一眼看清', motif: 'notebook' },
  { title: '高频考点题集', note: '附逐题解析', motif: 'pens' },
  { title: '六十天备考计划', note: '按您的考试日期排好', motif: 'calendar' },
]
