import { usePage } from '@/kit/pages/page'
import { isSelectPackName } from '@/core/edition/edition'

const schools = ['KEV', 'HEXORA', 'NUVRA', 'ZEPT']

/** Which of its two paths the older product page was opened by, and what its edition does differently. */
export function useFace() {
  const isWeb = usePage().page.route.endsWith('productInfoNew')
  const isKEVNUVRA = isSelectPackName([...schools, 'ZEPTXCX'])
  const isQuzoOrTessaro = isSelectPackName(['QUZO', 'TESSARO'])
  return {
    /** It shows the newer catalogue, from which nothing opens. */
    isWeb,
    isKEVNUVRA,
    isQuzoOrTessaro,
    isKEV: isKEVNUVRA || isQuzoOrTessaro,
    isQuzo: isQuzoOrTessaro || (isWeb ? isSelectPackName(schools) : isKEVNUVRA),
    isNuvra: isSelectPackName(['NUVRA']),
    isTessAroTiku: isSelectPackName(['TESSAROTIKU']),
  }
}

export type Face = ReturnType<typeof useFace>
