/*
 * Walks from a page through a series of taps to another page, and checks the text found there.
 * `doors` holds the walks as data, and the loop at the end makes one test of each. Every test
 * prepares the phone, the login and the exam before it opens the first page.
 */
import { expect, test, type Learner } from '../support/learner'
import { on } from '../support/screen'

interface Door {
  /** The page on which it stands. */
  at: string
  edition?: string
  exam?: string
  /**
   * Taken from the parameter of `login`, so that a door can name only somebody whom `login`
   * accepts.
   */
  as?: Parameters<Learner['login']>[0]
  /** What is tapped there, one after the other. */
  taps: (string | RegExp)[]
  /** The last tap, where it is on a web page of the services. */
  onWebPage?: string
  /**
   * Handed to `on` to find the page that the taps lead to, which then has to contain the text of
   * `shows`.
   */
  to: string
  shows: string
}

const my = '/pages/main/my/index/index'
/**
 * Spread into a door before its own fields, so a door can replace one of these, as the one for
 * `moved` does with `as`.
 */
const bank = { edition: 'KEV', exam: '1:109:301:', as: 'banker' } as const

/** To pages that the app itself doesn't name: the services lead to them. */
const doors: Record<string, Door> = {
  'the open classes': {
    at: '',
    exam: '1:103:165:',
    taps: ['名师公开课'],
    to: 'openClass/openClass',
    shows: '进入课堂',
  },
  "a subject's courses and open classes": {
    ...bank,
    at: '',
    taps: ['银行从业 全部课程', '名师公开课'],
    to: 'kev/openClass/openClass',
    shows: '立即报名',
  },
  'a group that gets its material together': {
    at: '/subView/exam/main/mockList/mockList?pageId=1',
    taps: ['备考活动'],
    to: 'group/group',
    shows: '立即开团',
  },
  'a first story': {
    ...bank,
    at: '/pages/main/find/index/index',
    taps: ['写下您的备考故事'],
    to: 'story/story',
    shows: '提交',
  },
  'the help centre': {
    at: '/subView/my/main/set/set',
    taps: ['关于澜岳网'],
    onWebPage: '帮助中心',
    to: 'helpCenter/helpCenter',
    shows: '买了课程，在哪里上课？',
  },
  'the weekly report to share': {
    at: my,
    taps: ['我的积分'],
    onWebPage: '分享我的学习周报',
    to: 'weeklyShare/weeklyShare',
    shows: '分享',
  },
  "the next exam's assessment": {
    edition: 'KEV',
    exam: '2:338:',
    as: 'enrolled',
    at: '',
    taps: ['联考估分', '下一场联考，估分先预约', '预约提醒'],
    to: 'home/home',
    shows: '预约成功',
  },
  'reading a handout': {
    ...bank,
    at: my,
    taps: ['稍后再说', '云讲义', '银行从业冲刺讲义', /银行计算题/, /复利终值/],
    to: 'read/read',
    shows: '复利终值',
  },
  'notes on handouts': {
    ...bank,
    at: my,
    taps: ['稍后再说', '云讲义笔记'],
    to: 'readNote/readNote',
    shows: '暂无数据',
  },
  'the next contest': { ...bank, at: my, taps: ['立即报名'], to: 'testDetails/testDetails', shows: '全真模考' },
  'the notice of a move': {
    ...bank,
    as: 'moved',
    at: my,
    taps: ['稍后再说', '我的课程'],
    to: 'my/index/index',
    shows: '复制链接',
  },
}

// A door that names no edition or learner gets QUZO and `free`. An exam has no such default:
// without one, the choice of exam is left as it is.
for (const [name, { at, edition = 'QUZO', exam, as = 'free', taps, onWebPage, to, shows }] of Object.entries(doors)) {
  test(`taps lead to ${name}`, async ({ learner }) => {
    await learner.takePhone({ edition })
    await learner.login(as)
    // The generation follows from the edition: an exam in QUZO is opened as newer, one in any
    // other edition as older.
    if (exam) await learner.chooseExam(exam, edition === 'QUZO' ? 'newer' : 'older')
    await learner.open(at)
    // Some entries are pictures, which are found by their alternative text. Where several elements
    // match, the last one is tapped.
    for (const text of taps) await learner.see(text).or(learner.page.getByAltText(text)).last().tap()
    if (onWebPage) await learner.top.frameLocator('iframe').getByText(onWebPage).tap()
    await expect(on(learner, to)).toContainText(shows)
  })
}
