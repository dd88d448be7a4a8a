import { config } from '@/config'
import { link } from '@/config/link'
import { banner, strip } from '../pictures/pictures'
import type { Motif } from '../pictures/things'
import { seats, type Context, type Seat } from '../protocol/answers'
import { areasOf } from '../world/bank/papers/bank'
import { recordAt, type ExamRecord } from '../world/exams/examRecords'
import { assessmentHome, vocabularyHome } from '../world/home/homeEntries'
import { nextClass, nextLesson } from '../world/home/ownNext'
import { hasReceivedGift } from '../world/materials/receipts'
import { gifts } from '../world/people/gifts'

interface Offer {
  over: string
  title: string
  note: string
  motif: Motif
  url: string
  isLogin?: 'Y' | 'N'
}

const papers = (paperType: string) => link('/sub/exam/main/list/list', { paperType })

const offers = {
  daily: {
    over: '每天十分钟',
    title: '每日一练',
    note: '一天一组，不断线',
    motif: 'calendar',
    url: papers('DailyPractice'),
  },
  past: { over: '成套练', title: '历年真题精练', note: '题题有解析', motif: 'book', url: papers('ZhenTi') },
  points: {
    over: '查漏补缺',
    title: '知识点评估',
    note: '看看哪里还薄弱',
    motif: 'lamp',
    url: link('/sub/exam/main/knowReport/knowReport'),
  },
  live: {
    over: '考前冲刺',
    title: '名师直播串讲',
    note: '重点再过一遍',
    motif: 'screen',
    url: link('/sub/course/main/moreCourse/moreCourse', { productType: 'Zhibo' }),
  },
  gift: {
    over: '新学员专享',
    title: '新手礼包',
    note: '图解、题集和速记',
    motif: 'parcel',
    url: `${config.hosts.wxH5Url}/act2/xrlb.html`,
    isLogin: 'Y',
  },
  words: { over: '大纲词汇', title: '每天背单词', note: '按遗忘规律复习', motif: 'notebook', url: vocabularyHome },
} satisfies Record<string, Offer>

const estimate = { over: '交卷当天', title: '考后立即估分', note: '对比院校分数线', motif: 'pens' } as const

const pathOf = ({ params }: Context) => String(params['envId'] ?? '')

/** What is advertised for the exam or class that a call names, the most important first. */
function offersFor(call: Context): Offer[] {
  const { world, learner } = call
  const { daily, past, points, gift } = offers
  const path = pathOf(call)
  const tools = recordAt(path)?.tools ?? []
  const toolOffers = { words: offers.words, estimate: { ...estimate, url: assessmentHome(world) } }
  const [first, second, ...others] = [...tools.map((tool) => toolOffers[tool]), past, daily]
  const forNewcomers = learner && hasReceivedGift(world, learner) ? [] : [gift]
  return [first!, second!, ...forNewcomers, ...others, ...(areasOf(path).length ? [points] : [])]
}

const poster = (width: number, height: number) => (offer: Offer, night: number) => {
  const { url, isLogin = 'N', ...texts } = offer
  return { title: offer.title, url, isLogin, imgUrl: banner({ ...texts, width, height, night }) }
}

const low = ({ title, note, url, isLogin = 'N', motif }: Omit<Offer, 'over'>, width = 343, height = 91) => ({
  title,
  url,
  isLogin,
  imgUrl: strip({ title, note, motif, width, height }),
})

/** What follows a start within seconds is never the same. */
const alone =
  (name: string, width: number, height: number, at: number) =>
  (call: Context): Seat => ({
    name,
    content: offersFor(call)
      .slice(at, at + 1)
      .map(poster(width, height)),
  })

/** Who has courses sees first what comes next in them. */
function posters(call: Context): Seat {
  const own = nextClass(call.world, call.learner, pathOf(call), 'older')
  const offered = offersFor(call).slice(1, 5).map(poster(390, 271))
  return { name: '首页顶部', tmplType: 'Loop', content: own ? [own, ...offered] : offered }
}

function popup(call: Context): Seat {
  const own = nextLesson(call.world, call.learner, pathOf(call), 'older')
  return own ? { name: '首页弹窗', content: [own] } : alone('首页弹窗', 272, 418, 2)(call)
}

const half = (offer: Offer) => low(offer, 166, 80)

const allCoursesOf = ({ path, title }: ExamRecord): Omit<Offer, 'over'> => ({
  motif: 'headphones',
  title: `${title} 全部课程`,
  note: '录播、直播和题库，一页看全',
  url: link('/sub/course/kev/tclassIndex/tclassIndex', { classifyId: path, className: title }),
})

/** The places on the home and question-bank tabs of the older family, and under the products of an exam of schools. */
export default seats({
  1000: alone('启动广告', 390, 844, 0),
  1001: posters,
  1002: ({ params }) => {
    const exam = recordAt(String(params['envId']))
    return exam ? { name: '首页中部', content: [low(allCoursesOf(exam))] } : null
  },
  1004: popup,
  1005: (call) => ({ name: '首页左侧', content: [half(offersFor(call)[1]!)] }),
  1006: (call) => ({ name: '首页右侧', content: offersFor(call).slice(2, 3).map(half) }),
  1008: (call) => ({ name: '题库首页', content: [low(offersFor(call).at(-1)!)] }),
  1017: {
    name: '新手礼包',
    content: [
      {
        imgUrl: banner({
          over: gifts.map(({ title }) => title).join(' · '),
          title: '新手礼包',
          note: '轻点屏幕，添加学习规划师即可领取',
          motif: 'parcel',
          width: 390,
          height: 844,
        }),
      },
    ],
  },
  1065: { name: '词汇速记', content: [low(offers.words, 357, 90)] },
  1129: { name: '猜你喜欢', content: [low(offers.live)] },
})
