/*
 * Defines the menu entries of the learner's own tab for both generations of the app: groups for
 * the newer one in `editionEntries`, and four flat lists for the older one. Entries that both
 * offer share a name and an icon from the constants, and each place adds its own address. The
 * lists are plain data built on import; whoever shows them decides on order of groups, access and
 * logging.
 */
import { config } from '@/config'
import type { ActionKey } from '@/config/actionEvents'
import { link } from '@/config/link'
import type { IconName } from '@/components/look/icons'

/**
 * One item of a menu: what it shows and where it leads. An entry without `isOpen` is not for
 * guests.
 */
export interface Entry {
  name: string
  icon: IconName
  /** A page, or a web page of the services. */
  url: string
  /** A guest may open it too. */
  isOpen?: boolean
}

/**
 * An entry that also carries what its tap is logged as. The two analytics keys are independent:
 * 课程笔记 has only the newer one, 联系客服 only the older.
 */
export interface GenericEntry extends Entry {
  /** What a tap is logged as, in the older and in the newer analytics. */
  key?: ActionKey
  /**
   * No two entries in the four lists share a value, so taps can be told apart. A new entry needs
   * one of its own.
   */
  newKey?: string
  /** It belongs to the learning centre, which may have moved to another app. */
  isJianzao?: boolean
}

/**
 * Written without a leading slash, unlike the paths given to `link`, so the two forms can't be
 * compared directly.
 */
export const myPath = 'pages/main/my/index/index'
/**
 * The host is read from the config once, on import, so a later change of the config wouldn't reach
 * this address.
 */
export const pointsAddress = `${config.hosts.wxH5Url}/ucenter2/jifen/list.do`
/**
 * The settings page opens the same path, but takes another host on an older page.
 */
export const aboutAddress = `${config.reqHost}/dore/About.html`

/**
 * Three entries lead to this tab: 学习计划 and 已领资料 among the groups, and 我的课程 in the top menu.
 */
const learningTab = link('/pages/main/course/index/index')
/**
 * Shared by 我的缓存 and 离线课程, which are two names for the same page.
 */
const downloads = link('/sub/download/main/myDownload/myDownload')

/** Both generations offer these, each among other neighbours. */
const credits = { name: 'PDU/PDH', icon: 'medal-duotone' } as const
/**
 * Complete with its address, because both generations open the same web page. The constants around
 * it leave the address out, as it differs between them.
 */
const points: Entry = { name: '我的积分', icon: 'star-duotone', url: pointsAddress }
/**
 * `as const` keeps the icon a literal. As a plain string it would no longer fit `IconName` once
 * spread into an entry.
 */
const certificates = { name: '培训证书', icon: 'certificate-duotone' } as const
const studentCard = { name: '学籍卡', icon: 'identification-card-duotone' } as const
/**
 * The newer page is under `/subView/my/`, the older under `/sub/my/`, so each list writes its own
 * link after the spread.
 */
const orders = { name: '我的订单', icon: 'receipt-duotone' } as const
const coupons = { name: '我的优惠券', icon: 'ticket-duotone' } as const
const agreements = { name: '辅导协议', icon: 'scroll-duotone' } as const
const address = { name: '我的地址', icon: 'map-pin-duotone' } as const
/**
 * Stands outside the groups and lists below, so a page that wants to show it has to import it by
 * itself.
 */
export const activities: Entry = {
  name: '我参加的活动',
  icon: 'confetti-duotone',
  url: link('/subView/activity/main/mylist/mylist'),
}

/**
 * `satisfies` checks every group against `Entry[]` but keeps the exact group names, so a misspelt
 * group fails to compile. With a `Record<string, Entry[]>` annotation any name would be accepted.
 */
export const editionEntries = {
  study: [
    {
      name: '学习报告',
      icon: 'chart-line-up-duotone',
      url: link('/subView/exam/main/eModelReportFree/eModelReportFree'),
    },
    { name: '我的笔记', icon: 'note-pencil-duotone', url: link('/subView/exam/main/myNotes/myNotes') },
    { name: '我的缓存', icon: 'download-simple-duotone', url: downloads },
    {
      name: '我的问答',
      icon: 'chats-circle-duotone',
      url: link('/subView/exam/main/myQuestionsAnswers/myQuestionsAnswers'),
    },
  ],
  progress: [
    { ...credits, url: link('/subView/my/main/pdu/pdu') },
    {
      name: '考试记录',
      icon: 'clock-counter-clockwise-duotone',
      url: link('/subView/exam/main/examinationRecord/examinationRecord'),
    },
    { name: '学习计划', icon: 'calendar-check-duotone', url: learningTab },
    { name: '已领资料', icon: 'folder-open-duotone', url: learningTab },
  ],
  weekly: [
    {
      name: '我的学习周报',
      icon: 'chart-bar-duotone',
      url: link('/subView/exam/main/eModelReportFree/eModelReportFree'),
    },
  ],
  standing: [
    points,
    { ...certificates, url: link('/subView/my/main/certificate/certificate') },
    { ...studentCard, url: link('/subView/my/main/studentCard/studentCard') },
  ],
  purchases: [
    { ...orders, url: link('/subView/my/main/orderList/orderList') },
    { ...coupons, url: link('/subView/my/main/couponList/couponList') },
  ],
  help: [{ name: '帮助中心反馈/投诉', icon: 'lifebuoy-duotone', url: link('/subView/my/main/feedback/info') }],
  service: [
    { ...agreements, url: link('/subView/my/main/coachAgree/coachAgree') },
    { ...address, url: link('/subView/my/main/address/address') },
    { name: '我的纠错', icon: 'warning-circle-duotone', url: link('/subView/my/main/ideaList/ideaList') },
    { name: '关于我们', icon: 'info-duotone', url: aboutAddress },
  ],
} satisfies Record<string, Entry[]>

