import { api } from '@/config/api'
import { config } from '@/config'
import { openHandlers } from '../answers'
import { drawQr } from '../pictures/pictures'

export default openHandlers({
  /** The adviser's WeChat card, as a picture to scan. */
  [api.User.LIVE_CODE_IMGE]: () => drawQr(`${config.hosts.wxH5Url}/adviser`),
})
