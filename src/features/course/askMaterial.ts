import { api } from '@/config/api'
import { layer } from '@/core/messages/layer'
import { markPage } from '@/core/navigation/markPage'
import type { Id } from '@/core/requests/calls'
import { request } from '@/core/requests/request'

/** Where a material lies; null for who has gone elsewhere meanwhile. The learner is told why there is none. */
export async function askMaterial(id: Id, subjectPath: string) {
  const isStillHere = markPage()
  const { resultCode, resultMsg, model } = await request.post(api.NewUser.MATERIAL_DET, { id, subjectPath })
  if (!isStillHere()) return null
  if (resultCode !== 'SUCCESS') layer.info(resultMsg)
  else if (!model?.content) layer.info('暂无资料地址')
  return resultCode === 'SUCCESS' && model?.content ? model : null
}
