import * as composite from './composite'
import * as english from './english'

/** The parts of the joint entrance exam. Learners score them after sitting it; no question bank lists them. */
export const jointPapers = [...Object.values(composite), ...Object.values(english)]
