import { api } from '@/config/api'
import { handlers } from '../answers'
import { tutoringAgreements } from '../world/tutoring'

export default handlers({
  [api.NewUser.UNSIGNED_AGREE_LIST]: ({ world, me }) =>
    tutoringAgreements(world)
      .filter(({ learnerId, signedAt }) => learnerId === me.id && !signedAt)
      .map(({ id, name }) => ({ id, name })),
})
