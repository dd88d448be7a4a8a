import type { DeviceProfile } from '@/kit/phone/device'
import type { PageQueries } from '@/config/link'
import type { PagePath } from '@/config/pages'
import type { Learner } from './learner'
import { loggedIn } from './phoneStorage'

/** What a page needs so that it has something to show. Unless told otherwise, the enrolled learner opens it. */
export interface Visit {
  query?: Record<string, string | number>
  /** Edition, platform and whatever else the phone must be. */
  phone?: Partial<DeviceProfile>
  /** Path of the chosen exam. */
  exam?: string
  as?: 'guest' | 'free' | 'banker' | 'camper'
  /** What must have happened before, with the app running and the services well. May give more of the query. */
  before?: (learner: Learner) => Promise<Visit['query'] | void>
  /** The app opens the page itself: from outside it wouldn't show what it is opened with. */
  fromInside?: boolean
  /** The page is only passed through, so another one may be on top in the end. */
  leadsOn?: boolean
}

/** A learner of a sibling edition, whose exam has classes. */
export const atTheBank = { phone: { edition: 'KEV' }, exam: '1:109:301:', as: 'banker' } satisfies Visit

/** For `before`: the learner who sees the pages empty has no course to do anything in. */
export const isEnrolled = ({ page }: Learner) =>
  page.evaluate((token) => String(localStorage['value:USER_CASH.USER_INFO']).includes(token), loggedIn.USER_INFO!.token)

type Visits = {
  [Path in PagePath as Path extends `/${infer Route}` ? Route : never]?: Visit & {
    query?: Path extends keyof PageQueries ? Partial<PageQueries[Path]> : never
  }
}

/** A room's pages by their paths, for the walk over every page. */
export const visits = (table: Visits) => table
