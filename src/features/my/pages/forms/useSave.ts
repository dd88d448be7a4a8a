import { withLoading } from '@/core/loading/withLoading'
import { layer } from '@/core/messages/layer'
import type { Envelope } from '@/core/requests/calls'

/** Gives a form its way to save, one call at a time. It tells whether the service has kept it, and the learner why not. */
export function useSave() {
  let isSubmit = false
  return async (send: () => Promise<Envelope<{ data: boolean }>>) => {
    if (isSubmit) return false
    isSubmit = true
    const { resultCode, resultMsg, model } = await withLoading('', send())
    isSubmit = false
    const isSaved = resultCode === 'SUCCESS' && Boolean(model?.data)
    if (!isSaved) layer.info(resultCode === 'SUCCESS' ? '保存失败，请重试' : resultMsg)
    return isSaved
  }
}
