import type { api } from '@/config/api'

export interface EbookDetail {
  name: string
  author: string
  subjectName: string
}

declare module '@/core/requests/calls' {
  interface Calls {
    [api.NewCourse.EBOOK_DETAIL]: Call<{ id: Id }, EbookDetail>
  }
}
