import type { api } from '@/config/api'
import type { YesNo } from '@/core/requests/calls'

export interface OlderContest {
  id: number
  name: string
  paperId: number
  /** The learner's attempt; 0 without one. */
  paperLogId: number
  examTimeStart: string
  /** "K" can be begun, "Z" is under way, "S" is handed in, "G" lets nobody in any more. With any other there is nothing to do. */
  ucState: string
  ucStateName: string
}

/** An open class that explains a contest. */
export interface ContestClass {
  /** Its product. */
  zhiboId: number
  zhiboName: string
  zhiboTimeS: string
  /** What its button says. The service spells the name so. */
  uzbstastusName: string
  newDetail: YesNo
  classifyId: string
}

export interface Grouped<Row> {
  groupName: string
  dList: Row[]
}

declare module '@/core/requests/calls' {
  interface Calls {
    [api.User.LOAD_MK_APP_LIST]: Call<{ classifyId: string }, Grouped<OlderContest>[]>
    [api.User.LOAD_MKZB_APP_LIST]: Call<{ classifyId: string }, Grouped<ContestClass>[]>
    /** Lets the learner into a contest, whose paper can then be started. */
    [api.User.MOKAO_TESTMKTIME]: Call<{ mkid: Id }, null>
    [api.User.MOKAO_LOADPAPER]: Call<{ tcId: Id }, null>
  }
}
