import { createHash } from 'node:crypto'
import { api } from '@/config/api'
import { openHandlers } from '../../protocol/answers'
import { mainExam } from '../../world/exams/examRecords'
import { leadingExam } from '../../world/exams/families'
import { contentOf } from '../../world/seats'

/** The same device always gets the same id. */
const idOf = (...marks: unknown[]) => createHash('md5').update(marks.join('|')).digest('hex').slice(0, 20)

/** What the app tells and asks before anybody has logged in. */
export default openHandlers({
  [api.Comm.SET_ANONYMOUS_USER]: ({ params }) => ({ data: `1${idOf(params.deviceId)}` }),
  [api.Comm.NEW_ANONYMOUS_USER]: ({ params, headers }) => ({
    data: `2${idOf(params['equipOaid'], params['equipIdfa'], params['equipAndid'], headers['equip_id'])}`,
  }),

  // Logs are kept with all received calls, where tests find them.
  [api.Other.MAI_DIAN]: () => null,
  e: () => null,

  [api.Comm.LOAD_CONTENT]: (call) => contentOf(String(call.params.seatId), call),

  [api.Comm.SEAT_CONFIG]: () => [
    { subjectPath: mainExam.path, seatItemList: [{ seatId: '1000', canShow: 'Y' }] },
    { subjectPath: leadingExam('degree').path, seatItemList: [{ seatId: '1000', canShow: 'N' }] },
  ],

  [api.User.CHTYPE_NAME]: ({ params }) => channels[params.type] ?? { name: '' },
})

const channels: Record<string, { name: string; mid: string; tid: string }> = {
  gzh: { name: '公众号', mid: '3101', tid: '4101' },
  sph: { name: '视频号', mid: '3102', tid: '4102' },
  syz: { name: '试学员', mid: '3103', tid: '4103' },
}
