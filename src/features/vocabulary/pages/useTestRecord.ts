import { computed, ref, shallowRef } from 'vue'
import { onLoad, usePage } from '@/kit/pages/page'
import { api } from '@/config/api'
import { usePageList } from '@/core/loading/usePageList'
import { layer } from '@/core/messages/layer'
import { readQuery } from '@/core/navigation/address'
import { route, routeModes } from '@/core/navigation/route'
import { request } from '@/core/requests/request'
import { keepAudioPath } from './usePronunciation'
import { useWord } from './useWord'
import { groupPath } from './wordBook'

export function useTestRecord() {
  const { isOnTop } = usePage()
  const report = shallowRef<Record<string, string>>({})
  const wordBookId = computed(() => report.value['wordBookId'] ?? '')
  const word = useWord()
  const showDetail = ref(false)
  const paging = usePageList({
    url: api.Word.REPORTLIST,
    param: () => ({ taskId: report.value['taskId'] }),
    pageKey: 'page',
    keyOf: ({ wordId }) => wordId,
    endRule: 'emptyPage',
    endText: '',
  })

  const figures = computed(() => {
    const { reciteNum, reviewNum, unkownNum, duration } = report.value
    return [
      { name: '新词（个）', value: reciteNum },
      { name: '复习（个）', value: reviewNum },
      { name: '不认识（次）', value: unkownNum },
      { name: '用时（min）', value: ((Number(duration) || 0) / 60).toFixed(1) },
    ]
  })

  async function getWordDetail(wordId: number) {
    if (await word.getWordDetail({ wordId, wordBookId: wordBookId.value })) showDetail.value = true
  }

  async function getNextBeiYiZu() {
    const { resultCode, resultMsg, model } = await request.post(api.Word.RAVELIN, { wordBookId: wordBookId.value })
    if (resultCode !== 'SUCCESS' || !model) return layer.info(resultMsg)
    keepAudioPath(model.audio)
    if (model.taskState === 'Finish') layer.info('暂无学习任务')
    else if (isOnTop()) route.openAuto(groupPath(model), { gtype: routeModes.inPlace })
  }

  onLoad((query) => {
    report.value = readQuery<'/sub/words/main/test_record/test_record'>(query)
    void paging.getList()
  })

  return { figures, paging, word, showDetail, getWordDetail, getNextBeiYiZu }
}
