/*
 * Answers which tutoring agreements the learner has yet to sign, as id and name, dropping those
 * with a signedAt.
 */
import { api } from '@/config/api'
import { handlers } from '../protocol/answers'
import { tutoringAgreements } from '../world/tutoring'

export default handlers({
  [api.NewUser.UNSIGNED_AGREE_LIST]: ({ world, me }) =>
    tutoringAgreements(world, me)
      .filter(({ signedAt }) => !signedAt)
      .map(({ id, name }) => ({ id, name })),
})
