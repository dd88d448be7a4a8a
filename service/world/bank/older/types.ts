import type { OlderPaperType } from '@/features/answering/older/calls'
import type { World } from '../../world'
import { CONTEST, paperOf } from '../papers/papers'

const codes: Record<OlderPaperType, number> = {
  ZhenTi: 60,
  AfterClassPractice: 62,
  InClassPractice: 205590,
  Analog: 63,
  DailyPractice: 64,
  HighlyExam: 122,
  ErrBook: 123,
  HighlyError: 124,
  Section: 125,
  ShitiCollection: 500,
  MustScore: 504,
  YaTi: 508,
  MockExam: CONTEST,
}

export const codeOf = (word: string) => codes[word as OlderPaperType] ?? 0

/** What the older service has no word for, it counts among the mock papers. */
export const wordOf = (code: number) =>
  (Object.keys(codes) as OlderPaperType[]).find((word) => codes[word] === code) ?? 'Analog'

/** The item that an older call names. But at a contest, a paper keeps its own type, whichever list it was found in. */
export const itemOf = (world: World, word: string, id: unknown) => ({
  paperType: word === 'MockExam' ? CONTEST : (paperOf(world, id)?.paperType ?? codeOf(word)),
  dataId: Number(id) || 0,
})
