import { computed, ref } from 'vue'
import type { MarkedWord, StudyWord, WordMark } from '../../calls'

/** The cards of one visit: each once in their order and then, in a group, those that aren't known until they are. */
export function useCards() {
  const words = ref<MarkedWord[]>([])
  const position = ref(0)
  const current = computed(() => words.value[position.value])
  let isReadLast = false

  function deal(delivered: StudyWord[]) {
    words.value = delivered.map((word) => ({ ...word, wordState: word.wordState ?? '', unknowNum: 0 }))
  }

  function mark(wordState: WordMark) {
    current.value!.wordState = wordState
  }

  function miss() {
    mark('')
    current.value!.unknowNum++
  }

  /** False at the end of the first pass. */
  function turn() {
    isReadLast ||= position.value === words.value.length - 1
    if (!isReadLast) position.value++
    return !isReadLast
  }

  /** False when every word is marked. */
  function bringBack() {
    const other = words.value.findIndex(({ wordState }, index) => !wordState && index !== position.value)
    if (other >= 0) position.value = other
    return !current.value!.wordState
  }

  const count = (wanted: WordMark) => words.value.filter(({ wordState }) => wordState === wanted).length

  return { words, position, current, deal, mark, miss, turn, bringBack, count }
}

export type Cards = ReturnType<typeof useCards>
