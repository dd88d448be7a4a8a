import { computed, reactive, useTemplateRef, watch } from 'vue'
import { onShow } from '@/kit/pages/page'
import { api } from '@/config/api'
import { refreshOnPull } from '@/core/loading/refreshOnPull'
import { useAnswer } from '@/core/loading/useAnswer'
import { layer } from '@/core/messages/layer'
import { usePageQuery } from '@/core/navigation/address'
import type BusFile from '@/components/content/BusFile.vue'

interface Branch {
  isShow?: boolean
  children?: Branch[]
}

/** The materials or the courseware of a course, with the first branch open. The page holds `<BusFile ref="file">`. */
export function useCourseFiles<Node extends Branch>(tabCode: 'study_material' | 'courseware') {
  const { courseId = '' } = usePageQuery<'/subView/course/main/materialDet/materialDet'>()
  const file = useTemplateRef<InstanceType<typeof BusFile>>('file')
  const files = useAnswer(api.UserV2.RESOURCE_MATERIAL_LIST, () => ({ courseId, tabCode }))
  const course = useAnswer(api.NewCourse.COURSE_DETAIL, () => ({ id: courseId }))

  const tree = computed(() => (files.data.value ?? []) as unknown as Node[])

  watch(tree, (branches) => {
    const [first] = reactive(branches) as Branch[]
    for (const node of first ? [first, ...(first.children ?? [])] : []) node.isShow = true
  })

  const load = () => Promise.all([course.load(), files.load()])

  function openFile(address = '', type = '', title = '') {
    if (address) void file.value?.onOpen(address, type, title)
    else layer.info('暂无资料地址')
  }

  onShow(() => Promise.all([course.loadOnce(), files.loadOnce()]))
  refreshOnPull(load)

  return { tree, state: files.state, name: computed(() => course.data.value?.name), load, openFile }
}
