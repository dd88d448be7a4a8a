import { computed, ref } from 'vue'
import { onShow } from '@/kit/pages/page'
import { api } from '@/config/api'
import { link } from '@/config/link'
import { act } from '@/core/analytics/act'
import { time } from '@/core/formats/time'
import { onRefusal } from '@/core/loading/refusals'
import { useAnswer } from '@/core/loading/useAnswer'
import { usePageQuery } from '@/core/navigation/address'
import { route } from '@/core/navigation/route'
import type { IconName } from '@/components/look/icons'
import { useClassStart } from '@/features/live/useClassStart'
import type { OlderChapter } from '../calls'
import { awaitedOlderClasses, expandToCurrent, flatten, keepOpen, openTo } from '../catalogTree'
import { olderDownloadTree, useCourseDownload } from '../useCourseDownload'

interface Tool {
  name: string
  icon: IconName
  open: () => unknown
}

/** One course of the older services: its catalogue, and the tools above it. */
export function useCourseInfo() {
  const { courseId = '' } = usePageQuery<'/sub/course/main/info/info'>()
  const download = useCourseDownload(courseId, { query: { courseId, courseItemId: courseId } })
  const course = useAnswer(api.Course.ZHIBO_CATALOG, () => ({ courseId }))
  /** Shown once the service was asked: what is known of the last time may call a class live that is over. */
  const catalogList = ref<OlderChapter[]>()
  let lastWatched: number | undefined
  const isVideo = computed(() => course.data.value?.courseType !== 'Live')

  async function getCourseList() {
    await course.load()
    if (!course.data.value) return
    const { name, courseItemList, userViewLog } = course.data.value
    const watched = userViewLog?.courseItemId
    if (watched) expandToCurrent(courseItemList, watched)
    keepOpen(catalogList.value ?? [], courseItemList)
    // What was opened for the learner already, they may have closed.
    if (watched && watched !== lastWatched) openTo(courseItemList, watched)
    lastWatched = watched
    // The plan leads here for a class of today, which may stand below a heading.
    const isOfToday = ({ zhiboPlan }: OlderChapter) => zhiboPlan?.builderTime.startsWith(time.getToday())
    if (!catalogList.value) for (const { id } of flatten(courseItemList).filter(isOfToday)) openTo(courseItemList, id)
    catalogList.value = courseItemList
    download.setCourse({ name, tree: olderDownloadTree(courseItemList) })
  }

  function courseTextBook() {
    act.click({ key: 'COURSE_PRODUCTINfO_DWCOURSE' })
    route.toUrl(link('/sub/course/main/textBook/textBook', { courseId }))
  }

  function courseHomeWork() {
    act.click({ key: 'COURSE_PRODUCTINfO_KEHOUTEST' })
    route.toUrl(link('/sub/course/main/homeWork/homeWork', { courseId }))
  }

  function courseOffline() {
    act.click({ key: 'COURSE_PLAY_DOWNLOAD' })
    return download.downLoad()
  }

  const tools: Tool[] = [
    { name: '课程讲义', icon: 'book-open-duotone', open: courseTextBook },
    { name: '课堂练习', icon: 'pencil-simple-line-duotone', open: courseHomeWork },
    { name: '下载', icon: 'download-simple-duotone', open: courseOffline },
  ]
  const canDownload = () => isVideo.value && download.isOffered.value

  const load = () => courseId && Promise.all([getCourseList(), download.loadExpiry()])
  onShow(load)
  // A class that is over can't be entered any more, but watched again.
  onRefusal(load)

  useClassStart(() => awaitedOlderClasses(catalogList.value ?? []), getCourseList)

  return {
    courseName: computed(() => course.data.value?.name),
    state: computed(() => (courseId ? course.state.value : 'empty')),
    smallList: computed(() => tools.filter(({ open }) => open !== courseOffline || canDownload())),
    catalogList,
    isVideo,
    load,
  }
}
