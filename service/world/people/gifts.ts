import { config } from '@/config'
import type { Motif } from '../../pictures/things'
import { areasOf } from '../bank/papers/bank'
import { ways, type Way } from '../courses/ways'
import { examRecords, type ExamRecord } from '../exams/examRecords'

/** The WeChat card of the adviser, who hands the gifts out. */
export const adviserCard = `${config.hosts.wxH5Url}/adviser`

/** What newcomers get for the exam that they have chosen: what it asks, told in three ways. */
export const gifts: { title: string; note: string; motif: Motif; way: Way }[] = [
  { title: '考纲图解', note: '每章考什么，一眼看清', motif: 'notebook', way: '图解入门' },
  { title: '易错题集', note: '附逐题解析', motif: 'pens', way: '易错题串讲' },
  { title: '速记手册', note: '一个考点只记一句话', motif: 'calendar', way: '考前速记' },
]

export const giftHandoutsFor = ({ title: exam, path }: ExamRecord) =>
  gifts.map(({ title, way }) => ({
    title: `${exam} ${title}`,
    get paragraphs() {
      return areasOf(path).flatMap((area) => [`【${area.name}】`, ...ways[way].notesOn(area)])
    },
  }))

export const giftHandouts = examRecords.flatMap(giftHandoutsFor)
