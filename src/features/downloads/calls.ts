/*
 * Types three batch download calls by merging them into the Calls interface. They share one
 * request and one answer, whose `dataList` may be missing, so callers must allow for that.
 */
import type { api } from '@/config/api'
import type { Call, Id } from '@/core/requests/calls'

/** A video of a chapter that may be downloaded. */
export interface Downloadable {
  courseItemId: Id
  courseItemName: string
  videoId: Id
  vid: string
}

type Downloadables = Call<
  { platform: 'Tencent' | 'Ali'; courseId: Id; courseItemIds: string },
  { dataList?: Downloadable[] }
>

declare module '@/core/requests/calls' {
  interface Calls {
    [api.Course.BATCH_DOWNLOAD2_VID]: Downloadables
    [api.Course.BATCH_DOWNLOAD2_VID_QUZO]: Downloadables
    [api.Course.CLICK_BATCH_DOWNLOAD2_VID]: Downloadables
  }
}
