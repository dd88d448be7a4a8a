import { requestSubscribeMessage } from '@/kit/phone/subscription'
import { config } from '@/config'
import { link } from '@/config/link'
import { route } from '@/core/navigation/route'
import type { Id } from '@/core/requests/calls'
import type { ActConfDetail, MaterialAct } from '../../calls'

/** A group, or an activity that has none yet. */
type Group = { id: Id } | { actConfId: Id }

export const openGroupPage = (group: Group) => route.openAuto(link('/subView/doc/main/group/group', group))

/** Whatever the learner answers, the step goes on. */
export const askToSubscribe = () => requestSubscribeMessage(config.appInfo.groupTmplIds)

/** A code's scene holds the group before a comma, or behind an equals sign. */
export function groupIdOf({ scene, id }: Record<string, string | undefined>) {
  if (!scene) return id || '0'
  if (scene.includes(',')) return scene.slice(0, scene.indexOf(','))
  return scene.includes('=') ? scene.slice(scene.indexOf('=') + 1) : '0'
}

/** What friends see of a group, or of an activity that has none yet. */
export function shareContentOf(conf: ActConfDetail, group?: MaterialAct) {
  const { classifyName, needNum, actConfId, actSmalImg, actTitle } = conf
  const title = group
    ? `好友送礼，${classifyName}精选备考资料。当前成员${group.actJoinDTOList.length}/${needNum}`
    : `【${classifyName}】高分冲刺秘籍免费领取`
  const path = link('/sub/doc/main/group/group', group ? { id: group.actId } : { actConfId })
  return { title, path, imageUrl: actSmalImg, summary: actTitle }
}
