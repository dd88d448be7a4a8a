import type { Id, YesNo } from '@/core/requests/calls'

interface BenefitsQuery {
  seatId?: Id
  classifyId?: string
  fcode?: string
  from?: string
  isShift?: YesNo
}

interface AddressQuery {
  /** The address is for a task, and not kept as the learner's own. */
  needEmit?: 'true'
  taskId?: Id
  needGetUserAdd?: 'false'
  address?: string
  phone?: string
  receiver?: string
  parentAreaCode?: string
  midParentAreaCode?: string
  areaCode?: string
}

declare module '@/config/link' {
  interface PageQueries {
    '/sub/my/main/benefitsWx/benefitsWx': BenefitsQuery
    '/sub/my/main/address/address': AddressQuery
    '/sub/my_zh/main/helpCenter/helpCenterDetails': { qaTitle: string; qaContent: string }
    '/subView/my/main/addWx/addWx': { wxLink: string }
    '/subView/my/main/benefitsWx/benefitsWx': BenefitsQuery
    '/subView/my/main/privacyCollectList/privacyCollectList': { cate: string }
    '/subView/my/main/address/address': AddressQuery
  }
}
