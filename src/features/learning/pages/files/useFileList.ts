import { computed, ref, shallowRef } from 'vue'
import { api } from '@/config/api'
import { link } from '@/config/link'
import { useAnswer } from '@/core/loading/useAnswer'
import { layer } from '@/core/messages/layer'
import { route } from '@/core/navigation/route'
import { request } from '@/core/requests/request'
import { globalData } from '@/core/storage/globalData'
import { useSubjectStore } from '@/core/stores/subject'
import { askMaterial } from '@/features/course/askMaterial'
import type { MaterialGroup } from '../../calls'

const fixedTabs = [
  { name: '云阅读', code: '' },
  { name: '活动资料', code: 'activity' },
]

const isListed = ({ groupId, items }: MaterialGroup) => groupId > 0 || (Number(groupId) === -1 && !!items?.length)

/** The learner's materials: under the service's tabs those of courses, then e-books, then what they were given. */
export function useFileList(openFile: (address: string, type: string, title: string) => unknown) {
  const { subjectPath } = useSubjectStore()
  const tabs = shallowRef(fixedTabs)
  const index = ref(0)
  const code = computed(() => tabs.value[index.value]?.code)

  const byCourse = useAnswer(api.UserV2.RESOURCE_MATERIAL_TAB_LIST, () => ({ subjectPath, tabCode: code.value! }))
  const books = useAnswer(api.NewCourse.EBOOK_LIST, () => ({ subjectPath }))
  const given = useAnswer(
    api.NewCourse.USERSTUDY_LIST,
    () => ({ classifyId: '', resType: 'Sku', yunying: 'Y' }) as const,
    layer.info,
  )
  const groups = computed(() => byCourse.data.value?.groups?.filter(isListed) ?? [])

  const current = computed(() => {
    if (code.value === '') return { ...books, rows: books.data.value }
    return code.value === 'activity' ? { ...given, rows: given.data.value } : { ...byCourse, rows: groups.value }
  })
  const state = computed(() => current.value.state.value ?? (current.value.rows?.length ? undefined : 'empty'))

  function show(tab: number) {
    index.value = tab
    void current.value.load()
  }

  async function openFileList() {
    const model = await request.model(api.UserV2.RESOURCE_MATERIAL_TABS, {})
    if (model) tabs.value = [...(model.tabs ?? []), ...fixedTabs]
    const { fileIndex = 0 } = globalData
    show(fileIndex < tabs.value.length ? fileIndex : 0)
  }

  const choose = (tab: number) => show((globalData.fileIndex = tab))

  function openGroup(courseId: number) {
    const isByChapter = code.value === 'courseware'
    if (isByChapter) route.toUrl(link('/subView/course/main/materialList/materialList', { courseId }))
    else route.toUrl(link('/subView/course/main/materialDet/materialDet', { courseId }))
  }

  async function openItem(id: number) {
    const material = await askMaterial(id, subjectPath)
    if (material) openFile(material.content, material.fileType, material.title)
  }

  return {
    tabs,
    index,
    code,
    state,
    groups,
    books: books.data,
    tree: given.data,
    openFileList,
    choose,
    openGroup,
    openItem,
  }
}
