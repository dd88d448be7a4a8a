import { afterStartRush } from '@/kit/base/startRush'
import { getCurrentPages } from '@/kit/pages/stack'
import { config } from '@/config'
import { actionEventTable, type ActionKey } from '@/config/actionEvents'
import { api } from '@/config/api'
import { withoutToken } from '@/core/navigation/address'
import { request } from '@/core/requests/request'
import { userCache } from '@/core/storage/userCache'
import { useUserStore } from '@/core/stores/user'
import {
  getCid,
  getClientType,
  getIdfa,
  getNetworkType,
  getNextPage,
  getOaid,
  getOid,
  getPageParames,
} from './pageInfo'

/** An event for the content service's log. Without a key it brings its own ids. */
export interface ActionEvent {
  key?: ActionKey
  evtType?: string
  mid?: string
  tid?: string
  mname?: string
  [field: string]: unknown
}

/** An event for the collector; what it leaves out is filled with defaults. */
export interface TrackerEvent {
  et?: string
  ec?: string
  en?: string
  [field: string]: unknown
}

/**
 * The app's one analytics helper. Every send is fire and forget: it returns at once, and no failure reaches the
 * learner.
 */
export const act = {
  add: (event: ActionEvent) => void log(event, event.evtType || 'Click').catch(ignore),
  visit: (event: ActionEvent) => act.add({ ...event, evtType: 'PageView' }),
  register: (event: ActionEvent) => act.add({ ...event, evtType: 'Reg' }),
  login: (event: ActionEvent) => act.add({ ...event, evtType: 'Login' }),
  click: (event: ActionEvent) => act.add({ ...event, evtType: 'Click' }),

  pageView: (event: TrackerEvent) => act.tap({ et: 'PageView', ...event }),
  pageLeave: (event: TrackerEvent) => act.tap({ et: 'PageLive', ...event }),
  pageClick: (event: TrackerEvent) => act.tap({ et: 'Click', ...getPageParames(getNextPage(), event) }),
  tap: (event: TrackerEvent) => void collect(event).catch(ignore),

  getCm,
  getAnoymousParmes,
}

const ignore = (error: unknown) => console.debug('An event was not recorded', error)

async function log({ key, evtType: _type, ...fields }: ActionEvent, type: string) {
  const time = Date.now()
  const { isIos } = userCache.getSystemInfo()
  const { packName } = config.appInfo
  const line = {
    pr: actionEventTable.ProCode,
    cl: getClientType(),
    ap: isIos ? packName.ios : packName.ad,
    cm: logDevice(),
    et: [{ en: type, ett: time, kv: { ...eventValues(key, fields, type), ...pageAddresses(), ...fields } }],
  }
  await request.post(api.Other.MAI_DIAN, { log: `${time}|${JSON.stringify(line)}` })
}

function eventValues(key: ActionKey | undefined, fields: Record<string, unknown>, type: string) {
  if (!key) return { mid: fields['mid'] ?? '', tid: fields['edwmid'] ?? '', mname: fields['mname'] }
  const row = actionEventTable.Keys[key]
  const mname = type === 'PageView' ? 'ht' : fillName(row.name, fields)
  return { tid: row.tid ?? actionEventTable.tid, mid: row.mid, mname }
}

/** "首页-资料-${title}" takes the event's own title. */
const fillName = (name: string, fields: Record<string, unknown>) =>
  Object.entries(fields).reduce((text, [field, value]) => text.replace(`\${${field}}`, () => String(value)), name)

function pageAddresses() {
  const [current, previous] = getCurrentPages()
    .toReversed()
    .map(({ fullPath }) => withoutToken(fullPath.startsWith('/') ? fullPath : `/${fullPath}`))
  return { curl: current, purl: previous }
}

function logDevice() {
  const { language, system, model, brand, windowHeight, windowWidth } = userCache.getSystemInfo()
  const { version } = userCache.getAppInfo()
  const cid = userCache.getDeviceId()
  return {
    cid,
    eqid: cid || 'unknown',
    vc: version.version,
    l: language ?? '',
    os: system,
    md: model,
    ba: brand,
    hw: `${windowHeight ?? 0}*${windowWidth ?? 0}`,
    ln: 0,
    la: 0,
    tz: timeZone(),
    mk: version.channel,
  }
}

const timeZone = () => `UTC+${-new Date().getTimezoneOffset() / 60}`

const anonymousId = () =>
  userCache.getStorageSync('User.NEW_ANONYMOUS_ID') || userCache.getStorageSync('User.ANONYMOUS_ID')

async function collect(event: TrackerEvent) {
  const isCoinMall = String(event['url'] ?? '').startsWith('subView/coin/main/')
  const member = isCoinMall && { dt: useUserStore().getVipInfo().levelCode ?? '', ptp: 'zyzlmsc' }
  const et = [{ ...(await etObj()), ...event, ...member }]
  await afterStartRush() // by then the phone has the id by which it is known
  const body = { cm: await getCm(), et }
  await request.postJson(`${config.hosts.mdUrl}/e?anyId=${anonymousId()}`, body)
}

const texts = 'pc pt ptp pid ec en er tmpid zc url rurl dtp di dt outid'.split(' ')
const blankEvent = {
  ...Object.fromEntries(texts.map((field) => [field, ''])),
  et: 'Click',
  uid: 0,
  eid: 0,
  ldt: 0,
  price: 0,
  keyreg: 'N',
}

/** A tracker event with every default. */
export async function etObj() {
  return {
    ...blankEvent,
    ett: String(Date.now()),
    nw: await getNetworkType(),
    l: userCache.isLoginSync() ? 'Y' : 'N',
    ci: userCache.getExamClass()?.classifyId ?? '',
    fcode: userCache.getCache('FCODE') ?? '',
  }
}

/** The device record of the collector, which logins send as well. */
async function getCm() {
  const info = userCache.getSystemInfo(false)
  const { appId, version } = userCache.getAppInfo()
  const deviceId = userCache.getDeviceId()
  return {
    cli: String(appId),
    clt: getClientType(),
    anyid: anonymousId(),
    oaid: deviceId,
    idfa: deviceId,
    andid: deviceId,
    oid: await getOid(),
    cid: getCid(),
    vc: version.version,
    l: info.language,
    os: info.system,
    ba: info.deviceBrand,
    md: info.deviceModel,
    hw: `${info.windowWidth}x${info.windowHeight}`,
    ln: '',
    la: '',
    tz: timeZone(),
    mk: version.channel,
    ua: info.ua,
    dy: 'Y',
  }
}

/** What the anonymous-user service wants to know of the device. */
async function getAnoymousParmes() {
  const [equipOaid, equipIdfa, equipOpenid] = [await getOaid(), await getIdfa(), await getOid()]
  const { system, brand, deviceModel, ua } = userCache.getSystemInfo(false)
  const { appId, version, appCurrentPackage } = userCache.getAppInfo()
  const clientType = getClientType()
  return {
    fcode: userCache.getCache('FCODE') ?? '',
    equipOaid,
    equipIdfa,
    equipAndid: '',
    equipOpenid,
    equipType: clientType,
    equipOs: system,
    equipBa: brand,
    equipMd: deviceModel,
    equipUa: ua ?? '',
    clientId: String(appId),
    clientType,
    clientVc: version.version,
    clientMk: version.channel,
    clientPkg: appCurrentPackage,
  }
}
