/*
 * Joins the core ad helper and the separate tracking functions into one object.
 */
import { adHelper as ours } from '@/core/ads/adHelper'
import { code, consumeArrive, consumeArriveEn, markArrive, onContentLoaded } from '@/core/ads/adTrack'

export const adHelper = { ...ours, code, onContentLoaded, markArrive, consumeArrive, consumeArriveEn }
