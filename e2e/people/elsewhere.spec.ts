/*
 * Checks that a list is up to date when the learner comes back to it after something changed
 * elsewhere. The change is made by calling the service directly, in the same world and with the
 * learner's token, so the open app gets no hint of it. The list therefore has to ask again on
 * return.
 */
import { config } from '@/config'
import { api } from '@/config/api'
import { cast } from '../../service/world/people/people'
import { tradeNoOf } from '../../service/world/shop/orders'
import { expect, test, type Learner } from '../support/learner'

/** What the learner does on other pages reaches the service by its calls alone. */
function elsewhere({ page, world }: Learner, token: string = cast.tokens.live) {
  return async (path: string, form: Record<string, string | number>) => {
    // The two services have different hosts, and the beginning of the path tells which one a call
    // belongs to.
    const host = new URL(path.startsWith('stuapi/') ? config.newReqHost : config.reqHost).host
    const headers = { [config.token]: token }
    const answer = await page.request.post(`/@w/${world.name}/${host}/${path}`, { form, headers })
    const { resultCode, model } = await answer.json()
    // A refused call stops the test here; otherwise the unchanged list would look like the fault.
    expect(resultCode).toBe('SUCCESS')
    return model
  }
}

type Act = (call: ReturnType<typeof elsewhere>) => Promise<unknown>

/**
 * Asks for the classes not booked yet and books them one after another.
 */
const book: Act = async (call) => {
  const { datas } = await call(api.NewCourse.ZHIBO_OPEN_NEW, { classifyId: '1:103:163:', appointed: 'N' })
  for (const { skuId } of datas) await call(api.Course.OPENLIVE_APPOINT_ADD, { skuId })
}

/** Each act changes how often the text stands in the list. */
const cases: [name: string, path: string, text: string, act: Act][] = [
  ['booked classes', '/subView/course/main/openClass/openClass', '预约直播', book],
  [
    'a cancelled order',
    '/subView/my/main/orderList/orderList',
    '去支付',
    (call) => call(api.Course.CANCEL_ORDER, { id: tradeNoOf({ id: 9011 }) }),
  ],
]

for (const [name, path, text, act] of cases) {
  test(`a list that the learner comes back to knows of ${name}`, async ({ learner }) => {
    await learner.login()
    await learner.open(path)
    const shown = learner.top.getByText(text, { exact: true }).or(learner.top.getByLabel(text, { exact: true }))
    // `count` does not wait, so without this line it could read 0 from a list that is still
    // loading.
    await expect(shown.first()).toBeVisible()
    const before = await shown.count()
    await learner.open('/sub/my_zh/main/helpCenter/helpCenter')
    await expect(learner.see('帮助中心')).toBeVisible()
    await act(elsewhere(learner))
    await learner.page.goBack()
    // `shown` looks in the page on top. If the help page were still there, the text would be
    // missing and the last check would pass for the wrong reason. The route has no leading slash
    // or query, so both are cut off.
    await expect(learner.top).toHaveAttribute('data-route', path.slice(1).split('?')[0]!)
    // Any other number will do, since bookings and cancellations change the count in different
    // ways.
    await expect(shown).not.toHaveCount(before)
  })
}
