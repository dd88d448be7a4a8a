import { usePage } from '@/kit/pages/page'
import { pages } from '@/config/pages'

/** Which of two twins is open: the page of the newer generation, or that of the older one. */
export function useIsNewer(): boolean {
  const { route } = usePage().page
  return pages.find(({ path }) => path === route)?.generation === 'newer'
}
