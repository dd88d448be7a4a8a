import { computed, ref, watch, type Ref } from 'vue'
import { usePage } from '@/kit/pages/page'
import { api } from '@/config/api'
import { link } from '@/config/link'
import { act } from '@/core/analytics/act'
import { isReview } from '@/core/edition/review'
import { useTclass } from '@/core/exam/useTclass'
import { useAnswer } from '@/core/loading/useAnswer'
import { layer } from '@/core/messages/layer'
import { route, routeModes } from '@/core/navigation/route'
import { request } from '@/core/requests/request'
import { userCache } from '@/core/storage/userCache'
import { loginHelper } from '@/features/account/loginHelper'
import { isEnrolled, olderEnrolment } from './enrolment'
import { pointsAddress, type GenericEntry } from './entries'

declare module '@/core/storage/userCache' {
  interface PageData {
    'Comm.IS_LOAD_IOS_AUDIT_STATUS': '1'
  }
}

/** Says that the learning centre has moved to another app. */
interface MovedNotice {
  setAndroidUrl(url?: string): void
  open(): void
}

const controls = {
  profile: { ec: 'MINFO', key: 'MYINDEX_INFO', url: link('/sub/my_zh/main/info/info'), isLogin: 1 },
  messages: { ec: 'MZ', key: 'MYINDEX_KEFU', url: link('/sub/my/main/noticeList/noticeList'), isLogin: 1 },
  settings: { ec: 'MSET', key: 'MYINDEX_SET', url: link('/sub/my/main/set/set'), isLogin: 0 },
  scan: { ec: 'MSYS', key: 'MYINDEX_SCANERCODE', url: link('/sub/my/main/barcode/barcode'), isLogin: 1 },
} as const

export function clickUserInfo(control: keyof typeof controls) {
  const { ec, key, url, isLogin } = controls[control]
  // A guest sees the way to the login there, not a profile.
  if (control !== 'profile' || userCache.isLoginSync()) {
    act.click({ key })
    act.pageClick({ ec })
  }
  route.toUrl(url, { isLogin })
}

export function useGenericMy(movedNotice: Readonly<Ref<MovedNotice | null>>) {
  const { isOnTop } = usePage()
  const isLogin = ref(userCache.isLoginSync())
  const isReviewed = ref(false)
  const showMokao = ref(false)
  const unread = useAnswer(api.Msg.GET_UNREAD_NUM, () => isLogin.value && {})
  const enrolledIn = useAnswer(api.User.ALL_BAOMING, () => isLogin.value && {})
  const contest = useAnswer(api.User.MOKAO_LOAD, () => ({ classifyId: '' }))

  const { cExam, tClassShow } = useTclass({ loadData: () => void contest.loadOnce(), loadPageShow, istabbar: true })
  const classifyId = computed(() => cExam.value.classifyId ?? '')
  const ofExam = () => ({ subjectId: classifyId.value })
  const activity = useAnswer(api.NewUser.HAS_ACTIVITY, ofExam, undefined, 'get')
  watch(contest.data, (offer) => (showMokao.value = Boolean(offer?.cas)))

  function show() {
    tClassShow()
    act.pageView({ ec: 'MHOW', en: '我的页面' })
    void activity.load()
  }

  function loadPageShow() {
    isLogin.value = userCache.isLoginSync()
    isReviewed.value = isReview()
    void Promise.all([enrolledIn.load(), unread.load()])
    if (isLogin.value) void loginHelper.getUserInfo()
    askForReviewOnce()
  }

  function joinContest() {
    showMokao.value = false
    route.toUrl(contest.data.value?.mkUrl ?? '')
  }

  async function isJzBuy() {
    const { model, extraDataMap } = await request.post(api.User.IS_MOVED, { classifyId: classifyId.value })
    if (model?.data !== 'Y') return false
    movedNotice.value?.setAndroidUrl(extraDataMap?.androidUrl)
    movedNotice.value?.open()
    return true
  }

  async function toMyMenus({ name, url, key, newKey, isJianzao }: GenericEntry) {
    if (key) act.click({ key })
    if (newKey) act.pageClick({ ec: newKey })
    if (key === 'MYMYINDEX_KEFU') return route.toLaunchMiniProgramWx()
    if (!userCache.isLoginSync(true)) return
    if (!isJianzao) return route.toUrl(url, url === pointsAddress ? { title: name, gtype: routeModes.web } : {})
    if (await isJzBuy()) return
    if (key === 'MYINDEX_XINREN' && !(await hasXinrenZiliao())) return
    if (isOnTop()) route.openAuto(url, { title: name })
  }

  const enrolment = computed(
    () => isEnrolled(classifyId.value, enrolledIn.data.value ?? []) && olderEnrolment(classifyId.value),
  )

  return {
    isLogin,
    classifyId,
    unReadNum: computed(() => unread.data.value?.data ?? 0),
    showsAd: computed(() => activity.data.value === 'Y' && !isReviewed.value),
    enrolment,
    contest: contest.data,
    showMokao,
    show,
    joinContest,
    toMyMenus,
  }
}

async function hasXinrenZiliao() {
  const { resultCode, resultMsg, model } = await request.post(api.User.XRLB_CANDRAW, {})
  if (model?.data === 'Y') return true
  layer.info(resultCode === 'SUCCESS' ? '小主，你已经领取过了哦' : resultMsg)
  return false
}

function askForReviewOnce() {
  const isKnown = isReview() || userCache.getPageData('Comm.IS_LOAD_IOS_AUDIT_STATUS')
  if (isKnown || !userCache.getSystemInfo().isIos) return
  userCache.setPageData('Comm.IS_LOAD_IOS_AUDIT_STATUS', '1')
  void loginHelper.getAuditStatus()
}
