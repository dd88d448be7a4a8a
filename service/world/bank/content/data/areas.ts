import governance from './governance'
import integration from './integration'
import modelling from './modelling'
import quality from './quality'
import security from './security'

/** What the exams on data governance ask, by knowledge point. */
export const data = [governance, quality, modelling, security, integration]
