/*
 * Answers the calls that decide which prompts a learner meets: joining a class group, adding a
 * teacher, giving a delivery address. Most answers are worked out afresh from the world and the
 * learner; HAS_BIND and ADD_WX_TASK also leave a trace there. groupsToJoin is the shared source
 * for the list, for the Y/N question and for whom the prompt names, so these three agree.
 */
import { config } from '@/config'
import { api } from '@/config/api'
import { qrCode } from '../../pictures/pictures'
import { answer, handlers, refuse } from '../../protocol/answers'
import { num } from '../../protocol/params'
import { levelOf, mayAskTeachers, ownProducts } from '../../world/courses/rights'
import { groupsToJoin, hasAddedTeacher, helpGroups, inviteToAdd } from '../../world/learning/helpGroups'
import { addresses, parcels } from '../../world/people/addresses'
import { cast } from '../../world/people/people'

export default handlers({
  [api.NewUser.LOAD_BY_USER]: ({ world, me }) =>
    groupsToJoin(world, me).map(({ id, classifyId }) => ({ id, classifyId })),

  [api.NewUser.GET_MINI_QRCODE]: ({ params: { classifyId } }) => ({
    data: qrCode(`${config.hosts.wxH5Url}/teacher/${classifyId}`),
  }),

  /** No WeChat is there to ask, so the learner's word counts. The after-sale adviser has no group. */
  [api.NewUser.HAS_BIND]: ({ world, me, params: { groupId } }) => {
    // A groupId that num turns into nothing usable ends the call without an answer body and
    // without a change.
    if (!num(groupId)) return
    const group = helpGroups(world, me).byId(groupId)
    if (!group) return refuse('NOT_FOUND', '未找到您的班级')
    // The time is written onto the stored group itself; no separate save follows.
    group.addedAt = world.now
  },

  [api.NewUser.IFPOPSALEWX]: ({ world, me }) => (groupsToJoin(world, me).length ? 'Y' : 'N'),

  [api.User.EXPRESS_NOTSENT]: ({ world, me }) => {
    // Parcels matter only while no address is known. With one address on file the list is empty
    // and edit is N, however many parcels wait.
    const waiting = addresses(world, me).length ? [] : parcels(world, me)
    return answer({
      model: waiting.map(({ resName, num }) => ({ resName, num })),
      extraDataMap: { edit: waiting.length ? 'Y' : 'N' } as const,
    })
  },

  [api.NewCourse.ADD_WX_TASK]: ({ world, me, params: { subjectPath } }) => {
    // With at least one group left to join the text names the class teacher, otherwise the study
    // adviser.
    const who = groupsToJoin(world, me).length ? '班主任' : '学习顾问'
    inviteToAdd(world, me)
    return {
      type: hasAddedTeacher(world, me, subjectPath) ? 'N' : 'Y',
      content1: `<p>开始学习前，请先添加${who}，一起制定你的<b>专属备考计划</b>。</p>`,
      content2: `<p>放弃后将不再提醒。确定放弃吗？</p>`,
    }
  },

  [api.User.IS_MOVED]: ({ me }) =>
    me.phone === cast.moved.phone
      ? answer({ model: { data: 'Y' }, extraDataMap: { androidUrl: `${config.hosts.wxH5Url}/assistant/` } })
      : { data: 'N' },

  // The answer form names no class: there, any enrolment counts.
  [api.Exam.USER_IS_STUDENT]: ({ world, learner, params: { stuClassifyId, classifyId } }) => {
    // stuClassifyId wins when both are given. Without either, one entitled product among the
    // learner's own is enough for Y.
    const path = stuClassifyId || classifyId
    const held = path ? [{ level: levelOf(world, learner, path), classifyId: path }] : ownProducts(world, learner)
    return { data: held.some(mayAskTeachers) ? 'Y' : 'N' }
  },
})
