/*
 * Holds the form of a new or stored story and saves it as a draft ('Non') or hands it in
 * ('Checking'). With an id in the page query the stored story is fetched when the page loads and
 * copied into the form; without one the form starts empty. A save that succeeds is remembered,
 * announced on the bus and followed by leaving the page two seconds later.
 */
import { computed, reactive, watch } from 'vue'
import { emit } from '@/kit/base/bus'
import { onLoad } from '@/kit/pages/page'
import { api } from '@/config/api'
import { oneAtATime } from '@/core/loading/oneAtATime'
import { useAnswer } from '@/core/loading/useAnswer'
import { useLater } from '@/core/loading/useLater'
import { expectSuccess } from '@/core/loading/withLoading'
import { layer } from '@/core/messages/layer'
import { usePageQuery } from '@/core/navigation/address'
import { useLeave } from '@/core/navigation/useLeave'
import { request } from '@/core/requests/request'
import { useSubjectStore } from '@/core/stores/subject'
import type { StoryForm } from '../../calls'

export function useWriteStory() {
  const { id = '' } = usePageQuery<'/subView/my/main/story/story'>()
  const form = reactive({ title: '', content: '' })
  const stored = useAnswer(api.NewFind.STUDENT_STORY_DETAIL, () => ({ id, me: 'Y' }), layer.info)
  /** Until a stored story is there, there is no form: what was typed into an empty one would replace the story. */
  const state = computed(() => (id ? stored.state.value : undefined))
  const leaveAfter = useLater(useLeave())
  // Set only once the service has accepted a save, so one that failed can be repeated. After 'Non'
  // a 'Checking' still passes; after 'Checking' nothing does.
  let saved: StoryForm['checkState'] | undefined

  if (id) onLoad(stored.load)
  watch(stored.data, (story) => story && Object.assign(form, { title: story.title, content: story.content }))

  const save = oneAtATime()(async (checkState: StoryForm['checkState']) => {
    // The page stays for a moment. Who has just kept a draft may still hand it in.
    if (state.value || saved === 'Checking' || saved === checkState) return
    if (!form.title.trim()) return layer.info('请输入标题')
    if (!form.content) return layer.info('请输入正文内容')
    const story = { ...form, id, checkState, storyType: 'Study', classifyId: useSubjectStore().subjectPath } as const
    if (!(await expectSuccess('', request.post(api.NewFind.STUDENT_STORY_SAVE, story)))) return
    saved = checkState
    emit('storySaved')
    layer.info(checkState === 'Non' ? '草稿保存成功，可在【我的故事】中查找' : '提交成功')
    leaveAfter(2000)
  })

  return { form, state, load: stored.load, save }
}
