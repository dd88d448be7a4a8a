/*
 * Adds two functions from `liveRoads` to the live helper.
 */
import { liveHelper as ours } from '@/features/live/liveHelper'
import { blwLive, zshdLive } from '@/features/live/liveRoads'

export const liveHelper = { ...ours, zshdLive, blwLive }
