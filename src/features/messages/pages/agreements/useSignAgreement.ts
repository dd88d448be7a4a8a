import { computed, reactive, ref } from 'vue'
import { onLoad } from '@/kit/pages/page'
import { api } from '@/config/api'
import { useAnswer } from '@/core/loading/useAnswer'
import { withLoading } from '@/core/loading/withLoading'
import { layer } from '@/core/messages/layer'
import { readQuery } from '@/core/navigation/address'
import { useLeave } from '@/core/navigation/useLeave'
import { request } from '@/core/requests/request'
import type { SigningForm } from '../../calls'

export function useSignAgreement(onSigned: () => void) {
  const id = ref('')
  const form = reactive<SigningForm>({ ids: 0, realName: '', identityCard: '', phone: '', areaCode: 0, addr: '' })
  /** Why the check of name and number has failed. */
  const identityFault = ref('')
  const leave = useLeave()
  let isSending = false

  const { data: unsigned, state, load } = useAnswer(api.NewUser.UNSIGNED_AGREE_LIST, () => ({}))
  const agreement = computed(() => unsigned.value?.find((each) => String(each.id) === id.value))

  onLoad((query) => {
    const { id: asked = '', ids } = readQuery<'/subView/my/main/tutoringAgreement/tutoringAgreement'>(query)
    if (!asked) return leave()
    id.value = asked
    form.ids = ids || asked
    return load()
  })

  async function submit() {
    if (isSending) return
    isSending = true
    const { resultCode, resultMsg } = await withLoading('', request.post(api.NewUser.SAVE_AGREE, { ...form }))
    isSending = false
    if (resultCode === 'GAAUTH') return void (identityFault.value = resultMsg)
    if (resultCode !== 'SUCCESS') return layer.info(resultMsg)
    identityFault.value = ''
    layer.info('签订成功')
    onSigned()
  }

  return { form, agreement, identityFault, state, load, submit }
}
