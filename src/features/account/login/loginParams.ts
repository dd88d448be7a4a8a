import { act } from '@/core/analytics/act'
import { getOwnFcode } from '@/core/analytics/pageInfo'
import { userCache } from '@/core/storage/userCache'

/** Adds to a login what the services want to know of the device and of where the learner came from. */
export async function buildLoginParams<Body extends object>(body: Body) {
  act.pageClick({ ec: 'MB', en: '登录流程2' })
  const device = await act.getCm()
  const { appName, appId, defClassifyId, version } = userCache.getAppInfo()
  const { isIos, model } = userCache.getSystemInfo()
  const classifyId = userCache.getExamClass()?.classifyId

  const from = userCache.getCache('FROMURL') || userCache.getCache('NOWFROMURL')
  const source = from ? `（${from}）` : ''
  const channel = userCache.getCache('CHTYPENAME') ?? ''
  const remark = `${appName}${userCache.getCache('REMARK') ?? ''}${channel && `(${channel})`}${source}`
  const comment = `${appName}${channel}${source}`
  const fromUrl =
    `s${classifyId || defClassifyId}_m${isIos ? 'AppStore' : 'Android'}_v${version.version}_y${remark}` +
    `_appid=${appId}_${model}_anonymousId=${userCache.getStorageSync('User.ANONYMOUS_ID')}`
  act.pageClick({ ec: 'MC', en: `登录流程3-fromUrl:${fromUrl}` })

  return { ...body, loginParams: JSON.stringify(device), remark, comment, classifyId, fcode: getOwnFcode(), fromUrl }
}
