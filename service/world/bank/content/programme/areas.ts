import benefits from './benefits'
import delivery from './delivery'
import portfolio from './portfolio'
import strategy from './strategy'

/** What the exams on programmes and portfolios ask, by knowledge point. */
export const programme = [strategy, benefits, delivery, portfolio]
