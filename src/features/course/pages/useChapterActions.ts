import { reactive, useTemplateRef } from 'vue'
import { api } from '@/config/api'
import { chapterTypes } from '@/config/kinds'
import { link } from '@/config/link'
import { layer } from '@/core/messages/layer'
import { route } from '@/core/navigation/route'
import { request } from '@/core/requests/request'
import { userCache } from '@/core/storage/userCache'
import { isUnderWay } from '@/features/answering/start/underWay'
import type { ChapterNode, Ware } from '../calls'
import type { Choice } from '../ChoiceList.vue'
import type CourseOpeners from '../CourseOpeners.vue'
import { resourceOf } from '../useResourceOpeners'

export type PaperAction = '开始答题' | '继续答题' | '做题报告' | '重新做题' | '测试记录'

export function paperActionsOf(paper: ChapterNode): PaperAction[] {
  const records: PaperAction[] = paper.paperLogId > 0 ? ['测试记录'] : []
  if (paper.workState === 'End') return ['做题报告', '重新做题', ...records]
  return [isUnderWay(paper) ? '继续答题' : '开始答题', ...records]
}

/** What the rows and buttons of a course's catalogue do. The page holds `<CourseOpeners ref="openers">`. */
export function useChapterActions(courseId: string) {
  const openers = useTemplateRef<InstanceType<typeof CourseOpeners>>('openers')
  const wares = reactive({ show: false, choices: [] as Choice[] })

  function openChapterItem(node: ChapterNode) {
    if (node.chapterType !== chapterTypes.heading && userCache.isLoginSync(true))
      void openers.value!.openResource(resourceOf(courseId, node))
  }

  /** A class that is over goes on where it was left, not at its beginning. */
  function continueChapter(node: ChapterNode) {
    if (node.chapterType !== chapterTypes.live) return openChapterItem(node)
    if (userCache.isLoginSync(true))
      void openers.value!.openLive(resourceOf(courseId, node), openers.value!.continueLive)
  }

  function actOnPaper(node: ChapterNode, action: PaperAction) {
    if (action === '做题报告') route.toUrl(link('/subView/exam/main/testReport/testReport', { id: node.paperLogId }))
    else if (action === '测试记录')
      route.toUrl(link('/subView/exam/main/testList/testList', { questionId: node.resourceId }))
    else if (action === '继续答题') void openers.value!.continuePaper(resourceOf(courseId, node))
    else void openers.value!.redoPaper(resourceOf(courseId, node))
  }

  const openWare = ({ url, name }: Ware) => void openers.value?.openFile(url, '', name)

  async function openChapterWare({ id: chapterId }: ChapterNode) {
    const { resultCode, resultMsg, model } = await request.post(api.NewCourse.CHAPTER_WARE, { chapterId })
    if (resultCode !== 'SUCCESS') return layer.info(resultMsg)
    if (!model?.length) return layer.info('暂无课件')
    if (model.length === 1) return openWare(model[0]!)
    wares.choices = model.map((ware) => ({ name: ware.name, open: () => openWare(ware) }))
    wares.show = true
  }

  return { wares, openChapterItem, continueChapter, actOnPaper, openWare, openChapterWare }
}
