import { computed, ref } from 'vue'
import { onReachBottom } from '@/kit/pages/page'
import { api } from '@/config/api'
import { onReturn } from '@/core/loading/onReturn'
import { useAnswer } from '@/core/loading/useAnswer'
import { usePageList } from '@/core/loading/usePageList'
import { expectSuccess } from '@/core/loading/withLoading'
import { layer } from '@/core/messages/layer'
import { request } from '@/core/requests/request'
import { useSubjectStore } from '@/core/stores/subject'
import type { ErrorRow, ErrorSort } from '../../calls'
import { onLoadAndPull } from '../parts/listEvents'
import { useThreshold } from './useThreshold'

const orders = [
  { key: 'ErrorTime', name: '做错时间' },
  { key: 'ErrorNum', name: '错题次数' },
] as const

type Order = (typeof orders)[number]['key']

const inSubject = () => ({ subjectPath: useSubjectStore().subjectPath })

/** The error book in its two views, which load together: by knowledge point and by time. */
export function useErrorBook() {
  const isByTime = ref(true)
  const sortType = ref<ErrorSort>('ErrorTimeDesc')
  const { threshold, load: loadThreshold, save: saveThreshold } = useThreshold()
  const tree = useAnswer(api.NewExam.ERRSELECT, inSubject)
  const errors = usePageList({
    url: api.NewExam.ERRLIST,
    param: () => ({ ...inSubject(), sectionPath: 0, sortType: sortType.value }),
  })

  const points = computed(() => tree.data.value ?? [])

  const sorts = computed(() =>
    orders.map(({ key, name }) => {
      const isActive = sortType.value.startsWith(key)
      const arrow = sortType.value.endsWith('Desc') ? '↓' : '↑'
      return { key, name, isActive, arrow: isActive ? arrow : '↕' }
    }),
  )

  /** The rows keep their order when the new one can't be had, and so must the label. */
  async function sortBy(key: Order) {
    const former = sortType.value
    sortType.value = former === `${key}Desc` ? `${key}Asc` : `${key}Desc`
    await errors.getList()
    if (errors.footer.value === 'failed') sortType.value = former
  }

  const reload = () => Promise.all([loadThreshold(), tree.load(), errors.getList()])

  async function remove(row: ErrorRow) {
    if (!(await expectSuccess('加载中...', request.post(api.NewExam.DELETEONEERR, { ...inSubject(), id: row.id }))))
      return
    layer.info('删除成功')
    await reload()
  }

  async function removeAll() {
    if (!(await expectSuccess('加载中...', request.post(api.NewExam.ERRBOOK_REMOVE, inSubject())))) return
    layer.info('清除成功')
    errors.clearList()
    tree.clear()
    await reload()
  }

  onLoadAndPull(reload)
  // Practice takes errors out of the book.
  onReturn(() => Promise.all([tree.load(), errors.getList()]))
  onReachBottom(() => isByTime.value && errors.nextPage())

  return {
    isByTime,
    errors,
    sorts,
    sortBy,
    points,
    treeState: tree.state,
    threshold,
    saveThreshold,
    reload,
    remove,
    removeAll,
  }
}
