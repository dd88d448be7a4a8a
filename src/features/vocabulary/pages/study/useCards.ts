import { computed, ref } from 'vue'
import { keptDraft, useDraft } from '@/core/storage/useDraft'
import type { MarkedWord, StudyWord, WordMark } from '../../calls'

const idsOf = (words: StudyWord[]) => words.map(({ wordId }) => wordId).join()

/**
 * The cards of one visit: each once in their order and then, in a group, those that aren't known until they are. Their
 * marks wait on the phone until the visit is over, so a restart of the app goes on with them.
 */
export function useCards() {
  const words = ref<MarkedWord[]>([])
  const position = ref(0)
  const current = computed(() => words.value[position.value])
  const isReadLast = ref(false)
  const draft = useDraft({ words, position, isReadLast })

  function deal(delivered: StudyWord[], visit: string) {
    const subject = `words:${visit}`
    const dealt = delivered.map((word) => ({ ...word, wordState: word.wordState ?? '', unknowNum: 0 }))
    const blank = { words: dealt, position: 0, isReadLast: false }
    const from = idsOf(dealt)
    const kept = keptDraft(subject, { ...blank, from })
    draft.open(subject, blank, from)
    if (kept && kept.from !== from) takeOver(kept.words)
    // Collecting isn't part of the visit: the word may have been removed since.
    for (const word of words.value) word.collection = dealt.find(({ wordId }) => wordId === word.wordId)!.collection
  }

  /** The next morning brings other words, too. Those that were marked the evening before needn't be marked again. */
  function takeOver(earlier: MarkedWord[]) {
    const isSame = (one: StudyWord) => (other: StudyWord) =>
      one.wordId === other.wordId && one.wordType === other.wordType
    const marked = earlier.filter((word) => word.wordState && words.value.some(isSame(word)))
    words.value = [...marked, ...words.value.filter((word) => !marked.some(isSame(word)))]
    position.value = Math.max(0, Math.min(marked.length, words.value.length - 1))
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
    isReadLast.value ||= position.value === words.value.length - 1
    if (!isReadLast.value) position.value++
    return !isReadLast.value
  }

  /** False when every word is marked. */
  function bringBack() {
    const other = words.value.findIndex(({ wordState }, index) => !wordState && index !== position.value)
    if (other >= 0) position.value = other
    return !current.value!.wordState
  }

  const count = (wanted: WordMark) => words.value.filter(({ wordState }) => wordState === wanted).length

  return { words, position, current, deal, settle: draft.settle, mark, miss, turn, bringBack, count }
}

export type Cards = ReturnType<typeof useCards>
