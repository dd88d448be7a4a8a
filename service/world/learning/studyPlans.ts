import { config } from '@/config'

/** What the class teacher hands to enrolled learners. The phone keeps files by their names, so each has its own. */
export const studyPlans = [
  {
    title: '八周备考总计划',
    ending: 'pdf',
    paragraphs: [
      '第一至二周：启动与范围。每天一节录播、二十道章节练习。',
      '第三至四周：进度与成本。关键路径和挣值计算各做两遍，错题当天订正。',
      '第五至六周：风险、团队与沟通。每周一次直播答疑，周末做半套模拟卷。',
      '第七至八周：每周两套全真模考，其余时间只看错题本。',
    ],
  },
  {
    title: '考前七天冲刺安排',
    ending: 'html',
    paragraphs: [
      '前三天：上午按考试时间做一套真题，下午逐题复盘。',
      '第四、五天：重做错题本，默写常用公式。',
      '最后两天：不做新题。打印准考证，查好路线，按时休息。',
    ],
  },
]

export const planPath = ({ title, ending }: (typeof studyPlans)[number]) => `plans/${title}.${ending}`

export const planAddress = (plan: (typeof studyPlans)[number]) =>
  encodeURI(`${config.hosts.staticUrl}/${planPath(plan)}`)
