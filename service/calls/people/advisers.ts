import { api } from '@/config/api'
import { drawQr, qrCode } from '../../pictures/pictures'
import { openHandlers } from '../../protocol/answers'
import { adviserCard } from '../../world/people/gifts'

export default openHandlers({
  /** As a picture to scan. */
  [api.User.LIVE_CODE_IMGE]: () => drawQr(adviserCard),
  /** As the address of that picture. */
  [api.NewCourse.LINK_ME]: () => ({ data: qrCode(adviserCard) }),
})
