import { link } from '@/config/link'

/** Their exams are served by the older services, and they have the older pages only. */
const olderEditions = [
  'LANYUE',
  'ZEPT',
  'ZEPTXCX',
  'KEV',
  'NUVRA',
  'GALDUR',
  'CHUJISOVELT',
  'SOVELT',
  'WENDIRA',
  'DORSEL',
  'DORSELRENZHENG',
  'BRAMEL',
  'COSTIN',
  'GARVINE',
  'HEXORA',
  'ZOLTEC',
  'MERVALE',
] as const

const siblings = ['TESSARO', 'TESSAROTIKU', 'LANYUEXUETANG', ...olderEditions] as const

export type EditionCode = 'QUZO' | (typeof siblings)[number]

export const isSibling = (code: string) => siblings.some((sibling) => sibling === code)

/** The sibling that this build is for; empty for QUZO. */
export const builtEdition: string = import.meta.env?.['VITE_EDITION'] ?? ''

/** Names of the editions that the app can start as, by code. Without a code it is the one it was built for. */
export const editions: Record<string, string> = {
  '': builtEdition || 'QUZO',
  ...Object.fromEntries(siblings.map((code) => [code, code])),
}

const all: EditionCode[] = ['QUZO', ...siblings]
const allBut = (...codes: EditionCode[]) => all.filter((code) => !codes.includes(code))

const schools: EditionCode[] = ['KEV', 'HEXORA', 'NUVRA', 'ZEPT']
const schoolsAndMiniProgram: EditionCode[] = [...schools, 'ZEPTXCX']

/** What a learner can do, or is shown, in some editions only. Code asks `can('buyCourses')`, never for an edition. */
export const abilities = {
  // Start and tabs
  openNewerPages: allBut(...olderEditions),
  seeMainLogo: ['QUZO'],
  seeNewerTabs: ['QUZO', 'TESSAROTIKU'],
  seeSchoolTabs: ['LANYUEXUETANG'],
  seeShortTabNames: ['QUZO', 'LANYUE'],
  seeDiscoveryTab: ['TESSARO', 'BRAMEL', 'COSTIN', 'GARVINE', 'ZOLTEC', 'MERVALE', ...schoolsAndMiniProgram],

  // Login
  browseAsGuest: allBut('LANYUEXUETANG'),
  logInByWechat: allBut('LANYUEXUETANG'),
  logInByOwnNumber: schoolsAndMiniProgram,
  logInByOwnNumberInReview: ['QUZO', 'LANYUE'],
  /** Elsewhere the pages that need the level ask for it. */
  getLevelAtLogin: allBut('ZEPT', 'ZEPTXCX', 'KEV', 'NUVRA', 'HEXORA', 'BRAMEL', 'COSTIN', 'ZOLTEC', 'MERVALE'),
  openNewcomerGift: ['TESSAROTIKU'],
  getWechatNotices: allBut('WENDIRA'),

  // The chosen exam
  /** Each exam divides into schools, and the question bank, courses and words are those of the chosen ones. */
  chooseSchools: ['NUVRA'],
  startWithFirstExam: ['DORSEL'],
  takeExamFromProduct: ['KEV', 'HEXORA'],
  browseWithoutExam: ['ZOLTEC', 'MERVALE'],
  keepIncompleteExam: ['NUVRA', 'KEV', 'DORSEL', 'BRAMEL', 'COSTIN', 'ZOLTEC', 'MERVALE', 'ZEPT'],
  studyAllByNewerServices: ['TESSARO', 'TESSAROTIKU'],
  /** Also those that the service's own list leaves out. */
  studyMoreByNewerServices: ['LANYUE'],

  // The question bank
  askQuestions: allBut('ZEPT', 'ZEPTXCX', 'WENDIRA'),
  filterQuestionsByClass: allBut('QUZO', 'TESSARO'),
  practisePastPapers: allBut('ZEPT', 'ZEPTXCX'),
  /** Daily papers come as a list, and a button changes it for the calendar. */
  listDailyPapers: ['QUZO', 'TESSARO'],
  countCollections: schools,
  chooseWordBook: allBut('KEV', 'HEXORA'),

  // Lessons and materials
  rateLessons: allBut('ZEPT', 'ZEPTXCX', 'WENDIRA'),
  rateLessonsInPlayer: allBut('ZEPT', 'ZEPTXCX'),
  watchInPlainPlayer: ['BRAMEL', 'COSTIN', 'GARVINE', 'WENDIRA', 'ZOLTEC', 'MERVALE'],
  watchDownloadsOnNewerPage: ['QUZO'],
  planLivesByClass: schools,
  receiveCourses: allBut('LANYUEXUETANG'),
  getMaterialsOfExam: ['KEV', 'NUVRA'],
  getFinanceMaterialsByExam: ['LANYUE'],
  countDaysToExam: allBut('NUVRA'),
  shareActivities: ['LANYUE'],
  readSchoolHelp: schools,

  // Products
  /** Elsewhere the school has enrolled its learners, and nothing offers them more. */
  buyCourses: allBut('LANYUEXUETANG'),
  openProducts: allBut('LANYUEXUETANG'),
  buyFinanceBySubject: ['LANYUE'],
  buyWithApple: ['QUZO', 'TESSARO', 'TESSAROTIKU', 'LANYUE', 'BRAMEL', 'COSTIN', 'GARVINE', ...schools],
  confirmFreeCourses: ['LANYUE'],
  confirmBookings: ['NUVRA'],
  signUpForCourses: ['QUZO', 'TESSARO', 'TESSAROTIKU', ...schoolsAndMiniProgram],
  signUpFromLessons: schoolsAndMiniProgram,
  /** Elsewhere whoever may not study is told to buy, not to book. */
  bookCourses: ['QUZO', 'TESSARO'],
  bookFromLives: ['NUVRA'],
  seeTrialMarks: ['QUZO', 'TESSARO', ...schoolsAndMiniProgram],
  askAboutCourses: ['QUZO', 'TESSARO', ...schoolsAndMiniProgram],
  askAboutWebCourses: ['QUZO', 'TESSARO', ...schools],
  shareOwnMiniProgram: schoolsAndMiniProgram,

  // Advisers
  /** The adviser's code opens over the page, from seats of the edition's own. */
  addAdviserByCode: ['TESSARO'],
  addAdviserOnPage: ['LANYUEXUETANG'],
  addPlanner: allBut('LANYUEXUETANG'),
  consultInMiniProgram: ['TESSAROTIKU'],
  consultInsteadOfEnrolling: ['HEXORA'],
  enrolThroughAdviser: ['KEV', 'NUVRA', 'ZEPTXCX'],
  unlockPointsThroughAdviser: ['ZEPTXCX'],
  meetTeacher: schools,
  meetAdviserAfterBooking: schoolsAndMiniProgram,
  seeAdviserOffer: schoolsAndMiniProgram,
  seeAdviserOfferInCourse: ['KEV', 'HEXORA', 'NUVRA', 'ZEPTXCX'],
  followAdviserLink: ['HEXORA'],
  openAdviserCard: ['ZEPT'],

  // What others are told
  nameAppToMiniPrograms: ['QUZO', 'TESSARO'],
  reportOrders: ['QUZO', 'TESSARO', ...schoolsAndMiniProgram],
} satisfies Record<string, EditionCode[]>

