import { computed, reactive, shallowReactive } from 'vue'

/** Which of the rows that can be ticked are. */
export function useTicks<Row>(rows: () => Row[], keyOf: (row: Row) => unknown) {
  const keys = shallowReactive(new Set<unknown>())
  const has = (row: Row) => keys.has(keyOf(row))

  /** Ticks them all, or unticks them where they all are. */
  function flip(...some: Row[]) {
    const action = some.every(has) ? 'delete' : 'add'
    for (const row of some) keys[action](keyOf(row))
  }

  return reactive({
    isAll: computed(() => rows().length > 0 && rows().every(has)),
    ticked: () => rows().filter(has),
    has,
    flip,
    flipAll: () => flip(...rows()),
    clear: () => keys.clear(),
  })
}
