import { queryOf, routeOf } from '@/kit/pages/hostedPage'
import { findPage } from '@/config/pages'
import { newerTwin } from '@/core/edition/generations'
import { isOwnAddress, readQuery } from '@/core/navigation/address'

const webContainers = [
  'pages/main/comm/webload/webload',
  'pages/main/comm/webload/webload_b',
  'pages/main/comm/webload/weblive',
]

/** They show what they are opened with. */
const tellers = [
  'sub/my_zh/main/helpCenter/helpCenterDetails',
  'subView/my/main/addWx/addWx',
  'subView/my/main/messageCenter/messageCenterDetails',
]

/** A stranger can write a link: what it says must not stand there as the app's own words, nor a web site as one of ours. */
export function outsideTarget(link: string) {
  const path = findPage(link) ? link : newerTwin(link)
  const route = routeOf(path)
  const { url = '' } = readQuery<'/pages/main/comm/webload/webload'>(queryOf(path))
  const isStrangers = tellers.includes(route) || (webContainers.includes(route) && !isOwnAddress(url))
  return isStrangers ? route : path
}
