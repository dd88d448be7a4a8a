import { config } from '@/config'
import { areasOf } from '../bank/papers/bank'
import { examRecords, type ExamRecord } from '../exams/examRecords'

/** The ways through the areas of knowledge, a third of them at a time. */
const stages = [
  ['第一至二周', '每天一个考点、二十道章节练习。'],
  ['第三至四周', '错题当天订正，周日把这一周的考点复述一遍。'],
  ['第五至六周', '每周听一场公开课，周末做半套模拟卷。'],
] as const

function eightWeeks({ path }: ExamRecord) {
  const areas = areasOf(path)
  const namesIn = (stage: number) =>
    areas.filter((_, at) => Math.floor((at * stages.length) / areas.length) === stage).map(({ name }) => name)
  return [
    ...stages.map(([weeks, task], stage) => `${weeks}：${namesIn(stage).join('、')}。${task}`),
    '第七至八周：每周两套全真模考，其余时间只看错题本。',
  ]
}

const lastWeek = [
  '前三天：上午按考试时间做一套真题，下午逐题复盘。',
  '第四、五天：重做错题本，默写记不牢的要点。',
  '最后两天：不做新题。打印准考证，查好路线，按时休息。',
]

/** What the class teacher hands to the enrolled learners of an exam. The phone keeps files by their names, so each has its own. */
export const studyPlansFor = (exam: ExamRecord) => [
  { title: `${exam.title} 八周备考总计划`, ending: 'pdf', paragraphs: eightWeeks(exam) },
  { title: `${exam.title} 考前七天冲刺安排`, ending: 'html', paragraphs: lastWeek },
]

export const studyPlans = examRecords.flatMap(studyPlansFor)

export const planPath = ({ title, ending }: (typeof studyPlans)[number]) => `plans/${title}.${ending}`

export const planAddress = (plan: (typeof studyPlans)[number]) =>
  encodeURI(`${config.hosts.staticUrl}/${planPath(plan)}`)
