import { computed, ref } from 'vue'
import { onReachBottom } from '@/kit/pages/page'
import { api } from '@/config/api'
import { onReturn } from '@/core/loading/onReturn'
import { useAnswer } from '@/core/loading/useAnswer'
import { usePageList } from '@/core/loading/usePageList'
import { expectSuccess } from '@/core/loading/withLoading'
import { layer } from '@/core/messages/layer'
import type { Id } from '@/core/requests/calls'
import { request } from '@/core/requests/request'
import { useSubjectStore } from '@/core/stores/subject'
import { onLoadAndPull } from '../parts/listEvents'

interface Section {
  id: number
  name: string
  sectionPath: Id
  children?: Section[]
}

const everything: Section = { id: 0, name: '全部', sectionPath: 0 }

/** The collected questions, narrowed by a section and a section within it. */
export function useCollections() {
  const { subjectPath } = useSubjectStore()
  const tree = useAnswer(api.NewExam.ZSDTIAOJIAN, () => ({ subjectPath }))
  const outerIndex = ref(0)
  const innerIndex = ref(0)

  const outer = computed((): Section[] => [everything, ...(tree.data.value ?? [])])
  const inner = computed(() => {
    const section = outer.value[outerIndex.value]!
    return section.children?.length ? [{ ...section, name: '全部' }, ...section.children] : []
  })
  const chosen = computed(() => inner.value[innerIndex.value] ?? outer.value[outerIndex.value]!)

  const questions = usePageList({
    url: api.NewExam.COLLLISTS,
    pageSize: 10,
    param: () => ({ subjectPath, sectionPath: chosen.value.sectionPath }),
    keyOf: ({ stId }) => stId,
  })

  /** Without sections nothing is collected. */
  async function load() {
    if (!tree.data.value?.length) await tree.load()
    if (tree.data.value?.length) await questions.restartList()
  }

  function choose(outerAt: number, innerAt: number) {
    outerIndex.value = outerAt
    innerIndex.value = innerAt
    void questions.restartList()
  }

  const chooseOuter = (at: number) => at !== outerIndex.value && choose(at, 0)
  const chooseInner = (at: number) => at !== innerIndex.value && choose(outerIndex.value, at)

  async function clear() {
    if (!(await expectSuccess('加载中...', request.post(api.NewExam.CLERASC, { subjectPath })))) return
    layer.info('清除成功')
    await questions.resetList()
  }

  /** Questions leave the collection on their own page. A section that held no other would hide all that are left. */
  async function renew() {
    if (!tree.data.value?.length) return
    await questions.getList()
    if (questions.state.value !== 'empty' || chosen.value === everything) return
    await tree.load()
    choose(0, 0)
  }

  onLoadAndPull(load)
  onReturn(renew)
  onReachBottom(questions.nextPage)

  const sections = { outer, inner, outerIndex, innerIndex, chosen, chooseOuter, chooseInner }
  return { ...sections, sectionsState: tree.state, questions, load, clear }
}
