import { link } from '@/config/link'
import { banner, strip, thing, type Banner } from '../pictures/pictures'
import { seats, type Context, type Seat } from '../protocol/answers'
import { campaignPageOf } from '../world/contests/contestCampaign'
import { weeklyReview, type ScheduledClass } from '../world/courses/openSchedule'
import { mainExam, recordAt } from '../world/exams/examRecords'
import { adviserHeadline, campaignAddress } from '../world/home/campaigns'
import { nextClass, nextLesson } from '../world/home/ownNext'
import { hasAddedTeacher } from '../world/learning/helpGroups'
import { gifts } from '../world/people/gifts'
import { productAddress } from '../world/shop/products'

const bank = link('/pages/main/exam/index/index')
const pastPapers = link('/subView/exam/main/pastExamPaper/pastExamPaper')
const openClasses = link('/subView/course/main/openClass/openClass')
const mockPapers = link('/subView/exam/main/mockTestPaper/mockTestPaper')

/** Where the exam's contests on Sundays are advertised, if it holds some. */
function sundaysOf(envId: unknown) {
  const exam = recordAt(String(envId))
  return exam?.isNewer ? campaignPageOf(exam) : ''
}

const poster = (url: string, picture: Banner) => ({
  title: picture.title,
  url,
  imgUrl: banner({ ...picture, width: 390, height: 271 }),
})

const sprint = poster(campaignAddress('sprint'), {
  over: '今天开始',
  title: '六十天冲刺计划',
  note: '每天二十题，天亮之前到站',
})

const papers = [
  poster(pastPapers, {
    over: '成套练',
    title: '历年真题精练',
    note: '题题有解析，错题自动收好',
    motif: 'book',
    night: 1,
  }),
  poster(mockPapers, {
    over: '考前一个月',
    title: '全真模拟试卷',
    note: '限时作答，交卷就看成绩',
    motif: 'timer',
    night: 2,
  }),
]

/** The start has just advertised the sprint: who has courses sees what comes next in them, all others see it last. */
function posters({ world, learner, params }: Context): Seat {
  const own = nextClass(world, learner, String(params['envId']))
  return { name: '首页轮播', tmplType: 'Loop', content: own ? [own, ...papers] : [...papers, sprint] }
}

const openClassPopup = {
  title: '名师公开课',
  url: openClasses,
  imgUrl: banner({
    over: '每周都有',
    title: '名师公开课',
    note: '免费预约，可看回放',
    motif: 'screen',
    width: 272,
    height: 418,
  }),
}

const reviewOf = ({ id, name, from }: ScheduledClass): Seat => ({
  name: '首页小卡一',
  content: [
    {
      text: name,
      popList: [{ val: `每周一场 ${from}` }],
      url: productAddress({ id }),
    },
  ],
})

const openClassCard: Seat = {
  name: '首页小卡一',
  content: [{ text: '名师公开课', popList: [{ val: '每周一场' }], url: openClasses }],
}

const dailyPractice: Seat = {
  name: '首页小卡二',
  content: [
    {
      text: '每日一练',
      popList: [{ val: '每天十道题' }],
      url: link('/subView/exam/main/practice/practice', { paperType: 'DailyPractice' }),
    },
  ],
}

const headline = adviserHeadline('按您的考试日期排好每天的任务')

/** What an adviser offers; the last one is for learners who booked an open class. */
const benefits = [
  ...gifts,
  { title: '报考咨询', note: '条件和材料都能问', motif: 'timer' as const },
  { title: '课后答疑', note: '没听懂的可以问', motif: 'book' as const },
].map(({ title, note, motif }) => ({
  jumpType: 'Popup',
  popList: [
    { type: 'title', val: title },
    { type: 'subtitle', val: note },
  ],
  imgUrl: thing(motif),
}))

const offer: Seat = {
  name: '首页添加顾问',
  content: [
    {
      title: '添加考试规划师',
      linkType: 'qrpop',
      popList: headline,
      imgUrl: strip({ title: '不知道从哪里学起？', note: '添加考试规划师，一起排好备考计划', motif: 'calendar' }),
    },
    ...benefits,
  ],
}

const planner = ({ world, learner }: Context) => (learner && hasAddedTeacher(world, learner) ? null : offer)

export default seats({
  1186: posters,
  1189: ({ params }) => {
    const address = sundaysOf(params['envId'])
    const title = '全国模考大赛'
    const note = '每周日 9:00 开考，限时 30 分钟'
    return address
      ? { name: '首页通栏', content: [{ title, url: address, imgUrl: strip({ title, note, motif: 'cup' }) }] }
      : null
  },
  1161: ({ world, params }) => {
    const exam = recordAt(String(params['envId']))
    if (!exam?.isNewer) return null
    return exam.path === mainExam.path ? reviewOf(weeklyReview(world)) : openClassCard
  },
  1162: ({ params }) => (recordAt(String(params['envId']))?.isNewer ? dailyPractice : null),
  1177: ({ params }) => {
    const address = sundaysOf(params['envId'])
    return {
      name: '首页公告',
      tmplType: 'Text',
      content: [
        { text: '模拟试卷已按最新考纲更新', url: mockPapers },
        ...(address ? [{ text: '模考大赛每周日 9:00 开考，请提前预约', url: address }] : []),
        { text: '名师公开课，每周都有，免费预约', url: openClasses },
        { text: '错题自动收好，考前再过一遍', url: bank },
      ],
    }
  },
  1187: ({ world, learner, params }) => {
    const own = nextLesson(world, learner, String(params['envId']))
    return { name: '每日弹窗', content: [own ?? openClassPopup] }
  },
  1169: {
    name: '新用户礼包',
    content: [
      {
        text: '新用户备考大礼包，免费送给你',
        imgUrl: banner({ title: '', motif: 'parcel', width: 600, height: 64 }),
      },
    ],
  },
  1365: planner,
  1376: planner,
  1357: { name: '约课后添加顾问', content: [{ popList: headline }, ...benefits] },
})
