import type { EstimateChart } from './calls'

/** The services send 0, also as text, until there is enough to tell. */
export const scoreOf = (estimate: EstimateChart | null) => Number(estimate?.lastScore) || 0

export const tipsOf = (estimate: EstimateChart | null) => estimate?.tips || '现在每一秒的努力，都在为未来铺路'
