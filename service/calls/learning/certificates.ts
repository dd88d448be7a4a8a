/*
 * Draws picture sheets for a learner's certificates and for an invitation, both bearing the
 * company name from the config.
 */
import { config } from '@/config'
import { api } from '@/config/api'
import { sheet } from '../../pictures/pictures'
import { handlers } from '../../protocol/answers'
import { certificatesOf } from '../../world/learning/certificates'
import { shownName } from '../../world/people/people'

const maker = config.appInfo.company

export default handlers({
  // A certificate counts when its classifyId begins the asked one: 'ab' fits 'abc', but 'abc'
  // doesn't fit 'ab'. The slice keeps the first ten characters of issuedAt, which are its day.
  [api.NewUser.LOAD_CERTIFICATE]: ({ world, me, params }) =>
    certificatesOf(world, me)
      .filter(({ classifyId }) => params.classifyId.startsWith(classifyId))
      .map(({ course, hours, issuedAt }) => ({
        imgFile: sheet('certificate', { name: shownName(me), course, hours, maker, day: issuedAt.slice(0, 10) }),
      })),

  [api.User.LOAD_AD_INFO]: () => ({
    imgUrl: sheet('invitation', {
      over: maker,
      title: '一起备考，一起上岸',
      note: '真题有解析，模考看差距，答疑有老师',
      code: `${config.hosts.wxH5Url}/act2/xrlb.html`,
      hint: '扫码看新用户礼包',
    }),
  }),
})
