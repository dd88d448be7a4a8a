import { api } from '@/config/api'
import { layer } from '@/core/messages/layer'
import { request } from '@/core/requests/request'

/**
 * Only a mini program gets a code without troubling the learner; an app would have to open WeChat for every call. So
 * the code is empty here, and the services know the learner by the login.
 */
export const getWxCode = async () => ''

/** Whether the account is bound to WeChat. Null when the service couldn't say, which the learner is told. */
export async function getHasBind(): Promise<boolean | null> {
  const { resultCode, resultMsg, model } = await request.post(api.Login.USER_HAS_BIND, {})
  if (resultCode === 'SUCCESS') return model === 'Y'
  layer.info(resultMsg)
  return null
}
