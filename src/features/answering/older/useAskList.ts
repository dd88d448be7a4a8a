import { computed, ref, type Ref } from 'vue'
import { api } from '@/config/api'
import { request } from '@/core/requests/request'
import type { AskItem } from './askItem'

const PAGE = 3

/** The three pages of bodies around a position. */
function pagesAround<Item>(list: Item[], index: number) {
  const pages = Math.ceil(list.length / PAGE)
  const first = Math.max(0, Math.min(Math.floor(index / PAGE) - 1, pages - 3))
  return list.slice(first * PAGE, (first + 3) * PAGE)
}

/**
 * Walks through questions whose bodies come a few at a time. `loadDetails` is told of the current question and its two
 * neighbours at every move.
 */
export function useAskList<Item extends AskItem>(loadDetails: (ask: Item) => unknown) {
  const askList = ref([]) as Ref<Item[]>
  const dataIndex = ref(0)
  const cAsk = computed(() => askList.value[dataIndex.value])
  /** Which way the last move went. */
  const slide = ref(0)
  const isLoad = ref(false)

  /** One call at a time. A question that was reached meanwhile is asked for when it ends. */
  async function loadBodies(): Promise<void> {
    const missing = pagesAround(askList.value, dataIndex.value).filter(({ info }) => !info)
    if (isLoad.value || !missing.length) return
    isLoad.value = true
    const stIds = missing.map(({ stId }) => stId).join(',')
    const bodies = await request.model(api.Exam.ZUOTI_LOADSHITIINFO, { stIds })
    for (const ask of missing) ask.info = bodies?.[ask.stId]
    isLoad.value = false
    if (!cAsk.value!.info && !missing.includes(cAsk.value!)) await loadBodies()
  }

  async function moveTo(index: number) {
    const list = askList.value
    if (!list[index]) return
    slide.value = Math.sign(index - dataIndex.value)
    dataIndex.value = index
    const bodies = loadBodies()
    for (const ask of new Set([0, 1, -1].map((step) => list.at((index + step) % list.length)!))) loadDetails(ask)
    await bodies
  }

  /** Goes to a question, or to the first when the paper hasn't got it. */
  const updateDatas = (stId: number) =>
    moveTo(
      Math.max(
        0,
        askList.value.findIndex((ask) => ask.stId === stId),
      ),
    )

  const neighbour = (step: number) => askList.value[dataIndex.value + step]

  /** False at the end of the paper. */
  function moveBy(step: number) {
    const index = dataIndex.value + step
    void moveTo(index)
    return index === dataIndex.value
  }

  return { askList, dataIndex, cAsk, slide, isLoad, updateDatas, neighbour, moveBy }
}

export type AskList<Item extends AskItem = AskItem> = ReturnType<typeof useAskList<Item>>