const seats = (school: number, miniProgram: number) => ({ KEV: school, NUVRA: school, ZEPTXCX: miniProgram })

/** What some editions have of their own, where the others share one. Code asks `own('poster') ?? '377'`. */
export const belongings = {
  home: { QUZO: link('/pages/main/main/index/index') },
  login: { ZEPT: link('/sub/my_zh/main/login/login_zept'), ZEPTXCX: link('/sub/my_zh/main/login/login_zept') },
  examChooser: {
    NUVRA: link('/pages/nuvra/main/chooseExam/chooseExam'),
    LANYUEXUETANG: link('/pages/lanyuexuetang/main/nuvraChooseExam/nuvraChooseExam'),
    LANYUE: link('/pages/main/main/nuvraChooseExam/nuvraChooseExam'),
  },
  schoolChooser: {
    NUVRA: link('/pages/nuvra/main/chooseSchool/chooseSchool'),
    LANYUEXUETANG: link('/pages/lanyuexuetang/main/nuvraChooseSchool/nuvraChooseSchool'),
    LANYUE: link('/pages/main/main/nuvraChooseSchool/nuvraChooseSchool'),
  },
  schoolSearch: {
    NUVRA: link('/pages/nuvra/main/searchSchool/searchSchool'),
    LANYUEXUETANG: link('/pages/lanyuexuetang/main/nuvraSearchSchool/nuvraSearchSchool'),
    LANYUE: link('/pages/main/main/nuvraSearchSchool/nuvraSearchSchool'),
  },
  shop: {
    BRAMEL: link('/pages/bramel/vip/index/index'),
    COSTIN: link('/pages/costin/vip/index/index'),
    GARVINE: link('/pages/garvine/vip/index/index'),
    HEXORA: link('/pages/hexora/main/index/index'),
    ZEPT: link('/pages/zept/course/index/index'),
    ZOLTEC: link('/pages/zoltec/course/index/index'),
    MERVALE: link('/pages/mervale/course/index/index'),
  },
  handoutShop: {
    KEV: link('/pages/kev/main/index/index'),
    NUVRA: link('/pages/nuvra/main/index/index'),
    HEXORA: link('/pages/hexora/course/index/index'),
  },
  databaseSuffix: { QUZO: '' },
  countdown: { KEV: '距考试' },

  // Numbers of seats
  poster: { KEV: '882', NUVRA: '992', TESSARO: '1300', ZEPT: '1595' },
  bookingAdviser: { ZEPT: '1077', ZEPTXCX: '1077' },
  signUpAdviser: { ZEPT: '1078', ZEPTXCX: '1078' },
  productAdviser: seats(1413, 1428),
  questionAdviser: seats(1414, 1436),
  reportAdviser: seats(1415, 1434),
  courseAdviser: seats(1420, 1429),
  handoutAdviser: seats(1421, 1435),
  paperAdviser: seats(1423, 1425),
} satisfies Record<string, Partial<Record<EditionCode, string | number>>>
