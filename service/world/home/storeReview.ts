import { records, type World } from '../world'

const reviews = records('storeReviews', () => [{ id: 1, isOn: false }])

/** Whether the phone's store is reviewing the app. */
export const isReviewed = (world: World) => reviews(world)[0]!.isOn

export const setReview = (world: World, isOn: boolean) => void (reviews(world)[0]!.isOn = isOn)
