import { computed } from 'vue'
import { onLoad } from '@/kit/pages/page'
import { api } from '@/config/api'
import { useAnswer } from '@/core/loading/useAnswer'
import { usePageQuery } from '@/core/navigation/address'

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
  const { emailNo, orderId = '' } = usePageQuery<'/sub/my/main/logisticsInformation/logisticsInformation'>()
  const { data, state, load } = emailNo
    ? useAnswer(api.User.XHSTRACELOG, () => ({ emailNo }))
    : useAnswer(api.User.TRACELOG, () => ({ orderId }))
  onLoad(load)

  const trace = computed(() => data.value?.[0])
  const steps = computed(() => stepsOf(trace.value?.traceLog))
  const active = computed(() =>
    Math.max(
      0,
      steps.value.findLastIndex(({ infoContent }) => infoContent === 'ARRIVAL'),
    ),
  )

  return {
    trace,
    steps,
    active,
    state: computed(() => state.value ?? (steps.value.length ? undefined : 'empty')),
    load,
  }
}
