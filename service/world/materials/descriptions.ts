/*
 * Turns an activity into what the app shows of it: a row for lists, a detail page with HTML texts,
 * and the link to what was received. `activityRow` works out how the learner stands to the
 * activity, and `activityDetail` builds on that row, using its `hasJoin` to decide whether an
 * earlier round is still offered. Texts are escaped where they are wrapped in paragraphs.
 */
import { link } from '@/config/link'
import type { ActConf, ActConfDetail } from '@/features/materials/calls'
import { banner, cover } from '../../pictures/pictures'
import { escaped } from '../../protocol/document'
import { lessonHandouts } from '../courses/ways'
import { isNewer, recordAt } from '../exams/examRecords'
import type { Learner } from '../people/people'
import { handouts } from '../reading/handouts'
import { productOf } from '../shop/products'
import { msOf } from '../time'
import type { World } from '../world'
import type { Activity } from './activities'
import { hasReceived, VALID_DAYS } from './receipts'
import { hasJoined, lastRound } from './rounds'

const coverOf = ({ actTitle, path }: Activity) => cover({ title: actTitle, subject: recordAt(path)!.title })

/**
 * Whoever has joined sees the activity as online even after it has ended, so that a round begun in
 * time can be finished. `remainTime` is in milliseconds.
 */
export function activityRow(world: World, learner: Learner | null, activity: Activity): ActConf {
  const { actConfId, actTitle, actType, actDef, needNum, endsAt, resources } = activity
  const isJoined = hasJoined(world, learner, actConfId)
  return {
    ...{ actConfId, actTitle, actType, actDef, needNum },
    dataState: isJoined ? 'Online' : activity.dataState,
    actImg: coverOf(activity),
    actTagId: resources[0]!.kind === 'document' ? 1 : 3,
    hasReceive: hasReceived(world, learner, actConfId) ? 'Y' : 'N',
    hasJoin: isJoined ? 'Y' : 'N',
    remainTime: endsAt ? msOf(endsAt) - world.ms : 0,
  }
}

/**
 * Escapes each text itself, so callers must hand over plain text, not HTML.
 */
const paragraphs = (texts: string[]) => texts.map((text) => `<p>${escaped(text)}</p>`).join('')

/**
 * The last branch serves both `Collect` and `GoodsCollect`, which ask for likes.
 */
function favourOf({ actType, needNum }: Activity) {
  if (actType === 'Other') return '登录后即可领取。'
  if (actType === 'Share') return `分享给 ${needNum} 位好友即可领取。`
  return actType === 'Group' ? `24 小时内凑满 ${needNum} 人即为成团。` : `24 小时内集满 ${needNum} 个赞即可领取。`
}

/** What costs no favour is received at once. */
function rulesOf(world: World, activity: Activity) {
  // A course lasts as long as its product says, everything else `VALID_DAYS`. Only the first
  // resource counts.
  const [first] = activity.resources
  const days = first?.kind === 'course' ? productOf(world, first.skuId)!.days : VALID_DAYS
  const rules = [
    favourOf(activity),
    ...(activity.actType === 'Other' ? [] : ['活动成功后 7 天内需领取资料。']),
    `领取后 ${days} 天内可随时查看。`,
  ]
  // Numbered after the optional rule is left out, so there is no gap: the validity is rule 2 where
  // nothing is asked, and rule 3 otherwise.
  return paragraphs(rules.map((rule, at) => `${at + 1}. ${rule}`))
}

function introOf(world: World, activity: Activity) {
  const { actTitle, resources } = activity
  const picture = banner({
    title: actTitle,
    over: '免费资料',
    note: '教研组整理',
    motif: 'notebook',
    width: 350,
    height: 160,
  })
  // Only a resource named like a handout has a sample, at most two paragraphs. For others this is
  // undefined and the heading is left out as well.
  const sample = [...handouts, ...lessonHandouts]
    .find(({ title }) => title === resources[0]!.name)
    ?.paragraphs.slice(0, 2)
  return [
    `<p><img src="${escaped(picture)}" alt=""></p>`,
    `<h3>资料内容</h3>${paragraphs(resources.map(({ name }) => `《${name}》`))}`,
    sample ? `<h3>试读</h3>${paragraphs(sample)}` : '',
    `<h3>如何领取</h3>${rulesOf(world, activity)}`,
  ].join('')
}

/** A group that came to nothing still has its page. Any other round from which nothing can be received is over. */
const isOver = ({ actType, hasJoin }: ActConf) => actType !== 'Group' && hasJoin === 'N'

/**
 * `lastJoinActId` is '' when there is no round or the last one is over. The app gets the id of a
 * failed group, but not that of likes collected too long ago.
 */
export function activityDetail(world: World, learner: Learner | null, activity: Activity): ActConfDetail {
  const { actConfId, path, resources } = activity
  const exam = recordAt(path)!
  const row = activityRow(world, learner, activity)
  return {
    ...row,
    lastJoinActId: (!isOver(row) && lastRound(world, learner, actConfId)?.id) || '',
    actIntro: introOf(world, activity),
    actRule: rulesOf(world, activity),
    actSmalImg: coverOf(activity),
    resList: resources.map(({ name }) => ({ resName: name })),
    classifyId: path,
    classifyName: exam.name,
    subjectCode: exam.subjectCode,
    subjectName: exam.name,
  }
}

/** Where the app lists what an activity gave. */
export const receivedPage = ({ path }: Activity) =>
  isNewer(path)
    ? link('/subView/doc/main/ownList/ownList', { classifyId: path })
    : link('/sub/doc/main/ownList/ownList')
