/*
 * Serves the activities that give away material, the groups formed for them and the material for
 * gold. Lists go through rowsOf, which picks activities of a path and describes them for the
 * learner. Taking part means a round: startRound opens one, its id comes back as actId, askedRound
 * finds it again, and share, joinGroup and receive work on it. Handlers that only show something
 * take learner, those that change something take me.
 */
import { config } from '@/config'
import { api } from '@/config/api'
import { qrCode, sheet } from '../../pictures/pictures'
import { answer, handlers, refuse, type Context } from '../../protocol/answers'
import { num, paged } from '../../protocol/params'
import { estimateActivity } from '../../world/assessment/estimates'
import { adviser } from '../../world/home/campaigns'
import { hasAddedTeacher } from '../../world/learning/helpGroups'
import { activitiesOf, askedActivity, type Activity, type Resource } from '../../world/materials/activities'
import { activityDetail, activityRow } from '../../world/materials/descriptions'
import { exchange, goldMaterialsOf, readableMaterial } from '../../world/materials/goldMaterials'
import { hasReceived } from '../../world/materials/receipts'
import { askedRound, joinGroup, lastRound, receive, roundView, share, startRound } from '../../world/materials/rounds'
import { handoutAddress } from '../../world/reading/handouts'

/**
 * The filter runs on the activity itself, before activityRow, so fits can ask for fields the row
 * may not have. Any truthy result of fits keeps it.
 */
const rowsOf = (
  { world, learner }: Pick<Context, 'world' | 'learner'>,
  path: string,
  fits: (each: Activity) => unknown,
) =>
  activitiesOf(world, path)
    .filter(fits)
    .map((activity) => activityRow(world, learner, activity))

/**
 * The first resource alone decides the kind: a document followed by a paper is listed under
 * documents. Each activity needs at least one resource, or reading its kind throws.
 */
const begins = (kind: Resource['kind']) => (activity: Activity) => activity.resources[0]!.kind === kind
const isRecommended = (activity: Activity) => activity.isRecommended

export default handlers({
  // Filtered once more on the finished rows, because whether the learner has received is known
  // only there. An activity that went offline stays for those who have.
  [api.NewHome.ACT_RECOMM]: (call) =>
    rowsOf(call, call.params.classifyId, isRecommended).filter(
      ({ dataState, hasReceive }) => dataState === 'Online' || hasReceive === 'Y',
    ),

  // No state is filtered out here. An activity that is recommended stands in recomm and again in
  // the list of its kind.
  [api.NewDoc.CONFLIST]: (call) => ({
    recomm: rowsOf(call, call.params.classifyId, isRecommended),
    doc: rowsOf(call, call.params.classifyId, begins('document')),
    tiku: rowsOf(call, call.params.classifyId, begins('paper')),
    videoCourse: rowsOf(call, call.params.classifyId, begins('course')),
  }),

  /** The group page can lead on to a group, or to an activity's own page. */
  [api.NewDoc.CONF_LIST_RECOMM]: (call) =>
    rowsOf(call, call.params.classifyId, ({ actType, actDef }) => actType === 'Group' || actDef !== 'General').slice(
      0,
      num(call.params.size, 4),
    ),

  // Estimates come first, as they have activities of their own; any other id is looked up among
  // the ordinary ones.
  [api.NewDoc.CONFDETAIL]: ({ world, learner, params: { actConfId } }) =>
    activityDetail(world, learner, estimateActivity(actConfId) ?? askedActivity(world, actConfId)),

  [api.Other.TMPL_CIRCULAR]: ({ params }) =>
    params.seatId === '427'
      ? [{ contentText: '集赞遇到困难？_添加助教老师，帮你一起领', qrCode: qrCode(adviser) }]
      : [],

  [api.NewDoc.DETAIL]: ({ world, learner, params }) =>
    roundView(world, learner, askedRound(world, learner, params.actId)),

  [api.NewDoc.STARTACT]: ({ world, me, params }) => ({
    actId: startRound(world, me, askedActivity(world, params.actConfId)).id,
  }),

  [api.NewDoc.ZLXZ_SHARELINK]: ({ params: { classifyId } }) => ({
    data: `${config.hosts.wxH5Url}/zlxz/index.html?classifyId=${classifyId}`,
  }),

  [api.NewDoc.JOINSHARE]: ({ world, me, params }) => share(world, askedRound(world, me, params.actId)),

  [api.NewDoc.RESRECEIVE]: ({ world, me, params }) => receive(world, me, askedRound(world, me, params.actId)),

  // Opens a round and receives from it at once, so the caller needs no actId.
  [api.NewDoc.DIRECTLYRECEIVE]: ({ world, me, params }) =>
    receive(world, me, startRound(world, me, askedActivity(world, params.actConfId))),

  // Groups
  [api.NewDoc.LAST_JOIN_ACT_ID]: ({ world, learner, params }) => {
    const { actConfId, actType } = askedActivity(world, params.actConfId)
    // An activity that isn't for groups, or a group never joined, ends as an empty string: false
    // or undefined falls through to ''.
    return { data: (actType === 'Group' && lastRound(world, learner, actConfId)?.id) || '' }
  },

  [api.NewDoc.START]: ({ world, me, params }) => ({
    actId: startRound(world, me, askedActivity(world, params.actConfId)).id,
  }),

  [api.NewDoc.JOIN_GROUP]: ({ world, me, params }) => joinGroup(world, me, askedRound(world, me, params.actId)),

  [api.NewDoc.RES_RECIVE]: ({ world, me, params }) => {
    const round = askedRound(world, me, params.actId)
    // Has to come before receive: afterwards the first receiving would itself look like a repeated
    // one. It goes by the activity, so a new round of the same one is refused too.
    if (hasReceived(world, me, round.actConfId)) return refuse('ACT_RECEIVED', '您已领取过这份资料')
    receive(world, me, round)
    // The files are already received at this point; without an adviser to invite to, there is
    // nothing more to answer.
    if (!askedActivity(world, round.actConfId).invitesToAdviser) return
    // POP_QW is 'Y' only while the learner hasn't added the teacher.
    return answer({ model: null, extraDataMap: { IS_QW: 'Y', POP_QW: hasAddedTeacher(world, me) ? 'N' : 'Y' } })
  },

  [api.NewDoc.GEN_QR_IMG]: ({ world, learner, params }) => {
    const { id, actConfId } = askedRound(world, learner, params.actId)
    const { actTitle, needNum } = askedActivity(world, actConfId)
    // The page address carries the id of the round, not of the activity, so whoever scans it
    // reaches this very group.
    const code = `${config.hosts.wxH5Url}/zlxz/detail${id}.html`
    return { data: sheet('invitation', { title: actTitle, note: `${needNum} 人成团，免费领取`, code }) }
  },

  // For gold
  [api.NewHome.MATERIAL_LIST]: ({ world, params }) => paged(goldMaterialsOf(world, params.classifyId), params),

  [api.NewDoc.VERIFY_ACT_DOC]: ({ world, me, params }) => {
    // Without readable material the answer is a plain 'N' and no address goes out.
    const material = readableMaterial(world, me, params.id)
    return material ? answer({ model: 'Y', extraDataMap: { url: handoutAddress(material.name, 'pdf') } }) : 'N'
  },

  [api.NewDoc.GOLD_EXCHANGE]: ({ world, me, params }) => exchange(world, me, params.id),
})
