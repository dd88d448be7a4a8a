import { random } from '../../random'
import { section, single, type Shiti } from '../attempts/shiti'

const { int, pick } = random('calculations')

/** A question about a figure, with wrong figures of the same size beside it. */
function figure(stem: string, right: number, analysis: string, digits = 0): Shiti {
  const step = digits ? 8 / 10 ** digits : Math.max(1, Math.round(right * 0.12))
  const below = int(0, 3)
  const figures = [0, 1, 2, 3].map((at) => right + (at - below) * step)
  return single(
    stem,
    figures.map((each) => `${each === right ? '*' : ''}${each.toFixed(digits)}`),
    analysis,
  )
}

const makers = [
  () => {
    const [ev, ac] = [int(40, 90), int(40, 90)]
    return figure(
      `某项目截至本月末的挣值为 ${ev} 万元，实际成本为 ${ac} 万元。成本绩效指数（CPI）是多少？`,
      ev / ac,
      `CPI = EV ÷ AC = ${ev} ÷ ${ac} ≈ ${(ev / ac).toFixed(2)}。小于 1 表示超支，大于 1 表示节约。`,
      2,
    )
  },
  () => {
    const [low, likely, high] = [int(2, 8), int(9, 16), int(17, 34)]
    const mean = (low + 4 * likely + high) / 6
    return figure(
      `某活动最乐观需要 ${low} 天，最可能 ${likely} 天，最悲观 ${high} 天。按贝塔分布估算，期望工期是多少天？`,
      mean,
      `（${low} + 4 × ${likely} + ${high}）÷ 6 ≈ ${mean.toFixed(1)} 天。最可能时间的权重是 4。`,
      1,
    )
  },
  () => {
    const [bac, cpi] = [int(10, 60) * 10, pick([0.7, 0.8, 0.9, 1.1, 1.2])]
    return figure(
      `某项目完工预算为 ${bac} 万元，当前 CPI 为 ${cpi}，预计以后保持这一绩效。完工估算（EAC）约为多少万元？`,
      Math.round(bac / cpi),
      `典型偏差下，EAC = BAC ÷ CPI = ${bac} ÷ ${cpi} ≈ ${Math.round(bac / cpi)} 万元。`,
    )
  },
  () => {
    const people = int(5, 30)
    const added = int(2, 9)
    const lines = (count: number) => (count * (count - 1)) / 2
    const more = lines(people + added) - lines(people)
    return figure(
      `团队原有 ${people} 人，新增 ${added} 人后，沟通渠道增加了多少条？`,
      more,
      `n 个人之间有 n(n−1)÷2 条渠道：${lines(people + added)} − ${lines(people)} = ${more} 条。`,
    )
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
