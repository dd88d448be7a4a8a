import { refuse } from '../../protocol/answers'
import { cast } from '../people/people'
import { hasCome } from '../staff'
import { newestFirst } from '../time'
import { records, type World } from '../world'

interface Entry {
  id: number
  learnerId: number
  /** Negative for what was spent. */
  amount: number
  summary: string
  time: string
  /** Names what an earning is for. */
  about?: string
}

/** What something that a learner has done is worth. It is granted once, by its `about`. */
export type Earning = Required<Omit<Entry, 'id' | 'learnerId'>>

type Holder = { id: number }

/** The accounts of one currency. A balance is never stored: it is the sum of its entries. */
export function ledger(
  name: string,
  shortfall: string,
  seed?: (world: World) => Entry[],
  earningsOf: (world: World, holder: Holder) => Earning[] = () => [],
) {
  const entries = records<Entry>(name, seed)

  /** Nothing runs on a timer: what was earned gets its entry when the account is next used. */
  function collect(world: World, holder: Holder) {
    const granted = new Set(entries(world, holder).map(({ about }) => about))
    for (const earning of earningsOf(world, holder)) {
      if (!granted.has(earning.about)) entries(world).add({ learnerId: holder.id, ...earning })
    }
  }

  /** Newest first. A reward that staff will grant waits for its time. */
  function statementOf(world: World, holder: Holder) {
    collect(world, holder)
    return newestFirst(entries(world, holder)).filter(({ amount, time }) => amount < 0 || hasCome(world, time))
  }

  const balanceOf = (world: World, holder: Holder) =>
    statementOf(world, holder).reduce((sum, { amount }) => sum + amount, 0)

  function credit(world: World, { id: learnerId }: Holder, amount: number, summary: string, time = world.now) {
    entries(world).add({ learnerId, amount, summary, time })
  }

  /** Refuses what the balance doesn't cover. */
  function spend(world: World, holder: Holder, amount: number, summary: string) {
    if (balanceOf(world, holder) < amount) throw refuse('Insufficient_Balance', shortfall)
    credit(world, holder, -amount, summary)
  }

  return { entries, statementOf, balanceOf, credit, spend }
}

/** The maker's coins, in hundredths. One is worth a yuan. */
export const coins = ledger('coinEntries', '澜岳币余额不足', (world) => [
  { id: 1, learnerId: cast.enrolled.id, amount: 51_800, summary: '充值', time: world.day(-31, '20:41') },
  {
    id: 2,
    learnerId: cast.enrolled.id,
    amount: -39_900,
    summary: '敏捷管理认证 入门学习包',
    time: world.day(-30, '21:08'),
  },
])

/** The balance as the learner's record carries it. */
export function coinFields(world: World, holder: Holder) {
  const lanYueBi = coins.balanceOf(world, holder)
  return { lanYueBi, lanYueBiYuanStr: String(lanYueBi / 100) }
}
