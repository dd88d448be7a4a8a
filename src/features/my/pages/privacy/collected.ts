/*
 * Prepares the list of collected data for one learner and one phone, and opens the page that
 * belongs to an item. Items are first filtered by platform and business, then those that the
 * learner's record holds get their value and a note on whether it was collected. A tap on an
 * item's link is resolved to a path, with a table of older pages to fall back on.
 */
import { sleep } from '@/kit/base/clock'
import { link } from '@/config/link'
import { findByCode, findPage } from '@/config/pages'
import { maskPhone } from '@/core/formats/masks'
import { withLoading } from '@/core/loading/withLoading'
import { route } from '@/core/navigation/route'
import type { UserInfo } from '@/core/storage/learner'
import type { PrivacyItem } from '../../calls'

type User = Partial<UserInfo>

const sexNames = { M: '男', F: '女', U: '未知' }

/** By an item's title, what the learner's own record holds of it. */
const ownValues: Record<string, ((user: User) => string | undefined) | undefined> = {
  手机号: ({ phone }) => maskPhone(phone),
  头像: ({ headImg }) => headImg,
  昵称: ({ nickName }) => nickName,
  真实姓名: ({ showName }) => showName,
  性别: ({ sex }) => sex && sexNames[sex],
  // Both parts are needed: 上海市 and 浦东新区 give "上海市/浦东新区", while one alone counts as not collected.
  归属地: ({ parentAreaName, areaName }) => parentAreaName && areaName && `${parentAreaName}/${areaName}`,
  QQ号: ({ qq }) => qq,
  微信号: ({ weixin }) => weixin,
  邮箱: ({ email }) => email,
}

function withOwnValue(item: PrivacyItem, user: User): PrivacyItem {
  const read = item.contentType === 'api' && ownValues[item.title]
  // An item of another type, or with a title that the table lacks, keeps the service's own text
  // and description.
  if (!read) return item
  const value = read(user)
  // A picture's address is no text to show, so the item's content stands in for it. The
  // description still goes by `value`, so the picture counts as collected.
  const shown = item.title === '头像' ? '' : value
  // The first that isn't empty is shown: the learner's value, the item's content, its title.
  return { ...item, content: shown || item.content || item.title, contentDesc: value ? '已收集' : '未收集' }
}

/** The items that concern this app on this phone, with the learner's own values. */
export const collectedItems = (items: PrivacyItem[], user: User, platform: 'ios' | 'android') =>
  items
    .filter(({ platforms, busTypes }) => (!platforms || platforms.includes(platform)) && busTypes?.includes('teach'))
    .map((item) => withOwnValue(item, user))

/** For an edition whose route codes lack one of these. */
const olderPages: Record<string, string[] | undefined> = {
  my_userInfo: [link('/sub/my_zh/main/info/info')],
  my_orderList: [link('/sub/my/main/orderList/orderList')],
  my_address: [link('/sub/my/main/address/address')],
  my_studentCard: [link('/sub/my/main/studentCard/studentCard'), link('/sub/my/kev/studentCard/studentCard')],
  my_coachAgree: [link('/sub/my/main/coachAgree/coachAgree')],
  my_feedbackInfo: [link('/sub/my/main/feedback/info')],
  exam_mockTestPaper: [link('/sub/my/main/simuTestHis/simuTestHis')],
  exam_testList: [link('/sub/my_exam/main/testList/testList')],
  exam_collectList: [link('/sub/my_exam/main/collectList/collectList')],
  exam_errorList: [link('/sub/my_exam/main/wrongList/wrongList')],
  exam_myNotes: [link('/sub/course/main/noteList/noteList')],
  exam_myQuestionsAnswers: [link('/sub/my/main/askList/askList')],
}

export function openContentLink(target: string) {
  // A target with a slash is a path already; anything else is looked up as a route code.
  const path = target.includes('/') ? target : findByCode(target)?.path
  // Takes the first of the candidates that `findPage` knows, so their order in the table matters.
  const olderPath = olderPages[target]?.find(findPage)
  // Not awaited: the loading sign shows for half a second while the page opens. A target that
  // leads nowhere shows none.
  if (path || olderPath) void withLoading('', sleep(500))
  if (path) route.toUrlNew(path)
  else if (olderPath) route.toUrl(olderPath)
}
