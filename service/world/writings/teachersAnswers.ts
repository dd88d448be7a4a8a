import type { Shiti } from '../bank/attempts/shiti'
import { askOf } from '../bank/older/asks'
import { shitiOf } from '../bank/papers/bank'
import { films, type FilmName } from '../courses/films'
import { isNewer } from '../exams/examRecords'
import { asksBeyond, isUnclear, judgedBy, partNamed, solution, wholeOf } from '../tutor/answers'
import { practicalOn, referralOn } from '../tutor/everyday'
import { atService } from '../tutor/everydayTopics'
import { asksOn, definedOn, quotedOn, saidInLesson, saidOf, taughtOn, thanksBack } from '../tutor/knowledge'
import { matterIn } from '../tutor/passages'
import { plainly } from '../tutor/wording'
import { toHtml, toText } from './older'
import { kindOf, type Anchor } from './writing'

/* No teacher sits behind the local service. Their answers come out of the explanations and lessons of the exam. */

const marking =
  '批改按要点给分，篇幅不足的按篇幅折算。评语里若列出了要点，就是答案里没有找到的，请各用一句话补上，再对照参考答案。'
const untaught = '讲义和课程里没有找到这一点。'
const askingBack =
  '请再具体一点：是哪道题、哪一步，或者书里哪一句没看懂？写清楚再问我一次，我接着讲。考试和课程的安排，可以问学习顾问；' +
  `使用 App 的问题，${atService}。`
const unread = '图片中的文字我没能读出来。请把题目，或者没看懂的那一句，写成文字再问我一次，我接着讲。'
const askingOn = '如果想问的不是它，请写明是哪一步、哪个词，我接着讲。'

const nothingMore = '这件事我知道的就是这些。更细的情况，请问学习顾问。'

/**
 * Older pages show all tasks about one text as one question, so whoever asks there may mean any of them, and hears of
 * each unless they say which.
 */
function tasksMeant(asked: string, shiti: Shiti, subjectPath: string): Shiti[] {
  const tasks = askOf(shiti.material?.id)?.parts ?? [shiti]
  const meant = partNamed(asked, tasks) ?? [shiti, ...tasks].find(({ analysis }) => saidOf(asked, analysis).length)
  return meant ? [meant] : isNewer(subjectPath) ? [shiti] : tasks
}

/**
 * `told` is what stands under the question already: nobody hears the same twice. Who asks beneath a lesson means what its
 * film says.
 */
export function teachersAnswer(anchor: Anchor, written: string, told: string[], film?: FilmName, hasPictures = false) {
  const asked = plainly(written)
  if (!asksOn(asked)) return toHtml(thanksBack)
  const { dataType, dataId, subjectPath } = anchor
  const shiti = kindOf(anchor) === 'Shiti' ? shitiOf(dataId) : undefined
  const tasks = shiti ? tasksMeant(asked, shiti, subjectPath) : []
  const onEach = (say: (task: Shiti) => string | undefined) =>
    tasks
      .map((task, at) => {
        const said = say(task) ?? ''
        return said && tasks.length > 1 ? `<p>【问题${at + 1}】</p>${said}` : said
      })
      .join('')
  const analysis = onEach((task) => task.analysis)
  const asksOfMarks = dataType === 'Correction' && /分|成绩|批|扣|评/.test(asked)
  const lesson = film ? films[film].scenes.flatMap(({ says }) => says) : []
  const atHand = [...tasks.map(wholeOf), ...lesson].join('\n')
  const practical = asksOfMarks ? undefined : practicalOn(asked, subjectPath, atHand, !!shiti)
  const verdict = onEach((task) => {
    const lines = judgedBy(asked, task)
    return lines && toHtml(lines.join('\n'))
  })
  const explanation = onEach((task) => task.analysis + (task.options.length ? toHtml(solution(task)) : ''))
  const defined = definedOn(asked, subjectPath)
  const quoted = quotedOn(asked, analysis)
  const taught = taughtOn(asked, subjectPath) ?? ''
  const referral = referralOn(asked, subjectPath, atHand) ?? ''
  const isBeyond = tasks.every((task) => asksBeyond(asked, task, subjectPath))
  const isOpen = tasks.every((task) => isUnclear(asked, task))
  const reasoning = isOpen ? '如果问的是这道题，可以这样想：' : '先找出题干里的关键条件，再这样想：'
  const answers = [
    verdict && verdict + toHtml(practical ?? ''),
    toHtml(practical ?? ''),
    ...(practical ? [toHtml(nothingMore)] : []),
    dataType === 'Correction' ? toHtml(marking) : '',
    toHtml(defined),
    toHtml(quoted),
    toHtml(referral),
    shiti && isBeyond ? toHtml(taught) : '',
    analysis ? toHtml(reasoning) + explanation + toHtml(askingOn) : '',
    toHtml((film && saidInLesson(asked, film)) ?? ''),
    toHtml(taught),
  ]
  const answer = answers.find((each) => toText(each) && !told.includes(each))
  if (answer) return answer
  if (hasPictures) return toHtml(unread)
  return toHtml(!shiti && !taught && matterIn(asked).length ? untaught + askingBack : askingBack)
}
