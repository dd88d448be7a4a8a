import { computed } from 'vue'
import { onLoad } from '@/kit/pages/page'
import { api } from '@/config/api'
import { link } from '@/config/link'
import { can, own } from '@/core/edition/edition'
import { isReview } from '@/core/edition/review'
import { useTclass } from '@/core/exam/useTclass'
import { useAnswer } from '@/core/loading/useAnswer'
import { route } from '@/core/navigation/route'
import { useAdviserSeat } from '@/features/advisers/useAdviserSeat'

/** The learner's handouts, and for one who has none, the edition's way to get some. */
export function useHandouts() {
  const { cExam } = useTclass({ loadData: () => void load() })
  const { data, state, load } = useAnswer(api.Course.CLOUDREAD_LIST, () => ({
    classifyId: cExam.value.classifyId ?? '',
    classifyAppId: cExam.value.id ?? '',
    type: 'ebook' as const,
  }))

  const ownSeat = own('handoutAdviser')
  const seatId = ownSeat ?? 1356
  const adviser = useAdviserSeat(seatId)
  const hasAdviser = Boolean(ownSeat) && !isReview()
  onLoad(adviser.load)

  const offer = computed(() => {
    const [item] = adviser.items.value
    if (hasAdviser) return item?.text || item?.title
    return can('buyCourses') ? '选购课程获取资料' : ''
  })

  const toCourse = () =>
    route.toUrl(own('handoutShop') ?? link('/sub/course/main/moreCourse/moreCourse', { productType: 'Zhibo' }))

  return { dataList: data, state, load, seatId, offer, takeOffer: hasAdviser ? adviser.add : toCourse }
}
