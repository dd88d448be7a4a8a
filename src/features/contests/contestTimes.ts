import { withYear } from '@/features/live/useClassStart'

/** "1月4日 19:30-21:10" begins at "2026-1-4 19:30". */
export const startIn = (hours: string) => withYear(hours.replace('月', '-').replace(/日|-[\d:]+$/g, ''))
