import controls from './controls'
import direction from './direction'
import principles from './principles'
import processes from './processes'
import products from './products'

/** What the two exams on controlled projects ask, by knowledge point. */
export const controlled = [principles, direction, products, controls, processes]
