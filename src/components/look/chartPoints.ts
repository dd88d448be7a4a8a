export interface ChartPoint {
  label: string
  value: number
}

/** A chart in words, for those who don't see it. */
export const chartText = (name: string, points: ChartPoint[]) =>
  [name, ...points.map(({ label, value }) => `${label}：${value}`)].join('，')
