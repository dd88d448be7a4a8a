import type { Received } from '../../calls'

export const isExpired = ({ expired, expireTimeStr }: Received<unknown>) =>
  expired === 'Y' || expireTimeStr === '已过期'
