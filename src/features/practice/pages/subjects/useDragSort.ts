import { computed, onScopeDispose, ref, shallowRef, type Ref } from 'vue'
import { moved, type Grid, type Point } from './dragGrid'

/** Milliseconds that a finger rests before the other cells make room. */
const PAUSE = 100

const within = (value: number, most: number) => Math.min(Math.max(value, 0), most)

/** Lets a finger carry the cells of a grid to other slots. */
export function useDragSort<Item extends { id: number | string }>(list: Ref<Item[]>, grid: Readonly<Ref<Grid>>) {
  /** The cell under the finger, where it is, and where the finger holds it. */
  const held = shallowRef<{ item: Item; at: Point; grip: Point }>()
  const isEdit = ref(true)
  let cacheList = list.value
  let pending: ReturnType<typeof setTimeout> | undefined
  onScopeDispose(() => clearTimeout(pending))

  const slotOf = (item: Item) => list.value.findIndex(({ id }) => id === item.id)

  function take(item: Item, finger: Point) {
    if (!isEdit.value) return
    const at = grid.value.placeOf(slotOf(item))
    held.value = { item, at, grip: { x: finger.x - at.x, y: finger.y - at.y } }
  }

  function carry(finger: Point) {
    if (!held.value) return
    const { item, grip } = held.value
    const places = list.value.map((_, slot) => grid.value.placeOf(slot))
    const farthest = (axis: keyof Point) => Math.max(...places.map((place) => place[axis]))
    const at = { x: within(finger.x - grip.x, farthest('x')), y: within(finger.y - grip.y, farthest('y')) }
    held.value = { item, at, grip }
    clearTimeout(pending)
    pending = setTimeout(() => startSort(item, at), PAUSE)
  }

  function startSort(item: Item, at: Point) {
    const from = slotOf(item)
    const to = list.value.findIndex((_, slot) => grid.value.isOver(at, slot))
    if (from >= 0 && to >= 0 && from !== to) list.value = moved(list.value, from, to)
  }

  const drop = () => void (held.value = undefined)

  const positionOf = (item: Item) =>
    held.value?.item.id === item.id ? held.value.at : grid.value.placeOf(slotOf(item))

  /** "cancel" brings back the order from before "edit". */
  function toggleEdit(mode: 'edit' | 'finish' | 'cancel') {
    isEdit.value = mode === 'edit'
    if (mode === 'edit') cacheList = list.value
    if (mode === 'cancel') list.value = cacheList
  }

  const btnText = computed(() => (isEdit.value ? '完成' : '编辑'))
  const getSortedIdArr = () => list.value.map(({ id }) => id)

  return { held, slotOf, positionOf, take, carry, drop, toggleEdit, btnText, getSortedIdArr }
}
