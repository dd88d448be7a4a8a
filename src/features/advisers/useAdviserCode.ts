import { usePage } from '@/kit/pages/page'
import { link } from '@/config/link'
import { route } from '@/core/navigation/route'
import { userCache } from '@/core/storage/userCache'
import { useAdSeat } from '@/components/ads/useAdSeat'

/** The exams with advisers of their own, whose code has a page. */
const exams = [2661, 2643, 343, 95352, 2659, 2647, 2640, 2638, 2660, 94102, 94616, 409, 337].map((id) => `4:${id}:`)

/** The way to such an adviser; an ad seat holds the code. */
export function useAdviserCode(seatId: number) {
  const { isOnTop } = usePage()
  const chosenExam = () => userCache.getExamClass()?.classifyId ?? ''
  const { items, load, tellEmpty } = useAdSeat({ seatId, envId: chosenExam })

  async function open() {
    await load()
    const code = items.value[0]?.imgUrl
    if (!code) return tellEmpty()
    if (isOnTop()) route.openAuto(link('/subView/my/main/addWx/addWx', { wxLink: code }))
  }

  return { isOffered: () => exams.includes(chosenExam()), open }
}
