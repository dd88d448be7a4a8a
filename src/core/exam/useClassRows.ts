import { computed } from 'vue'
import { onReturn } from '@/core/loading/onReturn'
import { useAnswer } from '@/core/loading/useAnswer'
import type { RowOf } from '@/core/loading/usePageList'
import type { Calls, ParamsOf } from '@/core/requests/calls'
import type { Steered } from '@/core/requests/request'
import { useTclass } from './useTclass'

/** The calls that ask for no more than the class. */
type ClassPath = { [Path in keyof Calls]: { classifyId: string } extends ParamsOf<Path> ? Path : never }[keyof Calls]

interface Options {
  /** Rows that tell of the learner's progress are loaded again on a return to the page. */
  followsProgress?: boolean
  /** Sends the class's own id. Left to the request service, a school's subject would go by its exam's. */
  namesClass?: boolean
  onFail?: (message: string) => void
}

/** The rows that one call lists for the chosen class, and the tabs that choose another. */
export function useClassRows<Path extends ClassPath>(
  path: Path,
  { followsProgress, namesClass, onFail }: Options = {},
) {
  const ofClass = (): Record<string, string> => ({
    classifyId: (namesClass && classes.cExam.value.tclassId) || '',
  })
  const answer = useAnswer(path, () => ofClass() as Steered<Path>, onFail)
  const { state, load } = answer
  const rows = computed(() => (answer.data.value ?? []) as RowOf<Path>[])

  const classes = useTclass({ loadData: () => void load() })

  if (followsProgress) onReturn(load)

  return { rows, extra: answer.extra, state, load, clear: answer.clear, classes }
}
