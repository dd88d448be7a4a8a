import { ref, shallowRef } from 'vue'
import { api } from '@/config/api'
import { config } from '@/config'
import type { Envelope } from '@/core/requests/calls'
import { layer } from '@/core/messages/layer'
import { expectSuccess } from '@/core/loading/withLoading'
import { pub } from '@/core/pub'
import { request } from '@/core/requests/request'
import { route } from '@/core/navigation/route'
import { useSubjectStore } from '@/core/stores/subject'
import { userCache } from '@/core/storage/userCache'
import type { MaterialActivity } from '../calls'

const ask = <Answer extends Envelope>(call: Promise<Answer>) => expectSuccess('加载中,请稍候', call)

const openReceived = () =>
  route.openAuto(userCache.isLoginSync() ? '/sub/doc/main/ownList/ownList' : '/sub/login/main/login/login', {
    isNew: true,
  })

/** How a learner gets a free study material: by sharing it, with friends, or at once. `onReceived` loads the list anew. */
export function useMaterialActivity(onReceived: () => void) {
  const isSharing = ref(false)
  /** What the share pop-up offers. */
  const shared = shallowRef({ title: '', needNum: 0, actId: 0 })

  async function open(activity: MaterialActivity) {
    const { actConfId, actTitle, actType, actDef, needNum, hasReceive, dataState } = activity
    if (!userCache.isLoginSync() || hasReceive === 'Y') return openReceived()
    if (dataState === 'Offline') return
    if (actType === 'Other') return receiveDirectly(actConfId)
    if (actDef === 'General') return goOn(activity)
    const param = { actTitle: encodeURIComponent(actTitle), actConfId, needNum }
    route.toUrlNew('/sub/doc/main/info/info', { param })
  }

  /** A full group is followed by a new one; what else is finished only waits to be received. */
  async function goOn(activity: MaterialActivity) {
    const known = await ask(request.post(api.NewDoc.CONFDETAIL, { actConfId: activity.actConfId }))
    if (!known?.model) return
    const { lastJoinActId } = known.model
    if (!lastJoinActId) return start(activity)
    const last = await ask(request.post(api.NewDoc.DETAIL, { actId: lastJoinActId }))
    if (!last?.model) return
    const isWaiting = last.model.actState === 'Finished' && activity.actType !== 'Group'
    return isWaiting ? receive(last.model.actId) : start(activity)
  }

  async function start({ actConfId, actTitle, actType, needNum }: MaterialActivity) {
    const started = await ask(request.post(api.NewDoc.STARTACT, { actConfId }))
    if (!started?.model) return
    const { actId } = started.model
    if (actType !== 'Share') {
      const query = `ver=3&wxAppId=${config.appInfo.mainWxAppId}`
      const page = `-wxH5Url/zlxz/detail${actId}.html?${query}`
      return route.openAuto(page, { title: actTitle, gtype: 10, isNew: true })
    }
    shared.value = { title: actTitle, needNum, actId }
    isSharing.value = true
  }

  async function receive(actId: number) {
    if (!(await ask(request.post(api.NewDoc.RESRECEIVE, { actId })))) return
    layer.info('领取成功')
    onReceived()
  }

  async function receiveDirectly(actConfId: number) {
    if (!(await ask(request.post(api.NewDoc.DIRECTLYRECEIVE, { actConfId })))) return
    layer.info('请前往已领取资料查看')
    openReceived()
    onReceived()
  }

  async function share() {
    const classifyId = useSubjectStore().subjectPath
    const link = await ask(request.post(api.NewDoc.ZLXZ_SHARELINK, { classifyId }))
    if (!link) return
    const { actId } = shared.value
    // Not every WeChat says whether the message was sent.
    const join = () => void joinShare(actId)
    pub.shareWx({
      provider: 'weixin',
      scene: 'WXSceneSession',
      type: 0,
      title: '您的好友分享了精选备考资料，立即领取。',
      imageUrl: `${config.hosts.host}/app/images/wxfenxiang.png`,
      href: link.model?.data,
      success: join,
      fail: join,
    })
  }

  async function joinShare(actId: number) {
    if (!(await ask(request.post(api.NewDoc.JOINSHARE, { actId })))) return
    isSharing.value = false
    await receive(actId)
  }

  return { open, share, shared, isSharing }
}
