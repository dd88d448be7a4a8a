import { isSibling } from './editions'
import { examFamilies, exams } from './kinds'

/** Given when an edition is built, so that no key stands in the code. Absent ones leave their feature switched off. */
const settings: Record<string, string | undefined> = import.meta.env ?? {}

const host = (name: string, otherwise: string) => (settings[`VITE_HOST_${name}`] || otherwise).replace(/\/+$/, '')

const appId = '1053'

/** What the app reports of itself when it came from one sales channel. */
export interface ChannelVersion {
  channel: string
  applicationId: string
  appId: string
  platformId: string
  marketId: string
  version: string
}

const android = (channel: string, marketId: string) => sold(channel, '7', marketId, '5.3.3')

const sold = (channel: string, platformId: string, marketId: string, version: string): ChannelVersion => ({
  channel,
  applicationId: '10',
  appId,
  platformId,
  marketId,
  version,
})

/** The first one stands for every channel that isn't listed. */
const versions = [
  android('allpt', '10'),
  android('huawei', '5'),
  android('xiaomi', '6'),
  android('oppo', '8'),
  android('vivo', '9'),
  android('yingyongbao', '11'),
  android('meizu', '12'),
  android('yijia', '14'),
  android('rongyao', '21'),
  android('yingyonghui', '22'),
  android('lenovo', '20'),
  android('c360', '15'),
  android('baidu', '16'),
  android('ali', '17'),
  android('samsung', '18'),
  sold('ios', '8', '7', '3.3.3'),
  sold('harmony', '13', '23', '1.0.6'),
  { ...sold('WXAPP', '9', '10', '2.5.4'), appId: '1054' },
]

const appInfo = {
  kitKey: 'quzo-app',
  appName: 'QUZO项目管理',
  icon: '/icon.svg',
  appNameList: { ios: 'QUZO项目管理', ad: 'QUZO项目管理', wx: 'QUZO题库', harmony: 'QUZO项目管理' },
  appId,
  appType: 'app',
  appGroup: 'quzo',
  appCode: 'QUZO',
  /** Stands in while no exam is chosen. */
  defClassifyId: exams.quzo,
  mainSubject: examFamilies.projects,
  company: '澜岳网',
  mobileAppIds: { ad: 'wx0000000000000001', ios: 'wx0000000000000001', harmony: 'wx0000000000000002' },
  mobileAppId: 'wx0000000000000001',
  wxAppId: 'wx0000000000000003',
  mainWxAppId: 'wx0000000000000004',
  filingNumberList: { ad: '沪ICP备00000000号-1A', ios: '沪ICP备00000000号-2A', harmony: '沪ICP备00000000号-3A' },
  filingNumber: '沪ICP备00000000号-1A',
  filingId: 1,
  packName: { ios: 'example.quzo.ios', ad: 'example.quzo.android', harmony: 'example.quzo.harmony' },
  appCurrentPackage: 'example.quzo.android',
  umeng: { harmony: settings['VITE_UMENG_HARMONY'] ?? '' },
  appleId: '1000000001',
  groupTmplIds: ['tmpl-class-reminder', 'tmpl-group-result', 'tmpl-exam-reminder'],
  versions,
  /** The record of this phone's channel, once the device has told it. */
  version: versions[0]!,
}

export type AppInfo = typeof appInfo

const aiHost = host('AI', 'https://ai.quzo.example')

