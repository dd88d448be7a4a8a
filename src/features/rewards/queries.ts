import type { Id } from '@/core/requests/calls'

declare module '@/config/link' {
  interface PageQueries {
    '/subView/coin/main/coinDet/coinDet': { id: Id }
    '/subView/coin/main/coinConfirm/coinConfirm': { id: Id }
  }
}
