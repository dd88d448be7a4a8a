import { computed } from 'vue'
import { useAnswer } from '@/core/loading/useAnswer'
import type { RowOf } from '@/core/loading/usePageList'
import type { EnvelopeOf } from '@/core/requests/calls'
import { useTclass } from './useTclass'

interface Options {
  /** Rows that tell of the learner's progress are loaded again whenever the page shows. */
  followsProgress?: boolean
  /** Sends the class's own id. Left to the request service, a school's subject would go by its exam's. */
  namesClass?: boolean
  onFail?: (message: string) => void
}

/** The rows that one call lists for the chosen class, and the tabs that choose another. */
export function useClassRows<Path extends string>(path: Path, { followsProgress, namesClass, onFail }: Options = {}) {
  const classifyId = (): string => (namesClass && classes.cExam.value.tclassId) || ''
  const answer = useAnswer<string>(path, () => ({ classifyId: classifyId() }), onFail)
  const { load } = answer
  const rows = computed(() => (answer.data.value ?? []) as RowOf<Path>[])
  const extra = computed(() => answer.extra.value as EnvelopeOf<Path>['extraDataMap'])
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

  return { rows, extra, state, load, classes }
}
