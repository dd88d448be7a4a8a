import type { api } from '@/config/api'

/** A free study material, and what a learner does to get it. */
export interface MaterialActivity {
  actConfId: number
  actTitle: string
  /** Friends read it, join a group or press "like"; "Other" needs nobody. */
  actType: 'Share' | 'Group' | 'Collect' | 'GoodsCollect' | 'Other'
  /** Anything but "General" has a page of its own to start from. */
  actDef: string
  /** How many friends it takes. */
  needNum: number
  actImg: string
  hasReceive: 'Y' | 'N'
  dataState: 'Online' | 'Offline'
}

/** A study material that costs gold. */
export interface GoldMaterial {
  id: number
  name: string
  price: number
  imgUrl: string
}

interface Subject {
  classifyId: string
}

interface Activity {
  actConfId: number
}

/** An activity as one learner started it. */
interface Started {
  actId: number
}

declare module '@/core/calls' {
  interface Calls {
    [api.NewHome.ACT_RECOMM]: Call<Subject, MaterialActivity[]>
    /** `lastJoinActId` is empty for who never started it. */
    [api.NewDoc.CONFDETAIL]: Call<Activity, { lastJoinActId: number | '' }>
    [api.NewDoc.DETAIL]: Call<Started, Started & { actState: 'Joining' | 'Finished' }>
    [api.NewDoc.STARTACT]: Call<Activity, Started>
    [api.NewDoc.RESRECEIVE]: Call<Started, null>
    [api.NewDoc.DIRECTLYRECEIVE]: Call<Activity, null>
    [api.NewDoc.ZLXZ_SHARELINK]: Call<Subject, { data: string }>
    [api.NewDoc.JOINSHARE]: Call<Started, null>

    [api.NewHome.MATERIAL_LIST]: Call<Subject & { page: number; limit: number }, Paged<GoldMaterial>>
    [api.NewDoc.MY_GOLD_ACCOUNT]: Call<Record<never, never>, { surplusAmount: number }>
    /** Whether the learner owns the material; its document is at `url`. */
    [api.NewDoc.VERIFY_ACT_DOC]: Call<{ id: number }, 'Y' | 'N', { url?: string }>
    [api.NewDoc.GOLD_EXCHANGE]: Call<{ id: number }, null>
  }
}
