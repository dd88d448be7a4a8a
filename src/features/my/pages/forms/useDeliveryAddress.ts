/*
 * Runs the form for a delivery address. The page's query fills it first, the stored address is
 * laid over that, and then the regions are loaded to set the wheel. All of these write into
 * `addressInfo`, which the check and `send` read. On saving, an activity's task, if the query
 * named one, also hears the address over the bus.
 */
import { computed, reactive, ref, shallowRef } from 'vue'
import { emit } from '@/kit/base/bus'
import { onLoad } from '@/kit/pages/page'
import { api } from '@/config/api'
import { useIsNewerPage } from '@/core/edition/generations'
import { useAnswer } from '@/core/loading/useAnswer'
import { layer } from '@/core/messages/layer'
import { readQuery } from '@/core/navigation/address'
import { useLeave } from '@/core/navigation/useLeave'
import { request } from '@/core/requests/request'
import { columnsAt, preselect, regionAt, turnedTo, type Wheel } from '@/features/account/regionWheel'
import { phoneRules, recipientRules, useFormCheck, type Rule } from '@/features/account/useFormCheck'
import type { Region } from '../../calls'
import { useSave } from './useSave'

export function useDeliveryAddress() {
  const isNewer = useIsNewerPage()
  const leave = useLeave()
  const save = useSave()
  const addressInfo = reactive({ ...regionAt([], [0, 0, 0]), addr: '', receiver: '', phone: '' })
  const provinces = shallowRef<Region[]>([])
  const wheel = ref<Wheel>([0, 0, 0])
  const isChoosing = ref(false)
  const isLoading = ref(true)
  const stored = useAnswer(api.User.ADDRESS_NOW, () => ({}))
  let hasStored = true
  /** The task of an activity that waits for the address. */
  let task: { taskId: string } | undefined

  onLoad(async (query) => {
    // What isn't named here stays in `given`, from which the loop below takes the phone, the
    // receiver and the area codes.
    const {
      needEmit,
      needGetUserAdd,
      taskId = '',
      address = '',
      ...given
    } = readQuery<'/subView/my/main/address/address'>(query)
    if (needEmit === 'true') task = { taskId }
    addressInfo.addr = address
    for (const field of ['phone', 'receiver', 'parentAreaCode', 'midParentAreaCode', 'areaCode'] as const)
      addressInfo[field] = given[field] ?? ''
    // Only the exact text "false" skips the stored address; without the parameter it is loaded.
    hasStored = needGetUserAdd !== 'false'
    await load()
  })

  /** Without the stored address the form would look as if there were none, and take its place. */
  async function load() {
    isLoading.value = true
    if (hasStored) await stored.load()
    // Stored fields win over those from the query. `Object.assign` ignores a missing source, so
    // with nothing loaded the query's values stay.
    Object.assign(addressInfo, stored.data.value)
    // A newer page says nothing if the regions fail here; the learner hears of it on opening the
    // picker, which asks again without `isQuiet`.
    if (!stored.isFailed.value) await getAllAdd({ isQuiet: isNewer })
    isLoading.value = false
  }

  async function getAllAdd({ isQuiet = false } = {}) {
    const { model, resultMsg } = await request.post(isNewer ? api.NewUser.ADDRESS_ALL : api.User.ADDRESS_ALL, {
      parentCode: 0,
    })
    if (!model) return isQuiet ? undefined : layer.info(resultMsg)
    // The codes already in `addressInfo` decide where the wheel starts, so this has to come after
    // the query and the stored address have been written.
    const start = preselect(model, addressInfo, isNewer ? 1 : 0)
    provinces.value = model
    // The positions are indexes into the list set just above, so the two must change together.
    wheel.value = start.wheel
    Object.assign(addressInfo, start.region)
  }

  /** Regions that couldn't be had are asked for again when the learner looks for them. */
  async function openPicker() {
    if (!provinces.value.length) await getAllAdd()
    // After a failed request the list is still empty and the picker stays closed.
    isChoosing.value = provinces.value.length > 0
  }

  function chooseArea() {
    // Turning the wheel changes only `wheel`. The form's region follows here, once the learner
    // confirms.
    Object.assign(addressInfo, regionAt(provinces.value, wheel.value))
    isChoosing.value = false
  }

  /** The stored number comes with its middle hidden. Left like that it isn't sent, and the service keeps it. */
  const isPhoneKept = () => addressInfo.phone.includes('*')

  // The phone's rules are left out for a number that is kept, such as 138****0001, since it won't
  // be sent.
  const { check } = useFormCheck((): Rule[] => [
    [Boolean(addressInfo.areaCode), '请输入所在地区'],
    ...recipientRules(addressInfo),
    ...(isPhoneKept() ? [] : phoneRules(addressInfo.phone)),
  ])

  function send() {
    const { areaCode, receiver, addr, phone } = addressInfo
    // The task is told before the service has answered, with the whole form and its own `taskId`.
    if (task) emit('taskAddress', { ...addressInfo, ...task })
    // Spreading `false` adds nothing, so for a kept number the request has no `phone` field at
    // all.
    return request.post(api.User.SAVE_RECV_ADDR, { areaCode, receiver, addr, ...(!isPhoneKept() && { phone }) })
  }

  async function submitInfo() {
    // The check comes first, so an incomplete form sends nothing. If the save fails or another is
    // still running, the page stays open with what was typed.
    if (!check() || !(await save(send))) return
    if (!isNewer) layer.info('保存成功')
    leave()
  }

  return {
    state: computed(() => {
      // Loading is looked at first, so a retry shows as loading whatever the last answer was.
      if (isLoading.value) return 'loading'
      return stored.isFailed.value ? 'failed' : undefined
    }),
    load,
    addressInfo,
    regionText: computed(() =>
      [addressInfo.parentAreaName, addressInfo.midParentAreaName, addressInfo.areaName].join(' '),
    ),
    columns: computed(() =>
      columnsAt(provinces.value, wheel.value)
        .filter((column) => column.length)
        .map((column) => column.map(({ name }, value) => ({ text: name, value }))),
    ),
    wheel,
    isChoosing,
    openPicker,
    bindChangeArea: (positions: number[]) => (wheel.value = turnedTo(provinces.value, positions)),
    chooseArea,
    submitInfo,
  }
}
