import { onScopeDispose } from 'vue'
import { on } from '@/kit/base/bus'
import { api } from '@/config/api'
import { link } from '@/config/link'
import { useLater } from '@/core/loading/useLater'
import { usePageList } from '@/core/loading/usePageList'
import { withLoading } from '@/core/loading/withLoading'
import { tellResult } from '@/core/messages/layer'
import { route } from '@/core/navigation/route'
import type { YesNo } from '@/core/requests/calls'
import { request } from '@/core/requests/request'
import { userCache } from '@/core/storage/userCache'
import { useSubjectStore } from '@/core/stores/subject'
import type { StudentStory } from '../../calls'

const useStoryList = (me: YesNo) =>
  usePageList({
    url: api.NewFind.STUDENT_STORY_LIST,
    pageKey: 'page',
    param: () => ({ classifyId: useSubjectStore().subjectPath, sortType: 'New' as const, me }),
    endRule: 'emptyPage',
  })

/** Everybody's stories and the learner's own. A published story of one's own stands in both lists. */
export function useStories() {
  const latest = useStoryList('N')
  const own = useStoryList('Y')
  const liking = new Set<number>()
  const renewOwnAfter = useLater(own.getList)
  onScopeDispose(on('storySaved', own.getList))

  function load() {
    void latest.getList()
    if (userCache.isLoginSync()) void own.getList()
    else own.clearList()
  }

  function clear() {
    latest.clearList()
    own.clearList()
  }

  function change(story: StudentStory, changes: Partial<StudentStory>) {
    latest.changeRow(story, changes)
    own.changeRow(story, changes)
  }

  function open(story: StudentStory) {
    change(story, { pv: Number(story.pv) + 1 })
    route.toUrl(
      link('/subView/course/main/stuStory/stuStory', { id: story.id, me: story.currUserType === 'U' ? 'Y' : 'N' }),
    )
  }

  async function like(story: StudentStory) {
    if (!userCache.isLoginSync(true) || liking.has(story.id)) return
    liking.add(story.id)
    const answer = await request.model(api.NewFind.STUDENT_STORY_LIKE, { id: story.id, isErrorAlert: true })
    liking.delete(story.id)
    if (answer) change(story, { myLike: answer.like, like: answer.likeNum })
  }

  async function remove({ id }: StudentStory) {
    tellResult(await withLoading('正在删除...', request.post(api.NewFind.STUDENT_STORY_DEL, { id })))
    renewOwnAfter(1000)
  }

  const edit = ({ id }: StudentStory) => route.toUrl(link('/subView/my/main/story/story', { id }))

  return { latest, own, load, clear, open, like, edit, remove }
}
