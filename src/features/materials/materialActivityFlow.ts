import { reactive } from 'vue'
import { config } from '@/config'
import { api } from '@/config/api'
import { link } from '@/config/link'
import type { Generation } from '@/config/pages'
import { oneAtATime } from '@/core/loading/oneAtATime'
import { withLoading } from '@/core/loading/withLoading'
import { layer } from '@/core/messages/layer'
import { shareWx } from '@/core/messages/sharing'
import { markPage } from '@/core/navigation/markPage'
import { route, routeModes } from '@/core/navigation/route'
import type { Envelope, Id } from '@/core/requests/calls'
import { request } from '@/core/requests/request'
import { userCache } from '@/core/storage/userCache'
import { useSubjectStore } from '@/core/stores/subject'
import type { ActConf, ActConfDetail } from './calls'

export type FlowStep = 'directReceive' | 'confDetail' | 'lastActivity' | 'start' | 'shareLink' | 'joinShare' | 'receive'

interface Host {
  generation: Generation
  /** A list loads itself anew once something is received. A page without one leads to the received materials. */
  reload?: () => unknown
  /** For which exam the material is, on a page that shows those of any exam. */
  examOf?: () => string | undefined
  /** The steps that show the loading mask; left out, all do. */
  masked?: FlowStep[]
}

/** Who came by a friend's link may have received something for another exam than the chosen one. */
export function goReceivedData(generation: Generation, classifyId?: string) {
  const isNewer = generation === 'newer'
  if (userCache.isLoginSync(isNewer))
    route.openAuto(
      isNewer ? link('/subView/doc/main/ownList/ownList', { classifyId }) : link('/sub/doc/main/ownList/ownList'),
    )
  else if (!isNewer) route.openAuto(link('/sub/my_zh/main/loginSms/loginSms'))
}

/** Opens the page that introduces an activity. */
export function toChanggui({ actTitle, actConfId, needNum }: ActConf, generation: Generation) {
  const query = { actTitle, actConfId, needNum }
  route.openAuto(
    generation === 'newer' ? link('/subView/doc/main/info/info', query) : link('/sub/doc/main/info/info', query),
  )
}

/** How a learner gets a free study material: by sharing it, with friends, or at once. The host places a `SharePop`. */
export function useMaterialActivity({ generation, reload, examOf, masked }: Host) {
  const showReceived = () => goReceivedData(generation, examOf?.())
  const alone = oneAtATime()
  const sharePop = reactive({ isOpen: false, title: '专属定制学习计划', needNum: 0, actId: 0 })

  /** A refusal is shown and ends the run, as leaving the page does. */
  async function ask<Answer extends Envelope>(step: FlowStep, call: Promise<Answer>, failure = '系统繁忙') {
    const isStillHere = markPage()
    const answer = await (masked && !masked.includes(step) ? call : withLoading('加载中,请稍候', call))
    if (answer.resultCode === 'SUCCESS') return isStillHere() ? answer : null
    layer.info(answer.resultMsg || failure)
    return null
  }

  async function goDetail(row: ActConf) {
    if (!userCache.isLoginSync(true)) return
    if (row.hasReceive === 'Y') return showReceived()
    if (row.dataState === 'Offline') return
    if (row.actType === 'Other') return directReceive(row)
    return row.actDef === 'General' ? getDetailHuodong(row) : toChanggui(row, generation)
  }

  async function confirm(record: ActConfDetail) {
    if (record.hasReceive === 'Y') return showReceived()
    return record.hasJoin === 'Y' ? loadZiliaoDetail2(record.lastJoinActId, record) : faqiHuodong(record)
  }

  async function directReceive({ actConfId }: ActConf) {
    const call = request.post(api.NewDoc.DIRECTLYRECEIVE, { actConfId })
    if (!(await ask('directReceive', call))) return
    layer.info('请前往已领取资料查看')
    reload?.()
    showReceived()
  }

  async function getDetailHuodong(row: ActConf) {
    const known = await ask('confDetail', request.post(api.NewDoc.CONFDETAIL, { actConfId: row.actConfId }))
    if (!known?.model) return
    const { lastJoinActId } = known.model
    return lastJoinActId ? loadZiliaoDetail2(lastJoinActId, row) : faqiHuodong(row)
  }

  /** A full group is followed by a new one; what else is finished only waits to be received. */
  async function loadZiliaoDetail2(actId: Id, row: ActConf) {
    const last = await ask('lastActivity', request.post(api.NewDoc.DETAIL, { actId }))
    if (!last?.model) return
    const isWaiting = last.model.actState === 'Finished' && row.actType !== 'Group'
    return isWaiting ? receive(last.model.actId) : faqiHuodong(row)
  }

  async function faqiHuodong({ actConfId, actTitle, actType, needNum }: ActConf) {
    const started = await ask('start', request.post(api.NewDoc.STARTACT, { actConfId }))
    if (!started?.model) return
    const { actId } = started.model
    if (actType === 'Share') Object.assign(sharePop, { isOpen: true, title: actTitle, needNum, actId })
    else toWeb(actTitle, `-wxH5Url/zlxz/detail${actId}.html?ver=3&wxAppId=${config.appInfo.mainWxAppId}`)
  }

  async function getShareLink() {
    const chosen = generation === 'newer' ? useSubjectStore().subjectPath : userCache.getExamClass()?.classifyId
    const classifyId = examOf?.() || chosen || ''
    const answer = await ask('shareLink', request.post(api.NewDoc.ZLXZ_SHARELINK, { classifyId }))
    if (!answer) return
    const { actId } = sharePop
    // Not every WeChat says whether the message was sent.
    const join = () => void joinShare(actId)
    shareWx({
      provider: 'weixin',
      scene: 'WXSceneSession',
      type: 0,
      title: '您的好友分享了精选备考资料，立即领取。',
      imageUrl: `${config.hosts.host}/app/images/wxfenxiang.png`,
      href: answer.model?.data,
      success: join,
      fail: join,
    })
  }

  async function joinShare(actId: number) {
    if (!(await ask('joinShare', request.post(api.NewDoc.JOINSHARE, { actId })))) return
    sharePop.isOpen = false
    await receive(actId)
  }

  async function receive(actId: number) {
    const call = request.post(api.NewDoc.RESRECEIVE, { actId })
    if (!(await ask('receive', call, '领取失败'))) return
    if (!reload) return showReceived()
    layer.info('领取成功')
    reload()
  }

  return { sharePop, goDetail: alone(goDetail), confirm: alone(confirm), getShareLink: alone(getShareLink) }
}

const toWeb = (title: string, address: string) => route.openAuto(address, { title, gtype: routeModes.web })

export const badges: Partial<Record<ActConf['actType'], string>> = {
  Share: '分享',
  Group: '拼团',
  Collect: '赞',
  GoodsCollect: '赞',
  Other: '免费',
}

export function actionOf({ hasReceive, dataState }: ActConf, toGet = '领取') {
  if (hasReceive === 'Y') return '查看'
  return dataState === 'Offline' ? '已结束' : toGet
}
