import { shitiOf } from '../bank/papers/bank'
import { saidOf, taughtOn } from '../tutor/knowledge'
import { toHtml, toText } from './older'
import type { Anchor } from './writing'

/* No teacher sits behind the local service. Their answers come out of the explanations and lessons of the exam. */

const marking = '批改按要点给分。请对照参考答案，把缺的要点各用一句话补上，再结合题目背景展开。'
const askingBack = '请再具体一点：是哪道题、哪一步，或者书里哪一句没看懂？写在下面，我接着讲。'

/** What no lesson teaches. */
const matters: [about: RegExp, answer: string][] = [
  [
    /报名|报考|缴费|准考证|证件|计算器|考场|成绩|条件|学历|年限/,
    '这类规定每期可能调整，请以主办方网站的最新公告为准。个人情况拿不准时，带上材料问班主任，逐条核对。',
  ],
  [
    /复习|备考|冲刺|计划|时间|来不及|先补|刷题|错题/,
    '建议先按错题本找出最薄弱的两个知识点，集中补一周，再做一套模拟卷看效果。',
  ],
]

/** `told` is what stands under the question already: nobody hears the same twice. */
export function teachersAnswer({ dataType, dataId, subjectPath }: Anchor, asked: string, told: string[]) {
  if (dataType === 'Correction' && !told.length) return toHtml(marking)
  const analysis = (dataType === 'Shiti' && shitiOf(dataId)?.analysis) || ''
  const answers = [
    toHtml(saidOf(asked, analysis).join('')),
    analysis && `<p>先找出题干里的关键条件，再这样想：</p>${analysis}`,
    toHtml(taughtOn(asked, subjectPath) ?? ''),
    toHtml(matters.find(([about]) => about.test(toText(asked)))?.[1] ?? ''),
  ]
  return answers.find((answer) => toText(answer) && !told.includes(answer)) ?? toHtml(askingBack)
}