/**
 * Marks copies and leaves the entries it was given unchanged. Only the top and the course menus go
 * through it; the two lists after them stay unmarked, so they don't depend on where the learning
 * centre is.
 */
const ofLearningCentre = (entries: GenericEntry[]) => entries.map((entry) => ({ ...entry, isJianzao: true }))

/**
 * All four entries carry both analytics keys. A new entry put inside this call is marked as part
 * of the learning centre without saying so itself.
 */
export const myTopMenus = ofLearningCentre([
  { name: '我的课程', icon: 'monitor-play-duotone', url: learningTab, key: 'MYINDEX_KECHENG', newKey: 'MAA' },
  {
    name: '我的资料',
    icon: 'folder-open-duotone',
    url: link('/sub/course/main/myProfile/myProfile'),
    key: 'MYINDEX_DOC',
    newKey: 'MB',
  },
  {
    name: '我的题库',
    icon: 'exam-duotone',
    url: link('/pages/main/exam/index/index'),
    key: 'MYINDEX_TIKU',
    newKey: 'MC',
  },
  {
    name: '云讲义',
    icon: 'book-open-duotone',
    url: link('/sub/my/main/readList/readList'),
    key: 'MYINDEX_YUHYUEDU',
    newKey: 'MD',
  },
])

/**
 * Some of these have no older key, so code that logs a tap must allow for its absence. 新人资料 is a
 * web page, while the others are pages of the app.
 */
export const myCourseMenus = ofLearningCentre([
  { name: '离线课程', icon: 'download-simple-duotone', url: downloads, key: 'MYINDEX_OFFLINE_KECHENG', newKey: 'ME' },
  {
    name: '云讲义笔记',
    icon: 'notebook-duotone',
    url: link('/sub/my/main/readNote/readNote'),
    key: 'MYINDEX_YUNBIJI',
    newKey: 'MF',
  },
  { name: '课程笔记', icon: 'note-pencil-duotone', url: link('/sub/course/main/noteList/noteList'), newKey: 'MG' },
  { name: '问答', icon: 'chats-circle-duotone', url: link('/sub/my/main/askList/askList'), newKey: 'MH' },
  {
    name: '新人资料',
    icon: 'gift-duotone',
    url: `${config.hosts.wxH5Url}/act2/xrlb.html`,
    key: 'MYINDEX_XINREN',
    newKey: 'MI',
  },
  { name: '免费资料', icon: 'files-duotone', url: link('/sub/doc/main/ownList/ownList'), newKey: 'MJ' },
  { name: '模考大赛', icon: 'trophy-duotone', url: link('/sub/my/main/simuTest/simuTest'), newKey: 'MK' },
])

/**
 * The shared constants are spread first and the link and keys added after them, so a field written
 * here would win over the shared one. `points` needs no link, as it brings its own.
 */
export const myLearnMater: GenericEntry[] = [
  { ...orders, url: link('/sub/my/main/orderList/orderList'), key: 'MYINDEX_ORDER', newKey: 'ML' },
  { ...points, key: 'MYINDEX_JIFEN', newKey: 'MM' },
  { ...coupons, url: link('/sub/my/main/couponList/couponList'), key: 'MYINDEX_YOUHUI', newKey: 'MO' },
  { ...credits, url: link('/sub/my/main/pdu/pdu'), key: 'MYINDEX_PDU', newKey: 'MP' },
  { ...agreements, url: link('/sub/my/main/coachAgree/coachAgree'), key: 'MYINDEX_FUDAO', newKey: 'MQ' },
  { ...certificates, url: link('/sub/my/main/certificate/certificate'), key: 'MYINDEX_PEIXUN', newKey: 'MR' },
  { ...studentCard, url: link('/sub/my/main/studentCard/studentCard'), key: 'MYINDEX_XUEJI', newKey: 'MS' },
  { name: '学习周报', icon: 'chart-bar-duotone', url: link('/sub/my/main/weekly/weekly'), newKey: 'MT' },
  { ...address, url: link('/sub/my/main/address/address'), newKey: 'MU' },
  {
    name: '学习计划',
    icon: 'calendar-check-duotone',
    url: link('/sub/my/main/learningPlay/learningPlay'),
    newKey: 'MV',
  },
]

/**
 * 我的纠错 and the feedback entry also appear in `editionEntries`, with other paths. They are written
 * out in both places, so a change of icon has to be made twice.
 */
export const mySetMenus: GenericEntry[] = [
  {
    name: '邀请好友',
    icon: 'user-plus-duotone',
    url: link('/sub/my/main/invite/invite'),
    key: 'MYINDEX_HAOYOU',
    newKey: 'MW',
  },
  {
    name: '我的纠错',
    icon: 'warning-circle-duotone',
    url: link('/sub/my_exam/main/ideaList/ideaList'),
    key: 'MYINDEX_JIUCUO',
    newKey: 'MX',
  },
  {
    name: '投诉/反馈',
    icon: 'lifebuoy-duotone',
    url: link('/sub/my/main/feedback/info'),
    key: 'MYINDEX_TOUSU',
    newKey: 'MY',
  },
  { name: '联系客服', icon: 'headset-duotone', url: '', key: 'MYMYINDEX_KEFU' },
]
