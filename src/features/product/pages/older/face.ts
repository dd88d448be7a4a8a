import { usePage } from '@/kit/pages/page'
import { can } from '@/core/edition/edition'

/** Which of its two paths the older product page was opened by, and what its edition does differently. */
export function useFace() {
  const isWeb = usePage().page.route.endsWith('productInfoNew')
  return {
    /** It shows the newer catalogue, from which nothing opens. */
    isWeb,
    /** Free courses are taken by a sign-up of their own. */
    hasSignUps: can('signUpForCourses'),
    /** Who may not study yet is told to book. */
    hasBookings: can('bookCourses'),
  }
}

export type Face = ReturnType<typeof useFace>
