/*
 * Keeps learners' reports of faulty questions, seeds a history of them, and takes new ones. The
 * verdict is stored together with the report, and `dealTime` tells from when it holds, so no later
 * step has to settle it.
 */
import { sendMessage } from '../people/messages'
import { cast } from '../people/people'
import { random } from '../random'
import { doneTime } from '../staff'
import { records, type World } from '../world'
import { quoted } from './older'
import { sketches } from './sketches'
import { choiceQuestions, numbered, type Writing } from './writing'

/** A learner's word that a question is faulty, and what the editors make of it. */
interface ErrorReport extends Writing {
  dataId: number
  /** Whether the editors found it so. It is settled once `dealTime` has come. */
  dealResult: 'Y' | 'N'
  dealTime: string
}

export const dealContents = {
  Y: '已核对并更正，感谢您的细心。',
  N: '题目和答案没有改动，可以再对照解析看一遍。',
}

const complaints = [
  { content: '解析的最后一句好像有错别字。', dealResult: 'Y' },
  { content: '我觉得另一个选项也说得通，请再核对一下答案。', dealResult: 'N' },
  { content: '题干在小屏手机上排版有点乱。', dealResult: 'Y' },
  { content: '这道题和教材上的说法不太一样，是不是按旧版考纲出的？', dealResult: 'N' },
  { content: '选项末尾的标点不统一。', dealResult: 'Y' },
] as const

/**
 * The newest report is from yesterday and is dealt with tomorrow, so one is still open; the one
 * before it, sent two days ago at 21:11, was settled yesterday at 10:54. With 45 rows the minutes
 * run from 10 to 54 and from 55 down to 11, so they keep two digits.
 */
export const errorReports = records<ErrorReport>('errorReports', (world) =>
  numbered(
    random('error reports')
      .draw(choiceQuestions, 45)
      .map(({ id: dataId }, at) => ({
        learnerId: cast.enrolled.id,
        dataId,
        ...complaints[at % complaints.length]!,
        imgUrl: at === 1 ? Object.values(sketches).join() : '',
        time: world.day(-1 - at, `21:${10 + at}`),
        dealTime: world.day(at ? -at : 1, `10:${55 - at}`),
      })),
  ),
)

export function addErrorReport(world: World, report: Omit<ErrorReport, 'id' | 'time' | 'dealTime' | 'dealResult'>) {
  // One time serves both the verdict and the message, so the learner isn't told before it holds.
  const time = doneTime(world)
  errorReports(world).add({ ...report, time: world.now, dealTime: time, dealResult: 'N' })
  const content = `教研老师已核对你提交的纠错${quoted(report.content)}，可在“我的-我的纠错”中查看处理意见。`
  sendMessage(world, report.learnerId, { kind: 'Study', title: '你的纠错已处理', content, time })
}
