/*
 * Maps seat numbers to fixed contents: a drawn sheet of statistics rules, and one expert offer
 * shared by three numbers.
 */
import { sheet } from '../pictures/pictures'
import { seats, type Seat } from '../protocol/answers'
import { adviser } from '../world/home/campaigns'

/**
 * Joined by "|" into one text, so no line may contain that sign.
 */
const rules = [
  '累计学习：打开应用学习过的天数。',
  '看课时长：直播与视频的实际观看时间，按分钟向上取整。',
  '做题统计：每次作答计一道，正确率只计已判分的题目。',
]

const experts: Seat = { name: '问答页添加顾问', tmplType: 'Text', content: [{ text: '开通专家答疑', url: adviser }] }

export default seats({
  1016: {
    name: '学习报告统计规则',
    tmplType: 'ImgText',
    content: [{ imgUrl: sheet('rules', { title: '统计规则', lines: rules.join('|') }) }],
  },
  1346: experts,
  1414: experts,
  1436: experts,
})
