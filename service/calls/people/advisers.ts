import { api } from '@/config/api'
import { config } from '@/config'
import { openHandlers } from '../../protocol/answers'
import { drawQr, qrCode } from '../../pictures/pictures'

/** The adviser's WeChat card. */
const card = `${config.hosts.wxH5Url}/adviser`

export default openHandlers({
  /** As a picture to scan. */
  [api.User.LIVE_CODE_IMGE]: () => drawQr(card),
  /** As the address of that picture. */
  [api.NewCourse.LINK_ME]: () => ({ data: qrCode(card) }),
})
