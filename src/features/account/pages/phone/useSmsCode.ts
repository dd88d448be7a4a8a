import { computed, onScopeDispose, ref } from 'vue'
import { onHide, onShow, usePage } from '@/kit/pages/page'
import type { api } from '@/config/api'
import { test } from '@/core/formats/inputChecks'
import { withLoading } from '@/core/loading/withLoading'
import { layer } from '@/core/messages/layer'
import { request } from '@/core/requests/request'

interface SmsOptions {
  /** The service that sends the code; each purpose has its own. */
  path: typeof api.Comm.SMS_SEND | typeof api.Login.FINDPWD_SEND | typeof api.User.SEND
  /** The field that feeds the check value. */
  sk: 'phone' | 'pkey'
  /** The countdown goes on while the page is hidden, instead of waiting for it. */
  runsOn?: boolean
  maskText?: string
}

/** The button that requests an SMS code, and then counts the seconds until it may be tapped again. */
export function useSmsCode({ path, sk, runsOn = false, maskText = '' }: SmsOptions) {
  const { alive, visible } = usePage()
  /** Unknown until a code was sent, 0 when another one may be requested. */
  const secondsLeft = ref<number>()
  /** When the last code was requested. What follows with the code carries it too. */
  const pkey = ref<number | ''>('')
  let timer: ReturnType<typeof setTimeout> | undefined

  /** The button has its first, inviting look. */
  const isFirst = computed(() => secondsLeft.value === undefined)
  const label = computed(() => {
    if (isFirst.value) return '获取验证码'
    return secondsLeft.value ? `${secondsLeft.value}s后重发` : '重新发送'
  })

  function show(seconds: number) {
    secondsLeft.value = seconds
    if (seconds && (runsOn ? alive : visible).value) timer = setTimeout(() => show(seconds - 1), 1000)
  }

  const stop = () => clearTimeout(timer)

  onScopeDispose(stop)
  if (!runsOn) {
    onHide(stop)
    onShow(() => secondsLeft.value && show(secondsLeft.value - 1))
  }

  async function send(phone: string) {
    if (!test.isMobile(phone)) return layer.info('手机号格式不正确')
    if (secondsLeft.value) return
    const former = pkey.value
    pkey.value = Date.now()
    const sending = request.post(path, { phone, pkey: pkey.value, sk })
    const { resultCode, resultMsg } = await withLoading(maskText, sending)
    // Refused, it sent none, and the one before may still be on its way. Without an answer it may have sent one.
    if (!['SUCCESS', 'fails'].includes(resultCode)) pkey.value = former
    if (resultCode !== 'SUCCESS') return layer.info(resultMsg)
    show(60)
    layer.info('手机验证码已发送')
  }

  /** Back to the first text, for another number. */
  function reset() {
    stop()
    secondsLeft.value = undefined
  }

  return { label, isFirst, pkey, send, reset }
}
