import type { Shiti } from '../bank/attempts/shiti'
import { askOf } from '../bank/older/asks'
import { shitiOf } from '../bank/papers/bank'
import { judgedBy } from '../tutor/answers'
import { glossedOn, ruleOn, saidOf, taughtOn } from '../tutor/knowledge'
import { toHtml, toText } from './older'
import type { Anchor } from './writing'

/* No teacher sits behind the local service. Their answers come out of the explanations and lessons of the exam. */

const marking = '批改按要点给分。请对照参考答案，把缺的要点各用一句话补上，再结合题目背景展开。'
const askingBack = '请再具体一点：是哪道题、哪一步，或者书里哪一句没看懂？写清楚再问我一次，我接着讲。'

const studyAdvice = (asked: string) =>
  /复习|备考|冲刺|计划|时间|来不及|先补|刷题|错题/.test(asked)
    ? '建议先按错题本找出最薄弱的两个知识点，集中补一周，再做一套模拟卷看效果。'
    : ''

/** Older pages show all tasks about one text as one question, so whoever asks there may mean any of them. */
function taskMeant(asked: string, shiti: Shiti): Shiti {
  const tasks = askOf(shiti.material?.id)?.parts ?? [shiti]
  const [, label, place = label] = asked.match(/问题 ?(\d)|第 ?([\d一二三四五六])(?:问|空|小题)/) ?? []
  const number = '一二三四五六'.indexOf(place ?? '0') + 1 || Number(place)
  return tasks[number - 1] ?? [shiti, ...tasks].find(({ analysis }) => saidOf(asked, analysis).length) ?? shiti
}

/** `told` is what stands under the question already: nobody hears the same twice. */
export function teachersAnswer({ dataType, dataId, subjectPath }: Anchor, asked: string, told: string[]) {
  if (dataType === 'Correction' && !told.length) return toHtml(marking)
  const anchored = dataType === 'Shiti' ? shitiOf(dataId) : undefined
  const shiti = anchored && taskMeant(asked, anchored)
  const analysis = shiti?.analysis ?? ''
  const rule = ruleOn(asked, analysis)
  const answers = [
    toHtml((shiti && judgedBy(asked, shiti)?.join('\n')) ?? ''),
    toHtml(saidOf(asked, analysis).join('')),
    analysis && !rule ? `<p>先找出题干里的关键条件，再这样想：</p>${analysis}` : '',
    toHtml(glossedOn(asked, subjectPath).join('\n')),
    toHtml(taughtOn(asked, subjectPath) ?? ''),
    toHtml(rule ?? studyAdvice(asked)),
  ]
  return answers.find((answer) => toText(answer) && !told.includes(answer)) ?? toHtml(askingBack)
}
