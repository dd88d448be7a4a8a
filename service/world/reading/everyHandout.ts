/*
 * Joins the handouts of three sources into one list.
 */
import { lessonHandouts } from '../courses/ways'
import { giftHandouts } from '../people/gifts'
import { handouts } from './handouts'

export const everyHandout = [...handouts, ...lessonHandouts, ...giftHandouts]
