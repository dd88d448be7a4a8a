import { storeToRefs } from 'pinia'
import { computed, ref, watch } from 'vue'
import { config } from '@/config'
import { api } from '@/config/api'
import { link } from '@/config/link'
import { adviserSeat } from '@/core/ads/adviserSeats'
import { adCommonClick, type AddWechatPopup } from '@/core/ads/contact'
import { can } from '@/core/edition/edition'
import { ownerChange } from '@/core/exam/ownerChange'
import { keptAnswer } from '@/core/loading/keptAnswers'
import { beAPart } from '@/core/loading/missingParts'
import { useKeptAnswer } from '@/core/loading/useAnswer'
import { layer } from '@/core/messages/layer'
import { route, routeModes } from '@/core/navigation/route'
import { isLost } from '@/core/requests/isLost'
import { request } from '@/core/requests/request'
import { globalData } from '@/core/storage/globalData'
import type { VipInfo } from '@/core/storage/learner'
import { markLearner } from '@/core/storage/markLearner'
import { userCache } from '@/core/storage/userCache'
import { useSubjectStore } from '@/core/stores/subject'
import { useUserStore } from '@/core/stores/user'
import { useAdSeat } from '@/components/ads/useAdSeat'
import { loginHelper } from '@/features/account/loginHelper'
import { enrolmentAddress } from './enrolment'
import { aboutAddress, pointsAddress, type Entry } from './entries'

/** What the tab knows of one learner in one exam. All but the account lies on the phone for the next start. */
const nothingKnown = () => ({
  isLogin: userCache.isLoginSync(),
  account: (userCache.isLoginSync() ? null : {}) as Partial<VipInfo> | null,
  level: null as Pick<VipInfo, 'levelCode' | 'levelName'> | null,
  hasExpiringCoins: false,
  unread: 0,
  mayEnrol: false,
  mayDelay: false,
  hasActivity: false,
  promotion: '',
  /** All of it has come once, so a call that gets no answer takes nothing away. */
  isWhole: false,
})
type Known = ReturnType<typeof nothingKnown>

export function useEditionMy() {
  const { subjectPath } = storeToRefs(useSubjectStore())
  const isOtherOwner = ownerChange(() => subjectPath.value)
  const known = ref(nothingKnown())
  let kept = keptAnswer<Partial<Known>>('myTab', {})
  watch(known, () => kept.keep({ ...known.value, account: null }), { deep: true })
  const coinConfig = useKeptAnswer(api.NewCoin.CONFIGINFO, () => ({}))
  const opensCode = can('addAdviserByCode')
  const consulting = useAdSeat({ seatId: adviserSeat('myTab'), envId: subjectPath })

  const isIncomplete = ref(false)
  beAPart({ isMissing: () => isIncomplete.value, load: refresh })

  /** Each answer goes into the record for which it was asked, so a late one never shows for the next learner. */
  function refresh() {
    if (isOtherOwner()) {
      kept = keptAnswer('myTab', {})
      known.value = { ...nothingKnown(), ...kept.read() }
    }
    const path = subjectPath.value
    isIncomplete.value = false
    if (path) void loginHelper.loadUserAuth()
    if (known.value.isLogin) void askForLearner(known.value, path)
    void coinConfig.load()
    void askActivity(known.value, path)
    void askPromotion(known.value, path)
  }

  async function askForLearner(known: Known, path: string) {
    const codes = await Promise.all(ofLearners.map((ask) => ask(known, path)))
    known.isWhole ||= !codes.some(isLost)
    isIncomplete.value = !known.isWhole
  }

  function openCoins() {
    if (!userCache.isLoginSync(true)) return
    if (coinConfig.state.value === 'failed') {
      void coinConfig.load()
      return layer.info('网络出错了，请重试')
    }
    if (!coinConfig.data.value?.coinSystemSwitch) return layer.info('敬请期待')
    route.toUrl(link('/subView/coin/main/coinCenter/coinCenter'))
  }

  function consult(weChat?: AddWechatPopup) {
    if (!userCache.isLoginSync(true)) return
    const [first] = consulting.items.value
    if (!first || first.url === '') return consulting.tellEmpty()
    const openAdviser = () => weChat?.openQwMask({}, adviserSeat('myTab'), subjectPath.value)
    adCommonClick(consulting.seat.value, weChat, opensCode ? openAdviser : undefined)
  }

  const delayAddress = () =>
    `${config.hosts.host}/nstu/sub/h5/delay/delayClass/delayClass?subjectPath=${subjectPath.value}`

  return {
    known,
    subjectPath,
    coinConfig: coinConfig.data,
    level: computed(() => (coinConfig.data.value?.coinSystemSwitch ? known.value.level : null)),
    loadConsulting: consulting.load,
    refresh,
    openCoins,
    consult,
    openEnrolment: () => route.toUrl(enrolmentAddress(subjectPath.value), { title: '我的报名', gtype: routeModes.web }),
    openDelay: () => route.toUrl(delayAddress(), { title: '延期', gtype: routeModes.web }),
  }
}

