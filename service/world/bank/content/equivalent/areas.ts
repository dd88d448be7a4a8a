import business from './business'
import management from './management'
import passages from './passages'
import speaking from './speaking'
import writing from './writing'

/** The two papers of the school exam for a degree at the level of full-time graduates. */
export const degreeEnglish = [speaking, passages, writing]

export const degreeBusiness = [management, business]
