/*
 * Chooses the button at the right of a product's bottom bar from the learner's standing and the
 * edition's abilities. `barAction` sorts out the cases in a fixed order and hands two of them to
 * helpers, one for the standard bar and one for free open classes. The result is plain data: the
 * caller carries out the step, and null means that there is no button.
 */
import type { Face } from './face'

/** Where the learner stands with a product. */
export interface Standing {
  isFree: boolean
  isOpenClass: boolean
  isBought: boolean
  isBooked: boolean
  isSignedUp: boolean
  /** The phone's store lets it be bought. */
  isForSale: boolean
  isOffered: boolean
  needsBooking: boolean
  isLiving: boolean
  isOver: boolean
}

export type Step = 'buy' | 'signUp' | 'book' | 'sayBooked' | 'openCourse' | 'joinLive' | 'replay'

/** A button without a step only tells. */
type Action = { text: string; step?: Step } | null

type Edition = Pick<Face, 'isWeb' | 'hasSignUps' | 'hasBookings'>

const buy: Action = { text: '立即报名', step: 'buy' }
const signUp: Action = { text: '立即报名', step: 'signUp' }

function onStandardBar({ isOffered, needsBooking, isFree, isBooked, isBought, isForSale }: Standing): Action {
  // Comes before the booking cases, so even a booked product shows nothing once it is not offered.
  if (!isOffered) return null
  if (isFree && needsBooking)
    return isBooked ? { text: '等待开课', step: 'sayBooked' } : { text: '立即报名', step: 'book' }
  return !isFree && !isBought && isForSale ? buy : null
}

function forFreeOpenClass({ isBooked, isLiving, isOver }: Standing): Action {
  // Without a booking the learner is asked to book first, even while the class is live.
  if (!isBooked) return { text: '立即预约', step: 'signUp' }
  if (isLiving) return { text: '正在直播', step: 'joinLive' }
  return isOver ? { text: '查看回放', step: 'replay' } : { text: '敬请期待' }
}

/** The one button at the right of the bottom bar. */
export function barAction(standing: Standing, { isWeb, hasSignUps, hasBookings }: Edition): Action {
  const { isFree, isOpenClass, isBought, isBooked, isSignedUp, isForSale } = standing
  // An open class goes on to the cases below even in an edition without sign-ups.
  if (!isOpenClass && !hasSignUps) return onStandardBar(standing)
  if (!isFree && isBought) return { text: '已购买' }
  // The web face keeps the button where the phone's store does not sell the product.
  if (!isFree) return isForSale || isWeb ? buy : null
  // On the web face a free product that is already taken needs no button; a booking counts for an
  // open class, a sign-up for the rest.
  if (isWeb) return (isOpenClass ? isBooked : isSignedUp) ? null : signUp
  if (isOpenClass) return forFreeOpenClass(standing)
  return isSignedUp ? { text: hasBookings ? '立即加入' : '立即学习', step: 'openCourse' } : signUp
}
