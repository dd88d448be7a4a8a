/*
 * Adds `clearAllCache` as another name for the core helper's `dropIncompleteExam`.
 */
import { pubHelper as ours } from '@/core/edition/pubHelper'

export const pubHelper = { ...ours, clearAllCache: ours.dropIncompleteExam }
