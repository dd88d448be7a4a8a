/** In percent; empty while nobody has judged any of the answers. */
export type Rate = number | ''

export const rateText = (rate?: Rate, unknown = '--') => (rate === '' ? unknown : `${rate || 0}%`)

/** The same for a row of figures, where the sign is smaller. */
export const rateFigure = (rate?: Rate) => (rate === '' ? { value: '--' } : { value: rate, unit: '%' })
