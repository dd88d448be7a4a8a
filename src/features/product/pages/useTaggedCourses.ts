import { computed } from 'vue'
import { onLoad } from '@/kit/pages/page'
import { apiExtra } from '@/config/api'
import { can } from '@/core/edition/edition'
import { groupsBy } from '@/core/formats/objects'
import { usePageList } from '@/core/loading/usePageList'
import { layer } from '@/core/messages/layer'
import { usePageQuery } from '@/core/navigation/address'
import { userCache } from '@/core/storage/userCache'
import type { FiledProduct } from '../olderCalls'

interface Tag {
  skuTagName?: string
  skuTagType?: string
}

function tagIn(parames = '{}'): Tag {
  try {
    return { ...JSON.parse(parames) }
  } catch {
    return {}
  }
}

/** The edition of the school exams lists the courses of all chosen schools. */
function chosenClasses() {
  const schools = (can('chooseSchools') && userCache.getStorageSync('Course.MAIN_SCHOOL_SELECT')) || []
  return schools.map(({ classifyId }) => classifyId).join() || (userCache.getExamClass()?.classifyId ?? '')
}

/** The products that carry a tag, or those of a teacher, under the names of their subjects. */
export function useTaggedCourses() {
  const { parames, teacherId, classifyId = '', ...query } = usePageQuery<'/sub/course/kev/tagsList/tagsList'>()
  const { skuTagName = '', skuTagType = '' } = { ...tagIn(parames), ...query }

  const skuIdOf = ({ id, skuId }: FiledProduct) => (teacherId ? id : skuId)

  const { list, state, getList } = usePageList({
    url: teacherId ? apiExtra.Find.LOAD_PRODUCT : apiExtra.Home.TAGSlIST,
    param: teacherId ? { classifyId, teacherId } : { classifyId: chosenClasses(), skuTag: skuTagType, sort: 0 },
    pageKey: 'page',
    sizeKey: 'limit',
    pageSize: 1000,
    endRule: 'onePage',
    keyOf: skuIdOf,
    onFail: layer.info,
  })
  onLoad(getList)

  const tclCourse = computed(() => groupsBy(list.value, ({ lastClassifyName }) => lastClassifyName))
  return { title: skuTagName, tclCourse, state, getList, skuIdOf }
}
