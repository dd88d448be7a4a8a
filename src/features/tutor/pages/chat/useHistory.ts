import { computed, reactive, ref } from 'vue'
import { api } from '@/config/api'
import { usePaging } from '@/core/loading/usePaging'
import { expectSuccess } from '@/core/loading/withLoading'
import { layer } from '@/core/messages/layer'
import { request } from '@/core/requests/request'
import type { ConversationEntry } from '../../calls'

const ages = [
  ['today', '今天'],
  ['last30Days', '最近30天'],
  ['last6Months', '最近6个月'],
] as const

async function query(page: number, size: number) {
  const { resultCode, resultMsg, model } = await request.get(api.AI.AI_CONVERSATION_LIST, { page, size })
  if (resultCode !== 'SUCCESS') return { failure: resultMsg }
  return { datas: ages.flatMap(([age, date]) => model?.[age]?.map((entry) => ({ ...entry, date })) ?? []) }
}

/** The learner's earlier conversations. `onGone` hears of one that was deleted, or without an id of all. */
export function useHistory(onGone: (convId?: string) => void) {
  const paging = usePaging(query, {
    endRule: 'shortPage',
    endText: '',
    keyOf: ({ conversationId }) => conversationId,
    onFail: (message) => layer.info(message),
  })
  const isEditing = ref(false)
  /** Their rows stay in the list unseen, so that a heading outlives its last entry. */
  const deleted = reactive(new Set<string>())

  const groups = computed(() =>
    ages.flatMap(([, date]) => {
      const rows = paging.list.value.filter((row) => row.date === date)
      return rows.length ? { date, list: rows.filter(({ conversationId }) => !deleted.has(conversationId)) } : []
    }),
  )

  const footer = computed(() => paging.footer.value ?? (paging.state.value === 'empty' ? 'end' : paging.state.value))

  function load() {
    isEditing.value = false
    return paging.getList()
  }

  async function remove({ conversationId: convId }: ConversationEntry) {
    if (!(await expectSuccess('', request.post(api.AI.AI_DELETE_CONVERSATION, { convId })))) return
    deleted.add(convId)
    paging.rowLeft()
    onGone(convId)
    layer.info('删除成功')
  }

  function whenAny(action: () => void) {
    if (groups.value.some(({ list }) => list.length)) action()
    else layer.info('没有记录哦~')
  }

  async function clearAll() {
    if (!(await expectSuccess('', request.post(api.AI.AI_CLEAR_HISTORY)))) return
    onGone()
    layer.info('清空成功')
    await paging.resetList()
  }

  return { groups, footer, isEditing, load, loadMore: paging.nextPage, remove, whenAny, clearAll }
}
