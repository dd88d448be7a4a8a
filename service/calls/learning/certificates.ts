import { config } from '@/config'
import { api } from '@/config/api'
import { sheet } from '../../pictures/pictures'
import { handlers } from '../../protocol/answers'
import { certificatesOf } from '../../world/learning/certificates'
import { shownName } from '../../world/people/people'

const maker = config.appInfo.company

export default handlers({
  [api.NewUser.LOAD_CERTIFICATE]: ({ world, me, params }) =>
    certificatesOf(world, me)
      .filter(({ classifyId }) => params.classifyId.startsWith(classifyId))
      .map(({ course, hours, issuedAt }) => ({
        imgFile: sheet('certificate', { name: shownName(me), course, hours, maker, day: issuedAt.slice(0, 10) }),
      })),

  [api.User.LOAD_AD_INFO]: () => ({
    imgUrl: sheet('poster', {
      over: maker,
      title: '一起备考，一起上岸',
      lines: '历年真题，题题有解析|每月模考，看清差距|老师答疑，不再卡壳',
    }),
  }),
})
