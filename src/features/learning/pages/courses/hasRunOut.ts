import { time } from '@/core/formats/time'

/** Whether the last day on which the learner may study a course is over. */
export const hasRunOut = ({ expireTime }: { expireTime?: string }) => !!expireTime && expireTime < time.getToday()
