import { random } from '../../random'
import { section, single, type Shiti } from '../attempts/shiti'

const { int, pick } = random('calculations')

/** What a usual slip comes to, and how the solution names it. Without a name it's a figure that could well be right. */
type Slip = [figure: number, reason?: string]

interface Drill {
  stem: string
  right: number
  /** How to reckon, up to the result. */
  way: string
  unit?: string
  rule: string
  slips: Slip[]
  digits?: number
}

/**
 * Wrong figures with the slips behind them, so many below the right one and the rest above. Where slips are too few or
 * come to the same, figures of the same size stand in for them.
 */
function wrongFigures({ right, slips, digits = 0 }: Drill, below: number) {
  const step = digits ? 8 / 10 ** digits : Math.max(1, Math.round(right * 0.12))
  const beside = [1, 2, 3].flatMap((steps): Slip[] => [[right - steps * step], [right + steps * step]])
  const places = { below, above: 3 - below }
  const wrong = new Map([[right.toFixed(digits), '']])
  for (const [figure, reason = ''] of [...slips, ...beside]) {
    const text = figure.toFixed(digits)
    const side = figure < right ? 'below' : 'above'
    if (figure <= 0 || wrong.has(text) || !places[side]) continue
    wrong.set(text, reason)
    places[side]--
  }
  return [...wrong].slice(1)
}

/** A question about a figure. */
function figure(drill: Drill): Shiti {
  const { stem, right, way, unit = '', rule, digits = 0 } = drill
  const place = int(0, 3)
  const shown = right.toFixed(digits)
  const wrong = wrongFigures(drill, place)
  const named = wrong.filter(([, reason]) => reason).map((slip) => slip.join(' '))
  const sign = Math.abs(Number(shown) - right) < 1e-9 ? '=' : '≈'
  return single(
    stem,
    wrong.map(([text]) => text).toSpliced(place, 0, `*${shown}`),
    `${way} ${sign} ${shown}${unit}。${rule}${named.length ? `${named.join('；')}。` : ''}`,
  )
}

const makers = [
  () => {
    const [ev, ac] = [int(40, 90), int(40, 90)]
    return figure({
      stem: `某项目截至本月末的挣值为 ${ev} 万元，实际成本为 ${ac} 万元。成本绩效指数（CPI）是多少？`,
      right: ev / ac,
      way: `CPI = EV ÷ AC = ${ev} ÷ ${ac}`,
      rule: '小于 1 表示超支，大于 1 表示节约。',
      slips: [
        [ac / ev, '是把 EV 和 AC 颠倒了'],
        [2 - ac / ev, '是用 EV 而不是 AC 去除成本偏差'],
        [2 - ev / ac, '是弄反了成本偏差的正负'],
        [(1 + ev / ac) / 2],
      ],
      digits: 2,
    })
  },
  () => {
    const [low, likely, high] = [int(2, 8), int(9, 16), int(17, 34)]
    return figure({
      stem: `某活动最乐观需要 ${low} 天，最可能 ${likely} 天，最悲观 ${high} 天。按贝塔分布估算，期望工期是多少天？`,
      right: (low + 4 * likely + high) / 6,
      way: `（${low} + 4 × ${likely} + ${high}）÷ 6`,
      unit: ' 天',
      rule: '最可能时间的权重是 4。',
      slips: [
        [(low + likely + high) / 3, '是三者的简单平均，对应三角分布'],
        [(low + high) / 2, '只平均了两端'],
        [likely, '只取了最可能的时间'],
      ],
      digits: 1,
    })
  },
  () => {
    const [bac, cpi] = [int(10, 60) * 10, pick([0.7, 0.8, 0.9, 1.1, 1.2])]
    return figure({
      stem: `某项目完工预算为 ${bac} 万元，当前 CPI 为 ${cpi}，预计以后保持这一绩效。完工估算（EAC）约为多少万元？`,
      right: bac / cpi,
      way: `典型偏差下，EAC = BAC ÷ CPI = ${bac} ÷ ${cpi}`,
      unit: ' 万元',
      rule: 'CPI 小于 1 时，完工估算高于预算，大于 1 时则低于预算。',
      slips: [
        [bac * cpi, '误用了乘法'],
        [bac * (2 - cpi), '是把 CPI 与 1 的差额当成了预算的增减'],
        [(bac + bac / cpi) / 2],
        [bac, '没有考虑目前的绩效'],
      ],
    })
  },
  () => {
    const people = int(5, 30)
    const added = int(2, 9)
    const lines = (count: number) => (count * (count - 1)) / 2
    const more = lines(people + added) - lines(people)
    return figure({
      stem: `团队（含项目经理）原有 ${people} 人，新增 ${added} 人后，沟通渠道增加了多少条？`,
      right: more,
      way: `n 个人之间有 n(n−1)÷2 条渠道：${lines(people + added)} − ${lines(people)}`,
      unit: ' 条',
      rule: '',
      slips: [
        [lines(people + added), '是增加之后的总数'],
        [people * added, '漏了新成员彼此之间的渠道'],
        [2 * more, '忘了除以 2'],
        [lines(added), '只算了新成员彼此之间的渠道'],
        [added * (people + added - 1), '把新成员彼此之间的渠道算了两遍'],
      ],
    })
  },
]

const made = new Map<number, Shiti>()
for (let at = 0; made.size < 200; at++) {
  const shiti = makers[at % makers.length]!()
  made.set(shiti.id, shiti)
}

/** Two hundred questions to reckon with, for a paper as long as papers get. They stand outside the knowledge tree. */
export const calculations = [...made.values()]

export const calculating = section('计算训练', calculations)
