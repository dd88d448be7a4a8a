import { computed } from 'vue'
import { useAnswer } from '@/core/loading/useAnswer'
import type { RowOf } from '@/core/loading/usePageList'
import { useTclass } from './useTclass'

interface Options {
  /** Rows that tell of the learner's progress are loaded again whenever the page shows. */
  followsProgress?: boolean
  onFail?: (message: string) => void
}

/** The rows that one call lists for the chosen class, and the tabs that choose another. */
export function useClassRows<Path extends string>(path: Path, { followsProgress, onFail }: Options = {}) {
  const answer = useAnswer<string>(path, () => ({ classifyId: '' }), onFail)
  const { load } = answer
  const rows = computed(() => (answer.data.value ?? []) as RowOf<Path>[])
  const state = computed(() => answer.state.value ?? (rows.value.length ? undefined : 'empty'))

  const classes = useTclass({
    loadData() {
      answer.clear()
      void load()
    },
    loadPageShow() {
      if (followsProgress && rows.value.length) void load()
    },
  })

  return { rows, state, load, classes }
}
