import { computed } from 'vue'
import { onLoad, onPullDownRefresh, stopPullDownRefresh } from '@/kit/pages/page'
import { api } from '@/config/api'
import { paperTypes } from '@/config/kinds'
import { useAnswer } from '@/core/loading/useAnswer'
import { layer } from '@/core/messages/layer'
import { usePageQuery } from '@/core/navigation/address'
import type { Id } from '@/core/requests/calls'
import { useSubjectStore } from '@/core/stores/subject'
import type { TestModel } from '@/features/answering/calls'
import { askToContinue } from '@/features/answering/start/startDialogs'
import { useAttemptStart } from '@/features/answering/start/useAttemptStart'

/** Papers that can also be read with their answers. */
const learnTypes = [paperTypes.past, paperTypes.chapter, paperTypes.mock, paperTypes.classics, paperTypes.forecast]

/** A paper before it begins, and the modes to begin it in. */
export function usePaperDetails() {
  const {
    paperId: id = '',
    paperName = '',
    testLogId,
    queryTest: looksForOpen,
  } = usePageQuery<'/subView/exam/main/paperDetails/paperDetails'>()
  const { data: paper, state, load } = useAnswer(api.NewExam.EXAMDETAIL, () => ({ id, paperName }))
  const name = computed(() => paperName || paper.value?.paperName || '')

  const { checkRights, queryTest, keepPaper, startExam } = useAttemptStart({
    replaces: true,
    onRefused: () => layer.info('您没有权限'),
  })

  /** It may come as text. */
  const paperType = computed(() => Number(paper.value?.paperType))
  const modes = computed<TestModel[]>(() => {
    if (paperType.value === paperTypes.contest) return ['Exam']
    const canLearn = learnTypes.includes(paperType.value) && paper.value?.hideBeitiMode !== 'Y'
    return canLearn ? ['Exercise', 'Exam', 'Learn'] : ['Exercise', 'Exam']
  })

  async function start(testModel: TestModel) {
    const subjectPath = useSubjectStore().subjectPath
    const item = { subjectPath, paperType: paperType.value, dataId: paper.value!.id, paperName: name.value }
    const key = await checkRights(item, testLogId)
    if (key === null) return
    const unfinished: Id | null = looksForOpen === '0' ? '' : await queryTest(item)
    if (unfinished === null) return
    const answer = unfinished && (await askToContinue(paperType.value !== paperTypes.contest))
    if (answer === undefined) return
    if (answer === '继续答题') await keepPaper(item, unfinished)
    else await startExam(item, testModel, key)
  }

  onLoad(load)
  onPullDownRefresh(() => load().then(stopPullDownRefresh))

  return { paper, name, modes, state, load, start }
}
