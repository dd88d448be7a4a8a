import type { Ref } from 'vue'
import { config } from '@/config'
import { link, withQuery } from '@/config/link'
import { can } from '@/core/edition/edition'
import { layer } from '@/core/messages/layer'
import { route } from '@/core/navigation/route'
import { userCache } from '@/core/storage/userCache'
import { olderPlayPath, type OlderLiveOpeners } from '@/features/course/useOlderLiveOpeners'
import type { TrialLesson } from '../../calls'
import type { OlderProductItem as Item } from '../../olderCalls'
import { isOpenToLearner, replayOfOpenClass } from './catalog'
import type { OlderProductPage } from './useOlderProduct'
import type { SignUp } from './useSignUp'

const BOOK_FIRST = '请先预约课程'
const BUY_FIRST = '请先购买课程'

/** The ways from the page into a lesson, a live class or a replay. Who has no right is told how to get it. */
export function useStudyEntry(
  product: OlderProductPage,
  { applyOpen }: SignUp,
  live: Readonly<Ref<OlderLiveOpeners | null>>,
) {
  const { face, query, catalog, isFree, isBought, isBooked, isSignedUp, isOpenClass } = product
  const awaitsBooking = () => isFree.value && !isBooked.value && !isBought.value

  function refuse(canBeBooked: boolean) {
    if (!face.hasBookings || !canBeBooked || isBooked.value) layer.info(BUY_FIRST)
    else layer.info(isFree.value ? BOOK_FIRST : '请先申请课程')
  }

  function goVideoDetail(item: Item) {
    if (!userCache.isLoginSync(true)) return
    const awaitsSignUp = isFree.value && !isSignedUp.value && !isOpenClass.value
    if (awaitsSignUp && can('signUpFromLessons')) return applyOpen(false)
    if (awaitsSignUp && face.hasBookings && !isBought.value) return layer.info(BOOK_FIRST)
    if (!isOpenToLearner(item)) return refuse(isOpenClass.value)
    route.toUrl(olderPlayPath({ skuId: query.skuId, courseId: item.courseId, courseItemId: item.id }))
  }

  function goLiving(item: Item) {
    if (!userCache.isLoginSync(true)) return
    if (awaitsBooking() && can('bookFromLives')) return applyOpen(true)
    if (awaitsBooking() && face.hasBookings) return layer.info(BOOK_FIRST)
    if (!isOpenToLearner(item)) return layer.info(face.hasBookings ? BOOK_FIRST : BUY_FIRST)
    const platform = [item.zhiboPlatform, item.zhiboPlan?.zhiboPlatform].find((name) => name === 'Tencent')
    live.value?.enterLive({ courseId: item.courseId, courseItemId: item.id }, platform)
  }

  function playBack(item: Item) {
    if (!userCache.isLoginSync(true)) return
    if (awaitsBooking() && can('bookFromLives')) return applyOpen(false)
    if (awaitsBooking() && face.hasBookings) return layer.info(BOOK_FIRST)
    if (!isOpenToLearner(item)) return refuse(true)
    void live.value?.playBack({ planId: item.zhiboPlan?.id ?? '', courseId: item.courseId, courseItemId: item.id })
  }

  function findOneplayBack() {
    const item = replayOfOpenClass(catalog.value)
    if (item) void playBack(item)
  }

  function openCourse() {
    const courseId = catalog.value.courses[0]?.id
    if (courseId) route.toUrl(link('/sub/course/main/info/info', { courseId }), { isLogin: true })
    else layer.info(product.isCatalogMissing.value ? '网络出错了，请重试' : '课程目录准备中')
  }

  /** The web container adds the login token. */
  function toDetails({ id, title }: TrialLesson) {
    const page = `${config.hosts.host}/nstu/sub/course/playAudition/playAudition`
    route.toUrl(withQuery(page, { courseItemId: id, title }), { isLogin: true })
  }

  const joinZhibo = () => goLiving(catalog.value.nowZhibo!)

  return { goVideoDetail, goLiving, playBack, joinZhibo, findOneplayBack, openCourse, toDetails }
}