export function openEntry({ name, url, isOpen }: Entry) {
  if (name === '学习计划') globalData.plan = 0
  // Under the last tab stands what the learner was given.
  if (name === '已领资料') Object.assign(globalData, { plan: 2, fileIndex: -1 })

  if (url === aboutAddress) route.toUrl(url, { title: '关于澜岳网', gtype: routeModes.web })
  else if (url === pointsAddress) route.toUrl(url, { title: name, gtype: routeModes.web, isLogin: 1 })
  else route.toUrl(url, { isLogin: !isOpen })
}

/** What was known stays when one of them is lost, or the page would jump with each gap in the network. */
const ofLearners = [askGold, askEnrolment, askUnread, askDelay, askAccount]

/** Nothing of it is shown but its failure. */
async function askGold() {
  const { resultCode, resultMsg } = await request.post(api.NewUser.MYACCOUNT, {})
  if (resultCode !== 'SUCCESS') layer.info(resultMsg)
  return resultCode
}

async function askEnrolment(known: Known, subjectId: string) {
  const { resultCode } = await request.get(api.NewUser.ENROLL_AUTH, { subjectId })
  if (!isLost(resultCode)) known.mayEnrol = resultCode === 'SUCCESS'
  return resultCode
}

async function askUnread(known: Known) {
  const { resultCode, model } = await request.post(api.NewMsg.GET_UNREAD_NUM, {})
  if (resultCode === 'SUCCESS' && model) known.unread = model.data
  return resultCode
}

async function askDelay(known: Known, subjectPath: string) {
  const { resultCode, model } = await request.post(api.NewUser.USER_DELAY_LOG, { subjectPath })
  if (!isLost(resultCode)) known.mayDelay = resultCode === 'SUCCESS' && Boolean(model?.length)
  return resultCode
}

async function askAccount(known: Known) {
  const isSameLearner = markLearner()
  const { resultCode, model } = await request.post(api.NewCoin.ACCOUNTINFO, {})
  if (isLost(resultCode)) return resultCode
  const account = resultCode === 'SUCCESS' ? model : null
  const level = account && { levelCode: account.levelCode, levelName: account.levelName }
  Object.assign(known, { account, level, hasExpiringCoins: Boolean(account?.expiringSoonCoin) })
  if (isSameLearner()) useUserStore().setVipInfo(account ?? {})
  return resultCode
}

async function askActivity(known: Known, subjectId: string) {
  const { resultCode, model } = await request.get(api.NewUser.HAS_ACTIVITY, { subjectId })
  if (resultCode === 'SUCCESS') known.hasActivity = model === 'Y'
}

async function askPromotion(known: Known, envId: string) {
  const { resultCode, model } = await request.get(api.NewComm.LOAD_CONTENT, { seatId: 1433, envId })
  if (isLost(resultCode)) return
  const [first] = model?.content || []
  known.promotion = first?.text ?? ''
}
