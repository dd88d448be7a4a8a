import { onHide, onShow } from '@/kit/pages/page'
import { shareNote, type NoteOptions, type NoteResult } from '@/kit/phone/share'
import { showToast } from '@/kit/ui/dialogs'
import { api } from '@/config/api'
import { useLater } from '@/core/loading/useLater'
import { expectSuccess } from '@/core/loading/withLoading'
import { shareXhs } from '@/core/messages/sharing'
import { markPage } from '@/core/navigation/markPage'
import { request } from '@/core/requests/request'
import type { ActivityTask } from '../../calls'
import { joinTask, ofSubject, topicsText } from './activity'

const tell = (title: string) => showToast({ title, duration: 3000, icon: 'none' })

const nextStep = ({ sendBack }: ActivityTask) =>
  sendBack === 'N' ? '分享成功，请点击 完成任务，提交审核' : '分享成功，请填写登记，提交审核'

/** Publishes a task's note in the notes app. What that app answers while it is in front waits until the learner is back. */
export function useNoteShare(actId: string) {
  let isVisible = false
  let waiting = ''

  const settleAfter = useLater(() => {
    if (waiting) tell(waiting)
    waiting = ''
    isVisible = true
  })
  onShow(() => settleAfter(800))
  onHide(() => (isVisible = false))

  return async function share(task: ActivityTask) {
    const isStillHere = markPage()
    const key = { actId, taskId: task.id }
    await joinTask(key)
    const info = await expectSuccess('', request.get(api.NewUser.ACTIVITY_SHARE_INFO, { ...key, ...ofSubject() }))
    const note = info?.model?.[0]
    if (note?.shareType !== 'Xhs' || !isStillHere()) return

    const { title = '', content, topic, img = [] } = note
    const options: NoteOptions = {
      provider: 'xhs',
      type: 1,
      imageUrls: img.join(),
      title,
      content: `${content} ${topicsText(topic)}`,
    }
    shareXhs(shareNote, options, ({ code, msg }: NoteResult) => {
      if (isVisible) tell(msg)
      else waiting = code === 0 ? nextStep(task) : msg
    })
  }
}
