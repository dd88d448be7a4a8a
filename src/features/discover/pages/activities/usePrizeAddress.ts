import { computed, ref, shallowRef, watch } from 'vue'
import { off, on } from '@/kit/base/bus'
import { onUnload } from '@/kit/pages/page'
import { api } from '@/config/api'
import { link } from '@/config/link'
import { expectSuccess } from '@/core/loading/withLoading'
import { layer } from '@/core/messages/layer'
import { route } from '@/core/navigation/route'
import { request } from '@/core/requests/request'
import { preselect } from '@/features/account/regionWheel'
import type { Region } from '@/features/my/calls'
import type { DeliveryAddress } from '@/features/orders/calls'
import type { ReceiveInfo } from '../../calls'
import type { TaskProof } from './useTaskProof'

/** The service names only the district. */
function addressOf(info: ReceiveInfo, provinces: Region[]): DeliveryAddress {
  const { region } = preselect(provinces, { ...info, parentAreaName: '', midParentAreaName: '' }, 0)
  return { ...region, addr: info.address, receiver: info.receiveName, phone: info.receivePhone }
}

/** Where the prize of an approved task goes: to the learner's own address, until another is given. */
export function usePrizeAddress(proof: TaskProof) {
  const form = shallowRef<DeliveryAddress | null>(null)
  const isConfirming = ref(false)
  const isGiven = ref(false)
  const rewards = computed(() => proof.task?.rewards ?? [])
  const isAllSent = computed(
    () => rewards.value.length > 0 && rewards.value.every(({ grantState }) => grantState === 'Sent'),
  )
  const maySubmit = computed(
    () => !isGiven.value && !isAllSent.value && rewards.value.some(({ resType }) => resType === 'Stock'),
  )
  let provinces: Region[] | null = null

  watch(
    () => proof.task,
    async (task) => {
      if (task?.checkState !== 'Passed' || task.hasStock === 'N') return
      if (!task.receiveInfo?.address) {
        const current = await request.model(api.User.ADDRESS_NOW, {})
        form.value ??= current
        return
      }
      isGiven.value = true
      provinces ??= await request.model(api.User.ADDRESS_ALL, { parentCode: 0, isErrorAlert: true })
      form.value = addressOf(task.receiveInfo, provinces ?? [])
    },
  )

  function onEdited({ taskId, ...address }: DeliveryAddress & { taskId: string }) {
    if (taskId === proof.key.taskId) form.value = address
  }
  on('taskAddress', onEdited)
  onUnload(() => off('taskAddress', onEdited))

  function edit() {
    const asking = { needEmit: 'true', taskId: proof.key.taskId }
    const open = (query: Record<string, string>) => route.toUrl(link('/subView/my/main/address/address', query))
    if (!form.value?.addr) return open(asking)
    const { addr, phone, receiver, parentAreaCode, midParentAreaCode, areaCode } = form.value
    open({
      needGetUserAdd: 'false',
      ...asking,
      address: addr,
      phone,
      receiver,
      parentAreaCode,
      midParentAreaCode,
      areaCode,
    })
  }

  function ask() {
    if (form.value?.addr) isConfirming.value = true
    else layer.info('请填写收货地址')
  }

  async function send() {
    const { receiver: receiveName, phone: receivePhone, areaCode, addr: address } = form.value!
    const call = request.post(api.NewUser.ACTIVITY_TASK_ADDRESS, {
      ...proof.key,
      receiveName,
      receivePhone,
      areaCode,
      address,
    })
    if (!(await expectSuccess('', call))) return
    isConfirming.value = false
    isGiven.value = true
    layer.info('提交成功')
    await proof.load()
  }

  /** Empty without an address. */
  const lines = computed(() => {
    if (!form.value?.addr) return []
    const { receiver, phone, parentAreaName, midParentAreaName, areaName, addr } = form.value
    return [`${receiver} ${phone}`, [parentAreaName, midParentAreaName, areaName, addr].join(' ')]
  })

  return { lines, isAllSent, maySubmit, isConfirming, edit, ask, send }
}