/** The edition: its hosts, names and identities. Each host is a setting of the build, such as VITE_HOST_API. */
export const config = {
  env: 'pro' as 'pro' | 'dev',
  /** Name of the header, and of the key in links, that carries the login token. */
  token: 'vqtk',
  /** Serves every path that holds "stuapi/"; `reqHost` serves the others. */
  newReqHost: host('STUDY', 'https://study.quzo.example'),
  reqHost: host('API', 'https://api.quzo.example'),
  verHost: host('CONF', 'https://conf.quzo.example'),
  agreementHost: host('AGREE', 'https://agree.quzo.example'),
  staticPath: 'app_quzo',
  appInfo,
  appSign: {
    signKey: settings['VITE_SIGN_KEY'] ?? '',
    encryptKey: settings['VITE_ENCRYPT_KEY'] ?? '',
  },
  /** Links name these by key: "-host/nlive/class". */
  hosts: {
    newReqHost2: host('STUDY2', settings['VITE_HOST_STUDY'] || 'https://study2.quzo.example'),
    reqHost2: host('API2', settings['VITE_HOST_API'] || 'https://api2.quzo.example'),
    wxH5Url: host('M', 'https://m.quzo.example'),
    staticUrl: host('STATIC', 'https://static.quzo.example'),
    mdUrl: host('LOG', 'https://log.quzo.example'),
    iosPayUrl: host('PAY', 'https://pay.quzo.example'),
    host: host('WWW', 'https://www.quzo.example'),
    streamUrl: aiHost,
  },
  /** They belong to others, so the login token never goes there. */
  vendorHosts: { vod: host('VOD', 'https://vod.example'), store: host('STORE', 'https://store.example') },
  /** Some stored pictures still name the domain that the maker had before. */
  domains: { former: 'quzo-edu.example', current: 'quzo.example' },
  /** The store page of the app to which some exams have moved. */
  studyAssistantStore: 'itms-apps://itunes.apple.com/app/id0000000002',
  mainMiniProgram: { id: 'gh_000000000001', path: 'pages/consult/consult' },
  /** Programs of the maker for one family of exams each. */
  siblingMiniPrograms: [
    { exams: examFamilies.systems, id: 'gh_000000000002', appId: 'wx0000000000000005' },
    { exams: examFamilies.projects, id: 'gh_000000000003', appId: 'wx0000000000000006' },
  ],
  /** What WeChat opens as an adviser's card; `contactLink` tells such a link from others. */
  wechat: {
    profileLink: 'weixin://biz/ww/profile/',
    contactLink: 'https://wechat.example/ca/',
  },
  /** Polyv's live rooms, for where the service names no account or channel. */
  polyv: {
    account: {
      appId: settings['VITE_POLYV_APP_ID'] ?? '',
      userId: settings['VITE_POLYV_USER_ID'] ?? '',
      appSecret: settings['VITE_POLYV_SECRET'] ?? '',
    },
    channelId: settings['VITE_POLYV_CHANNEL'] ?? '',
  },
  /** Polyv's accounts for recorded lessons, the main one and the partner school's; each value is enciphered by the key. */
  polyvSetKey: settings['VITE_POLYV_SET_KEY'] ?? '',
  polyvSet: {
    userid: settings['VITE_POLYV_SET_USER_ID'] ?? '',
    readtoken: settings['VITE_POLYV_SET_READ_TOKEN'] ?? '',
    writetoken: settings['VITE_POLYV_SET_WRITE_TOKEN'] ?? '',
    secretkey: settings['VITE_POLYV_SET_SECRET'] ?? '',
  },
  polyvSubSet: {
    appId: settings['VITE_POLYV_SUB_APP_ID'] ?? '',
    secretKey: settings['VITE_POLYV_SUB_SECRET'] ?? '',
    userId: settings['VITE_POLYV_SUB_USER_ID'] ?? '',
  },
  /** The tutor's answers. The key, 32 letters and digits, signs their request on HarmonyOS. */
  stream: {
    signKey: settings['VITE_STREAM_KEY'] ?? '',
    /** What the developers' test page connects to. */
    test: {
      url: `${host('AI_TEST', aiHost)}/api/app/ai/chat/send`,
      appId: settings['VITE_STREAM_TEST_APP_ID'] ?? '',
      token: settings['VITE_STREAM_TEST_TOKEN'] ?? '',
    },
  },
  /** Stands for a shared product that has no picture. */
  shareImage: `${host('WWW', 'https://www.quzo.example')}/images/share.png`,
  /** Where learners report illegal content. */
  report: { phone: '400-000-0000', email: 'report@quzo.example' },
  color: {
    mainColor: '#3977FF',
    subColor: '#E2EAFD',
    liveChartsColor1: '#356EFE',
    liveChartsColor2: '#4378FF',
    videoChartsColor1: '#FC7427',
    videoChartsColor2: '#FF8540',
    lectColor: '#006EFF',
  },
}

/** Every host that belongs to us. The login token goes to no other. */
export const ownHosts = [
  config.newReqHost,
  config.reqHost,
  config.verHost,
  config.agreementHost,
  ...Object.values(config.hosts),
]

/** Lets the app start as one of its sibling editions, under that one's name and initial. */
export function useEdition(code: string) {
  if (!isSibling(code)) return
  const drawing = `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 46 46"><circle cx="23" cy="23" r="23" fill="${config.color.mainColor}"/><text x="23" y="31.5" fill="#fff" font-family="system-ui,sans-serif" font-size="24" font-weight="600" text-anchor="middle">${code[0]}</text></svg>`
  const icon = `data:image/svg+xml,${encodeURIComponent(drawing)}`
  Object.assign(appInfo, { appCode: code, appGroup: code.toLowerCase(), appName: code, icon })
}
