import { computed, ref, watch, type Ref } from 'vue'
import type { CountedPoint } from '@/features/practice/olderCalls'
import { countIn } from './useKeptPoints'

const ALL = '全部'

/** Which chapters of the error book to practise, and how many of their questions. */
export function useCustomPractice(chapters: Readonly<Ref<CountedPoint[]>>) {
  const scope = ref<'all' | 'chosen'>('all')
  const chosenIds = ref<number[]>([])
  const wanted = ref('')
  watch(chapters, () => (chosenIds.value = []))
  watch(scope, () => (wanted.value = ''))

  const inScope = computed(() =>
    chapters.value.filter(({ id }) => scope.value === 'all' || chosenIds.value.includes(id)),
  )
  const total = computed(() => countIn(inScope.value))
  const options = computed(() => [...[5, 10, 20, 50, 100].filter((count) => total.value > count).map(String), ALL])

  /** A count that the chapters no longer fill stands for all of them. */
  const selected = computed({
    get: () => (options.value.includes(wanted.value) ? wanted.value : wanted.value ? ALL : options.value[0]!),
    set: (option) => (wanted.value = option),
  })
  const num = computed(() => (selected.value === ALL ? total.value : Number(selected.value)))

  return { scope, chosenIds, inScope, total, options, selected, num }
}
