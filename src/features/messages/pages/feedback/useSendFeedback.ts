import { computed, ref, shallowRef } from 'vue'
import { onLoad } from '@/kit/pages/page'
import { api } from '@/config/api'
import { expectSuccess } from '@/core/loading/withLoading'
import { layer } from '@/core/messages/layer'
import { readQuery } from '@/core/navigation/address'
import { useLeave } from '@/core/navigation/useLeave'
import { request } from '@/core/requests/request'
import { userCache } from '@/core/storage/userCache'
import { withMorePictures } from '@/components/forms/problem'
import { albumAndReadStoragePop } from '@/components/permissions/permissionPops'
import type { FeedbackType } from '../../calls'

/** What customer service wants to know of the app and the phone. */
function surroundings() {
  const { appName, version } = userCache.getAppInfo()
  const { deviceModel, system } = userCache.getSystemInfo(false)
  return { appName, appVersion: version.version, unitType: deviceModel, systemVersion: system }
}

export function useSendFeedback() {
  const leave = useLeave()
  const isComplaint = ref(false)
  const title = computed(() => (isComplaint.value ? '投诉' : '反馈'))
  /** Null until the service has answered. */
  const types = shallowRef<FeedbackType[] | null>(null)
  const typeIndex = ref(0)
  const content = ref('')
  const pictures = ref<string[]>([])
  let isSending = false

  onLoad(async (query) => {
    isComplaint.value = readQuery<'/subView/my/main/feedback/feedback'>(query).headName === '投诉'
    const url = isComplaint.value ? api.NewUser.COMPLAINT_TYPE : api.NewUser.SUGGEST_TYPE
    types.value = (await request.model(url, {})) ?? []
  })

  async function addFiles() {
    if (await albumAndReadStoragePop.open()) pictures.value = await withMorePictures(pictures.value)
  }

  function send(type: string) {
    const common = { content: content.value, ...surroundings() }
    const images = pictures.value.join(',')
    return isComplaint.value
      ? request.post(api.NewUser.SUBMIT_COMPLAINT, { ...common, complaintType: type, complaintImg: images })
      : request.post(api.NewUser.SUBMIT_SUGGEST, { ...common, suggestType: type, suggestImg: images })
  }

  async function submit() {
    const type = types.value?.[typeIndex.value]
    if (!type) return layer.info('类型加载失败，请重新进入页面')
    if (isSending) return
    isSending = true
    if (!(await expectSuccess('', send(type.value)))) return void (isSending = false)
    layer.info(isComplaint.value ? '提交投诉成功~' : '提交意见成功~')
    leave()
  }

  return { title, types, typeIndex, content, pictures, addFiles, submit }
}
