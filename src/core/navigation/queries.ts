import type { Id } from '@/core/requests/calls'

interface WebPageQuery {
  url: string
  /** 1 tells our own web pages who is logged in. */
  isParam?: number
  title?: string
}

declare module '@/config/link' {
  interface PageQueries {
    '/sub/my/main/addWeChat/addWeChat': { seat: string; pageType: string; classifyId?: string }
    '/pages/main/comm/webload/webload': WebPageQuery
    '/pages/main/comm/webload/webload_b': WebPageQuery
    '/pages/main/comm/webload/weblive': WebPageQuery
    '/pages/main/comm/ad/ad': { seatId?: Id; classifyId?: string; envId?: string }
    '/pages/main/comm/outlink/outlink': Record<string, string>
  }
}
