import { answer, openHandlers, refuse } from '../../protocol/answers'
import { newerThan } from '../../world/home/releases'
import { isReviewed } from '../../world/home/storeReview'
import { privacyList } from '../../world/people/privacy'
import { agreements } from '../../world/shop/agreements'
import type { World } from '../../world/world'

/** Values of the configuration records, by record code. A review of the app is on when `isCheck` is anything but empty. */
const valuesOf: Record<string, (world: World) => Record<string, unknown>> = {
  app_main: (world) => ({ isCheck: isReviewed(world) ? 'Y' : '', subject: '' }),
}

const toNode = (code: string, values: Record<string, unknown>) => ({
  code,
  // The service spells the name so.
  jsonVal: JSON.stringify(Object.entries(values).map(([congfigName, value]) => ({ congfigName, value }))),
  children: [],
})

/** This service says "200" where the others say "SUCCESS". */
const ok = (model: unknown, more: object = {}) => answer({ resultCode: '200', model, ...more })

export default openHandlers({
  'api/config/getConfig': ({ world, params }) => {
    const code = String(params['code'])
    const values = valuesOf[code]?.(world)
    return ok(values ? [toNode(code, values)] : [])
  },

  'api/config/getNewestVersion': ({ params }) => {
    const { version, patch } = newerThan(String(params['patchVersion']), String(params['channel']))
    return ok(version, { extraInfoMap: patch ?? {} })
  },

  'api/config/getProtocolIdByVersoin': ({ params }) => {
    const agreement = agreements.find(({ code }) => code === params['type'])
    return agreement ? ok(agreement.id) : refuse('404', '协议不存在')
  },

  'api/config/getSysParam': () => ok(privacyList),
})
