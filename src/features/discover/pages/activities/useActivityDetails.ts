import { onShow } from '@/kit/pages/page'
import { api } from '@/config/api'
import { can } from '@/core/edition/edition'
import { expectSuccess } from '@/core/loading/withLoading'
import { usePageQuery } from '@/core/navigation/address'
import { request } from '@/core/requests/request'
import type { ActivityTask } from '../../calls'
import { joinTask, ofSubject, openSubmission, useActivity, useJoining } from './activity'
import { useNoteShare } from './useNoteShare'

interface TaskButton {
  text: string
  isMain?: boolean
  run: () => unknown
}

export function useActivityDetails() {
  const { id: actId = '' } = usePageQuery<'/subView/activity/main/detail/detail'>()
  const { data: activity, state, load } = useActivity(actId)
  const share = useNoteShare(actId)
  const { registerTask } = useJoining()
  onShow(load)

  async function finish(taskId: number) {
    await joinTask({ actId, taskId })
    if (await expectSuccess('', request.post(api.NewUser.ACTIVITY_TASK_FINISH, { actId, taskId, ...ofSubject() })))
      await load()
  }

  function buttonsOf(task: ActivityTask): TaskButton[] {
    const key = { actId, taskId: task.id }
    const needsProof = task.sendBack !== 'N'
    if (task.checkState !== 'NotSubmit') return needsProof ? [{ text: '查看详情', run: () => openSubmission(key) }] : []
    const work = needsProof
      ? { text: '填写登记', run: () => registerTask(key) }
      : { text: '完成任务', run: () => finish(task.id) }
    const sharing = can('shareActivities') ? [{ text: '前往小红书', run: () => share(task) }] : []
    return [...sharing, { ...work, isMain: true }]
  }

  return { activity, state, load, buttonsOf }
}
