import { storeToRefs } from 'pinia'
import { computed, ref } from 'vue'
import { config } from '@/config'
import { api } from '@/config/api'
import { link } from '@/config/link'
import { adviserSeat } from '@/core/ads/adviserSeats'
import { adCommonClick, type AddWechatPopup } from '@/core/ads/contact'
import { can } from '@/core/edition/edition'
import { ownerChange } from '@/core/exam/ownerChange'
import { useAnswer } from '@/core/loading/useAnswer'
import { layer } from '@/core/messages/layer'
import { route, routeModes } from '@/core/navigation/route'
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

/** What the tab knows of one learner in one exam. */
const nothingKnown = () => ({
  isLogin: userCache.isLoginSync(),
  account: {} as Partial<VipInfo> | null,
  unread: 0,
  mayEnrol: false,
  mayDelay: false,
  hasActivity: false,
  promotion: '',
})
type Known = ReturnType<typeof nothingKnown>

export function useEditionMy() {
  const { subjectPath } = storeToRefs(useSubjectStore())
  const isOtherOwner = ownerChange(() => subjectPath.value)
  const known = ref(nothingKnown())
  const coinConfig = useAnswer(api.NewCoin.CONFIGINFO, () => ({}))
  const opensCode = can('addAdviserByCode')
  const consulting = useAdSeat({ seatId: adviserSeat('myTab'), envId: subjectPath })

  /** Each answer goes into the record for which it was asked, so a late one never shows for the next learner. */
  function refresh() {
    if (isOtherOwner()) known.value = nothingKnown()
    const path = subjectPath.value
    if (path) void loginHelper.loadUserAuth()
    if (known.value.isLogin) for (const ask of ofLearners) void ask(known.value, path)
    void coinConfig.load()
    void askActivity(known.value, path)
    void askPromotion(known.value, path)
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
    level: computed(() => (coinConfig.data.value?.coinSystemSwitch ? known.value.account : null)),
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
  if (name === '已领资料') Object.assign(globalData, { plan: 2, fileIndex: 0 })

  if (url === aboutAddress) route.toUrl(url, { title: '关于澜岳网', gtype: routeModes.web })
  else if (url === pointsAddress) route.toUrl(url, { title: name, gtype: routeModes.web, isLogin: 1 })
  else route.toUrl(url, { isLogin: !isOpen })
}

const ofLearners = [askGold, askEnrolment, askUnread, askDelay, askAccount]

/** Nothing of it is shown but its failure. */
async function askGold() {
  const { resultCode, resultMsg } = await request.post(api.NewUser.MYACCOUNT, {})
  if (resultCode !== 'SUCCESS') layer.info(resultMsg)
}

async function askEnrolment(known: Known, subjectId: string) {
  const { resultCode } = await request.get(api.NewUser.ENROLL_AUTH, { subjectId })
  known.mayEnrol = resultCode === 'SUCCESS'
}

async function askUnread(known: Known) {
  const model = await request.model(api.NewMsg.GET_UNREAD_NUM, {})
  if (model) known.unread = model.data
}

async function askDelay(known: Known, subjectPath: string) {
  const classes = await request.model(api.NewUser.USER_DELAY_LOG, { subjectPath })
  known.mayDelay = Boolean(classes?.length)
}

async function askAccount(known: Known) {
  const isSameLearner = markLearner()
  known.account = await request.model(api.NewCoin.ACCOUNTINFO, {})
  if (isSameLearner()) useUserStore().setVipInfo(known.account ?? {})
}

async function askActivity(known: Known, subjectId: string) {
  const { resultCode, model } = await request.get(api.NewUser.HAS_ACTIVITY, { subjectId })
  if (resultCode === 'SUCCESS') known.hasActivity = model === 'Y'
}

async function askPromotion(known: Known, envId: string) {
  const { model } = await request.get(api.NewComm.LOAD_CONTENT, { seatId: 1433, envId })
  const [first] = model?.content || []
  known.promotion = first?.text ?? ''
}
