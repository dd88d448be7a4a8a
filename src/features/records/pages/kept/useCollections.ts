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

const placeIn = (sections: Section[], path: Id) =>
  Math.max(
    0,
    sections.findIndex(({ sectionPath }) => sectionPath === path),
  )

/** The collected questions, narrowed by a section and a section within it. */
export function useCollections() {
  const { subjectPath } = useSubjectStore()
  const tree = useAnswer(api.NewExam.ZSDTIAOJIAN, () => ({ subjectPath }))
  /** A section goes with the last question in it, which leaves all of them chosen. */
  const outerPath = ref(everything.sectionPath)
  const innerPath = ref(everything.sectionPath)

  const outer = computed((): Section[] => [everything, ...(tree.data.value ?? [])])
  const outerIndex = computed(() => placeIn(outer.value, outerPath.value))
  const inner = computed(() => {
    const section = outer.value[outerIndex.value]!
    return section.children?.length ? [{ ...section, name: '全部' }, ...section.children] : []
  })
  const innerIndex = computed(() => placeIn(inner.value, innerPath.value))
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
    if (tree.data.value?.length) await questions.getList()
  }

  function chooseOuter(at: number) {
    if (at === outerIndex.value) return
    outerPath.value = outer.value[at]!.sectionPath
    innerPath.value = everything.sectionPath
    void questions.getList()
  }

  function chooseInner(at: number) {
    if (at === innerIndex.value) return
    innerPath.value = inner.value[at]!.sectionPath
    void questions.getList()
  }

  async function clear() {
    if (!(await expectSuccess('加载中...', request.post(api.NewExam.CLERASC, { subjectPath })))) return
    layer.info('清除成功')
    questions.clearList()
    tree.clear()
    await load()
  }

  /** Questions leave the collection on their own page. */
  async function renew() {
    if (!tree.data.value?.length) return
    await tree.load()
    await questions.getList()
  }

  onLoadAndPull(load)
  onReturn(renew)
  onReachBottom(questions.nextPage)

  const sections = { outer, inner, outerIndex, innerIndex, chosen, chooseOuter, chooseInner }
  return { ...sections, sectionsState: tree.state, questions, load, clear }
}
