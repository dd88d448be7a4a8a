import { ref, shallowRef } from 'vue'
import { api } from '@/config/api'
import { withLoading } from '@/core/loading/withLoading'
import { layer } from '@/core/messages/layer'
import type { Id } from '@/core/requests/calls'
import { request } from '@/core/requests/request'
import type { WordDetail } from '../calls'
import { useNotice } from './useNotice'
import { usePronunciation } from './usePronunciation'
import { busy } from './wordBook'

interface Asked {
  wordBookId: Id
  wordId: Id
}

/** One word in full. On a card, the list says whether it is collected, and collecting doesn't hold up the learner. */
export function useWord({ isCard = false } = {}) {
  const detail = shallowRef<WordDetail>()
  const isFailed = ref(false)
  const isCollect = ref(false)
  const { notice, tell } = useNotice()
  let asked: Asked | undefined

  /** True when the word has come and is still the one that is wanted. */
  async function getWordDetail({ wordBookId, wordId }: Asked) {
    const mine = (asked = { wordBookId, wordId })
    detail.value = undefined
    isFailed.value = false
    const params = isCard ? { ...mine } : { ...mine, collection: 'Y' as const }
    const { resultCode, resultMsg, model } = await request.post(api.Word.WORD_DETAIL, params)
    if (mine !== asked) return false
    if (resultCode !== 'SUCCESS' || !model) {
      isFailed.value = true
      layer.info(resultMsg)
      return false
    }
    detail.value = model
    if (!isCard) isCollect.value = model.collection === 'Y'
    return true
  }

  async function collect() {
    const mine = asked
    if (!mine) return
    const wanted = !isCollect.value
    const call = request.post(api.Word.COLLECT, { ...mine, collection: wanted ? 'Y' : 'N' })
    const { resultCode, resultMsg } = await (isCard ? call : withLoading(busy, call))
    if (mine !== asked) return
    if (resultCode !== 'SUCCESS') return layer.info(resultMsg)
    isCollect.value = wanted
    tell(wanted ? 'collected' : 'uncollected')
  }

  const reload = () => asked && getWordDetail(asked)

  return { detail, isFailed, isCollect, notice, tell, getWordDetail, reload, collect, playAudio: usePronunciation() }
}

export type ShownWord = ReturnType<typeof useWord>
