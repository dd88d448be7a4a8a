import { usePage } from '@/kit/pages/page'
import { api } from '@/config/api'
import { link } from '@/config/link'
import { time } from '@/core/formats/time'
import { useAnswer } from '@/core/loading/useAnswer'
import { expectSuccess, withLoading } from '@/core/loading/withLoading'
import { route } from '@/core/navigation/route'
import type { Id } from '@/core/requests/calls'
import { request } from '@/core/requests/request'
import { userCache } from '@/core/storage/userCache'
import { useSubjectStore } from '@/core/stores/subject'
import type { Activity } from '../../calls'

export interface TaskKey {
  actId: Id
  taskId: Id
}

export const ofSubject = () => ({ subjectId: useSubjectStore().subjectPath })

export const useActivity = (actId: Id) =>
  useAnswer(api.NewUser.ACTIVITY_DETAIL, () => ({ actId, ...ofSubject() }), undefined, 'get')

export const periodOf = ({ actStart, actEnd }: Pick<Activity, 'actStart' | 'actEnd'>, between: string) =>
  `${time.getYearMonthDayStr(actStart)}${between}${time.getYearMonthDayStr(actEnd)}`

/** "#a#b" and "a#b" name the same two topics. */
export const topicsText = (topic = '') =>
  topic
    .split('#')
    .filter(Boolean)
    .map((each) => ` #${each}`)
    .join('')

/** Comes before all work on a task, which goes on whatever it answers. */
export const joinTask = (key: TaskKey) =>
  withLoading('', request.post(api.NewUser.ACTIVITY_TASK_JOIN, { ...key, ...ofSubject() }))

/** The ways into an activity and into a task's form. Who has left the page before the answer isn't fetched back. */
export function useJoining() {
  const { isOnTop } = usePage()

  /** Joining again does no harm, so this is the way in for everybody. */
  async function joinActivity(actId: Id) {
    if (!userCache.isLoginSync(true)) return
    const joined = await expectSuccess('', request.post(api.NewUser.ACTIVITY_JOIN, { actId, ...ofSubject() }))
    if (joined && isOnTop()) route.openAuto(link('/subView/activity/main/detail/detail', { id: actId }), { isLogin: 1 })
  }

  async function registerTask(key: TaskKey) {
    await joinTask(key)
    if (isOnTop()) route.openAuto(link('/subView/activity/main/submitRegister/submitRegister', key), { isLogin: 1 })
  }

  return { joinActivity, registerTask }
}

export const openRules = (actId: Id) => route.toUrl(link('/subView/activity/main/rules/rules', { actId }))

export const openSubmission = (key: TaskKey) =>
  route.toUrl(link('/subView/activity/main/submitDetail/submitDetail', key), { isLogin: 1 })
