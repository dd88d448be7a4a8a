/*
 * Derives an anonymous id from the device's own: deviceId 42 gives a42.
 */
import { api } from '@/config/api'
import { openHandlers } from '../answers'

export default openHandlers({
  [api.Comm.SET_ANONYMOUS_USER]: ({ params }) => ({ data: `a${params.deviceId}` }),
})
