/*
 * Answers the calls about a learner's gold: the account, the daily sign-in with its calendar, and
 * the statement of gains and expenses, leaving the bookkeeping to the gold module and shaping its
 * results for the client.
 */
import { api } from '@/config/api'
import { handlers } from '../../protocol/answers'
import { paged } from '../../protocol/params'
import { gold, goldAccount, hasSignedIn, signedDays, signIn } from '../../world/shop/gold'
import { within } from '../../world/time'

export default handlers({
  [api.NewUser.MYACCOUNT]: ({ world, me }) => goldAccount(world, me),
  [api.NewUser.CHECKSIGNIN]: ({ world, me }) => (hasSignedIn(world, me) ? 'Y' : 'N'),
  [api.NewUser.SIGNIN]: ({ world, me }) => signIn(world, me),

  [api.NewUser.SIGNINCALENDER]: ({ world, learner, params }) =>
    signedDays(world, learner)
      .filter(within(params))
      .map((date) => ({ date, sign: 'Y' as const })),

  [api.NewUser.DETAILACCOUNT]: ({ world, me, params }) => {
    // Every type other than EXPENSE lists the gains, and a row of amount 0 shows up in neither
    // list. A gain of 5 becomes the text "+5", while an expense stays the number -5.
    const rows = gold
      .statementOf(world, me)
      .filter(({ amount }) => (params.type === 'EXPENSE' ? amount < 0 : amount > 0))
      .map(({ id, summary, time, amount }) => ({
        id,
        summary,
        createTime: time,
        amount: amount > 0 ? `+${amount}` : amount,
      }))
    return paged(rows, params)
  },
})
