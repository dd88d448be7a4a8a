import type { OlderPaperType } from './calls'

/** How the older answering page shows a question; its query calls this `mode`. */
export const EXAM = 1
export const EXERCISE = 2
export const ANALYSIS = 3
export type Mode = typeof EXAM | typeof EXERCISE | typeof ANALYSIS

type Type = OlderPaperType | '' | undefined

/** These are known by their knowledge point, where a paper is known by its attempt. */
export const isSectionType = (type: Type) => type === 'Section' || type === 'HighlyExam'

/** Papers that have a page of their own, where they are started or bought. */
export const soldTypes: OlderPaperType[] = ['AfterClassPractice', 'ZhenTi', 'Analog', 'MustScore', 'YaTi']
