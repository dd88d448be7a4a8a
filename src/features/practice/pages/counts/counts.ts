/** Choices are told by their position, counted from 1. */
export const standingChoices = ['5', '10', '15', '20', '25', '全部']
export const runChoices = [...standingChoices, '自定义']

export const DEFAULT = 2
export const ALL = 6
export const CUSTOM = 7

/** Stands for "all" where nobody knows how many questions there are. */
export const MOST = 1000

export const countAt = (position: number, allNumber = MOST) => (position === ALL ? allNumber : 5 * position)

/** How many questions a run takes, or why it can't begin. */
export function runCount(position: number, typed: string, allNumber: number): { num: number } | { refusal: string } {
  if (position !== CUSTOM) return { num: countAt(position, allNumber) }
  const num = Number.parseInt(typed, 10) || 0
  if (num <= 0) return { refusal: '请输入有效的做题数量' }
  return num > allNumber ? { refusal: `最多可做${allNumber}道题` } : { num }
}
