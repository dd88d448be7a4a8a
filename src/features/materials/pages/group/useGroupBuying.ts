import { computed, ref, shallowRef } from 'vue'
import { onLoad, onShow, usePage } from '@/kit/pages/page'
import { api } from '@/config/api'
import { oneAtATime } from '@/core/loading/oneAtATime'
import { useAnswer } from '@/core/loading/useAnswer'
import { useLater } from '@/core/loading/useLater'
import { layer } from '@/core/messages/layer'
import { readQuery } from '@/core/navigation/address'
import type { Id } from '@/core/requests/calls'
import { request } from '@/core/requests/request'
import { userCache } from '@/core/storage/userCache'
import type { ActConfDetail, MaterialAct } from '../../calls'
import { goReceivedData } from '../../materialActivityFlow'
import { askToSubscribe, groupIdOf, openGroupPage } from './groupLinks'

/** One group of an activity: opening it, joining it, and receiving what it was for. */
export function useGroupBuying(inviteToAdviser: () => void) {
  const { isOnTop } = usePage()
  const conf = shallowRef<ActConfDetail>()
  const group = shallowRef<MaterialAct>()
  const others = useAnswer(api.NewDoc.CONF_LIST_RECOMM, () => {
    const { classifyId, subjectCode } = conf.value!
    return { showQywx: 'Y' as const, classifyId, subjectCode, size: 4 }
  })
  const isFailed = ref(false)
  const isReceived = ref(false)
  /** Why the material can't be received any more. */
  const tooLate = ref<'RECEIVE_TIMEOUT' | 'ACT_END'>()
  const state = computed(() => (conf.value ? undefined : isFailed.value ? 'failed' : 'loading'))
  let query: Record<string, string | undefined> = {}
  let isJoining = false
  let isReceivePending = false

  async function load() {
    isFailed.value = false
    await (query['actConfId'] ? loadActivity(query['actConfId']) : loadGroup(groupIdOf(query)))
    isFailed.value = !conf.value
  }

  /** A group that can't be read must not pass for none, or the page would offer to open one. */
  async function loadActivity(actConfId: Id) {
    const record = await request.model(api.NewDoc.CONF_DETAIL, { actConfId })
    if (!record) return
    const hasReceived = record.hasReceive === 'Y'
    if (!hasReceived && record.lastJoinActId && !(await readGroup(record.lastJoinActId))) return
    conf.value = record
    if (hasReceived) await receive()
    await others.load()
  }

  async function readGroup(actId: Id) {
    const found = await request.model(api.NewDoc.DETAIL, { actId })
    if (found) group.value = found
    return found
  }

  async function loadGroup(actId: Id) {
    const found = await readGroup(actId)
    const record = found && (await request.model(api.NewDoc.CONF_DETAIL, { actConfId: found.actConfId }))
    if (!record) return
    conf.value = record
    await others.load()
  }

  const reloadIn = useLater(() => loadGroup(group.value!.actId))
  const leaveIn = useLater(leave)

  function leave() {
    if (isOnTop()) goReceivedData('newer', conf.value?.classifyId)
  }

  async function openGroup() {
    if (!userCache.isLoginSync(true)) return
    await askToSubscribe()
    const started = await request.model(api.NewDoc.START, { actConfId: conf.value!.actConfId, isErrorAlert: true })
    if (!started?.actId || !isOnTop()) return
    if (group.value?.currUser === 'Y' || query['actConfId']) await loadGroup(started.actId)
    else openGroupPage({ id: started.actId })
    tooLate.value = undefined
  }

  async function join() {
    if (isJoining) return layer.info('请勿重复点击')
    if (!userCache.isLoginSync(true)) return
    isJoining = true
    await askToSubscribe()
    const { resultCode, resultMsg } = await request.post(api.NewDoc.JOIN_GROUP, { actId: group.value!.actId })
    isJoining = false
    if (resultCode === 'ACT_JOIN' || resultCode === 'REPEAT_JOIN') {
      group.value = { ...group.value!, hasJoin: 'Y' }
      return layer.info(resultMsg || '您已参与过活动')
    }
    if (resultCode !== 'SUCCESS' && resultCode !== 'ACT_END') return layer.info(resultMsg || '参团失败')
    layer.info(resultCode === 'SUCCESS' ? '参团成功' : resultMsg || '活动已结束')
    reloadIn(2000)
  }

  async function receive() {
    isReceivePending = !userCache.isLoginSync(true)
    if (isReceivePending) return
    const actId = group.value?.actId ?? conf.value!.lastJoinActId
    const { resultCode, resultMsg, ...answer } = await request.post(api.NewDoc.RES_RECIVE, { actId })
    const extra = { ...answer.extraDataMap, ...answer.extraDatas }
    if (resultCode === 'SUCCESS') celebrate(extra.IS_QW === 'Y' && extra.POP_QW === 'Y')
    else if (resultCode === 'ACT_RECEIVED') leave()
    else if (resultCode === 'RECEIVE_TIMEOUT' || resultCode === 'ACT_END') tooLate.value = resultCode
    else layer.info(resultMsg || '领取失败')
  }

  function celebrate(lacksAdviser: boolean) {
    isReceived.value = true
    layer.info('领取成功')
    void others.load()
    if (lacksAdviser) inviteToAdviser()
    else leaveIn(1500)
  }

  onLoad((given) => {
    query = readQuery<'/subView/doc/main/group/group'>(given)
    void load()
  })

  onShow(() => {
    if (isReceivePending && userCache.isLoginSync()) void receive()
    isReceivePending = false
  })

  const alone = oneAtATime()
  const shown = { conf, group, others, state, isReceived, tooLate }
  return { ...shown, load, join, openGroup: alone(openGroup), receive: alone(receive) }
}
