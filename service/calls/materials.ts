/*
 * Runs the activities that give away study material, and the material sold for gold. An activity
 * is started as a participation, whose id the later calls send as actId to see its state, share it
 * and receive the files. DIRECTLYRECEIVE does the start and the receiving in one call. Addresses
 * of handouts are given out only for material the learner owns or has received.
 */
import { api } from '@/config/api'
import { config } from '@/config'
import type { MaterialActivity } from '@/features/home/calls'
import { answer, handlers } from '../protocol/answers'
import { num, paged } from '../protocol/params'
import { isProjectManagement } from '../world/exams'
import { handoutAddress } from '../world/handouts'
import {
  activities,
  activityOf,
  exchange,
  goldMaterials,
  hasReceived,
  isFinished,
  ownParticipation,
  ownsMaterial,
  participations,
  receive,
  receivedTitles,
  startActivity,
} from '../world/materials'

export default handlers({
  // Activities are kept by path, and each path that begins the asked classifyId adds its list. The
  // filter comes last because it needs hasReceive: an activity no longer online stays for those
  // who received from it.
  [api.NewHome.ACT_RECOMM]: ({ world, learner, params: { classifyId } }) =>
    Object.entries(activities(world))
      .filter(([path]) => classifyId.startsWith(path))
      .flatMap(([, list]) => list)
      .map((each): MaterialActivity => ({
        ...each,
        hasReceive: hasReceived(world, learner, each.actConfId) ? 'Y' : 'N',
      }))
      .filter(({ dataState, hasReceive }) => dataState === 'Online' || hasReceive === 'Y'),

  [api.NewDoc.CONFDETAIL]: ({ world, learner, params: { actConfId } }) => {
    // The latest participation counts if there are several; without one the id is an empty string.
    const last = participations(world, learner).findLast((each) => each.actConfId === num(actConfId))
    return { lastJoinActId: last?.id ?? '' }
  },

  [api.NewDoc.DETAIL]: ({ world, me, params }) => {
    const participation = ownParticipation(world, me, params.actId)
    return { actId: participation.id, actState: isFinished(world, participation) ? 'Finished' : 'Running' }
  },

  [api.NewDoc.STARTACT]: ({ world, me, params }) => ({ actId: startActivity(world, me, params.actConfId).id }),

  [api.NewDoc.ZLXZ_SHARELINK]: ({ params: { classifyId } }) => ({
    data: `${config.hosts.wxH5Url}/zlxz/index.html?classifyId=${classifyId}`,
  }),

  [api.NewDoc.JOINSHARE]: ({ world, me, params }) => {
    const participation = ownParticipation(world, me, params.actId)
    const { actType, needNum } = activityOf(world, participation.actConfId)!
    // One call fills the whole number: with a needNum of 3, friends becomes 3 at once. Other types
    // of activity are left as they are.
    if (actType === 'Share') participation.friends = needNum
  },

  [api.NewDoc.RESRECEIVE]: ({ world, me, params }) => receive(world, ownParticipation(world, me, params.actId)),

  [api.NewDoc.DIRECTLYRECEIVE]: ({ world, me, params }) => receive(world, startActivity(world, me, params.actConfId)),

  [api.NewHome.MATERIAL_LIST]: ({ world, params }) =>
    paged(isProjectManagement(params.classifyId) ? goldMaterials(world) : [], params),

  [api.NewDoc.VERIFY_ACT_DOC]: ({ world, me, params }) => {
    const material = goldMaterials(world).find(({ id }) => id === num(params.id))
    // Unknown material and material not owned get the same 'N', without an address.
    if (!material || !ownsMaterial(world, me, material.id)) return 'N'
    return answer({ model: 'Y', extraDataMap: { url: handoutAddress(material.name, 'pdf') } })
  },

  [api.NewDoc.ACTDOC_LIST]: ({ world, learner, params }) => {
    // Checked first because receivedTitles needs a learner; the type of the calls lets it be
    // missing.
    if (!learner || !isProjectManagement(params.classifyId)) return []
    return receivedTitles(world, learner).map((name) => ({ name, url: handoutAddress(name, 'pdf') }))
  },

  [api.NewDoc.GOLD_EXCHANGE]: ({ world, me, params }) => exchange(world, me, params.id),
})
