/*
 * Answers the coin calls with fixed names and a switch, and with the account beanAccount returns.
 */
import { api } from '@/config/api'
import { handlers } from '../protocol/answers'
import { beanAccount } from '../world/shop/beans'

export default handlers({
  [api.NewCoin.CONFIGINFO]: () => ({ coinSystemSwitch: true, marketName: '澜岳豆商城', coinName: '澜岳豆' }),
  [api.NewCoin.ACCOUNTINFO]: ({ world, me }) => beanAccount(world, me),
})
