import { usePage } from '@/kit/pages/page'
import { api } from '@/config/api'
import { chapterTypes, taskTypes } from '@/config/kinds'
import { link } from '@/config/link'
import { layer } from '@/core/messages/layer'
import { route } from '@/core/navigation/route'
import type { Id } from '@/core/requests/calls'
import { request } from '@/core/requests/request'
import { useSubjectStore } from '@/core/stores/subject'
import { isUnderWay } from '@/features/answering/start/underWay'
import { askMaterial } from './askMaterial'
import type { ChapterNode, ChapterType } from './calls'
import { playPath, type LiveClass } from './useLiveOpeners'

/** What a chapter or a task stands for. */
export type Resource = Pick<ChapterNode, 'chapterType'> &
  Partial<Pick<ChapterNode, 'chapterTitle' | 'paperType' | 'paperLogId' | 'workState'>> &
  LiveClass & { resourceId?: Id }

/** The kind of chapter that a task's resource is. */
export const chapterTypeOfTask: Record<number, ChapterType> = {
  [taskTypes.live]: chapterTypes.live,
  [taskTypes.video]: chapterTypes.video,
  [taskTypes.paper]: chapterTypes.paper,
  [taskTypes.test]: chapterTypes.test,
  [taskTypes.material]: chapterTypes.material,
}

export const resourceOf = (courseId: Id, node: ChapterNode): Resource => ({ ...node, courseId, chapterId: node.id })

export interface ResourceOptions {
  skuId?: Id
  /** Asks the service before it opens a test. */
  verifies?: boolean
}

interface Helpers {
  openLive: (live: LiveClass) => unknown
  openFile: (address: string, type: string, title: string) => unknown
  continuePaper: (paper: Resource) => unknown
}

/** Opens a resource of any kind. The login and the right to it are the caller's to check. */
export function useResourceOpeners(options: ResourceOptions, { openLive, openFile, continuePaper }: Helpers) {
  const { isOnTop } = usePage()
  const subject = useSubjectStore()

  function openVideo({ courseId, chapterId }: Resource) {
    route.toUrl(playPath({ courseId, courseItemId: chapterId, skuId: options.skuId }))
  }

  function openPaper(paper: Resource) {
    if (paper.paperLogId && isUnderWay(paper)) return continuePaper(paper)
    const query = { paperId: paper.resourceId, paperName: paper.chapterTitle }
    route.toUrl(link('/subView/exam/main/paperDetails/paperDetails', query))
  }

  async function openMaterial({ resourceId: id = '' }: Resource) {
    const material = await askMaterial(id, subject.subjectPath)
    if (material && isOnTop()) await openFile(material.content, material.fileType, material.name)
  }

  async function openTest({ resourceId: actId }: Resource) {
    if (options.verifies) {
      const answer = await request.post(api.NewCourse.ACT_VERIFY, { actId, subjectPath: subject.subjectPath })
      if (answer.resultCode !== 'SUCCESS') return layer.info(answer.resultMsg)
    }
    if (isOnTop()) route.openAuto(link('/subView/exam/main/testDetails/testDetails', { actId }))
  }

  const openers: Partial<Record<ChapterType, (resource: Resource) => unknown>> = {
    [chapterTypes.video]: openVideo,
    [chapterTypes.paper]: openPaper,
    [chapterTypes.material]: openMaterial,
    [chapterTypes.live]: openLive,
    [chapterTypes.test]: openTest,
  }

  return { openResource: (resource: Resource) => openers[resource.chapterType]?.(resource) }
}
