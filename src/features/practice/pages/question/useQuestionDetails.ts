import { ref, watch } from 'vue'
import { onLoad } from '@/kit/pages/page'
import { api } from '@/config/api'
import { link } from '@/config/link'
import { useAnswer } from '@/core/loading/useAnswer'
import { layer } from '@/core/messages/layer'
import { usePageQuery } from '@/core/navigation/address'
import { route, routeModes } from '@/core/navigation/route'
import type { Id, YesNo } from '@/core/requests/calls'
import { toggleCollected } from '@/features/answering/question/shitiActions'
import { useQuestionWritings } from '@/features/notes/useQuestionWritings'

const recordLists = ['notes', 'collect', 'errList']

/** One question with its solution. Who comes from a list of records may also write about it and collect it. */
export function useQuestionDetails() {
  const { id = '', form = '', errId, quesId } = usePageQuery<'/subView/exam/main/search/searchDetails'>()

  const failure = ref<string>()
  const params = () => ({
    id,
    ...(errId && { errId }),
    ...(form === 'errList' && { src: 'ErrBook' as const }),
    ...(quesId && { quesId }),
  })
  const {
    data: question,
    state,
    load,
  } = useAnswer(api.NewExam.SHITIDETDETAILS, params, (message) => {
    failure.value = message
    layer.info(message)
  })

  const isCollection = ref<YesNo>('N')
  watch(question, (loaded) => (isCollection.value = loaded?.isCollection ?? 'N'))
  let isCollecting = false

  async function toggleCollection() {
    if (isCollecting) return
    isCollecting = true
    isCollection.value = await toggleCollected(id, isCollection.value)
    isCollecting = false
  }

  function stepTo(sibling: Id) {
    route.toUrl(link('/subView/exam/main/search/searchDetails', { id: sibling, form }), { gtype: routeModes.inPlace })
  }

  onLoad(load)

  const writings = useQuestionWritings(() => ({ stId: id }))
  const hasWritings = recordLists.includes(form)
  return { id, question, state, failure, isCollection, writings, hasWritings, load, toggleCollection, stepTo }
}
