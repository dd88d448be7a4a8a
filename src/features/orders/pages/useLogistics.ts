import { computed, ref, shallowRef } from 'vue'
import { onLoad } from '@/kit/pages/page'
import { api } from '@/config/api'
import { readQuery } from '@/core/navigation/address'
import { request } from '@/core/requests/request'
import type { Trace } from '../calls'

interface Step {
  processInfo?: string
  upload_Time?: string
  infoContent?: string
}

function stepsOf(traceLog = ''): Step[] {
  try {
    const steps: unknown = JSON.parse(traceLog)
    return Array.isArray(steps) ? steps.filter(Boolean) : []
  } catch {
    return []
  }
}

/** The way of one parcel, found by its express number or else by its order. */
export function useLogistics() {
  let query: Record<string, string> = {}
  const trace = shallowRef<Trace>()
  const state = ref<'loading' | 'empty' | 'failed' | undefined>('loading')
  const steps = computed(() => stepsOf(trace.value?.traceLog))
  const active = computed(() =>
    Math.max(
      0,
      steps.value.findLastIndex(({ infoContent }) => infoContent === 'ARRIVAL'),
    ),
  )

  async function load() {
    const { emailNo, orderId = '' } = query
    state.value = 'loading'
    const { resultCode, model } = await (emailNo
      ? request.post(api.User.XHSTRACELOG, { emailNo })
      : request.post(api.User.TRACELOG, { orderId }))
    trace.value = model?.[0]
    if (resultCode === 'fails') state.value = 'failed'
    else state.value = steps.value.length ? undefined : 'empty'
  }

  onLoad((written) => {
    query = readQuery<'/sub/my/main/logisticsInformation/logisticsInformation'>(written)
    void load()
  })

  return { trace, steps, active, state, load }
}
