import framework from './framework'
import metrics from './metrics'
import mindset from './mindset'
import people from './people'
import value from './value'

/** What agile delivery asks, by knowledge point. */
export const agile = [mindset, framework, value, metrics, people]
