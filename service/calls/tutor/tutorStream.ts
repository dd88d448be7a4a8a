import { createHmac, randomUUID, timingSafeEqual } from 'node:crypto'
import { config } from '@/config'
import { api } from '@/config/api'
import { handlers, refuse, type Context } from '../../protocol/answers'
import { EventStream } from '../../protocol/events'
import { num } from '../../protocol/params'
import { answerOn } from '../../world/tutor/answers'
import { beginAnswer, resumeAnswer } from '../../world/tutor/streaming'

/** A browser's stream can send no headers, and is known by its login alone. Whoever sends the app's must sign. */
function checkSignature(headers: Context['headers'], appId = '') {
  const { sid, 'x-timestamp': timestamp, 'x-nonce': nonce, 'x-signature': signature = '' } = headers
  if (!sid && !signature) return
  const expected = createHmac('sha256', config.stream.signKey).update(`${appId}${timestamp}${nonce}`).digest()
  const given = Buffer.from(signature, 'hex')
  if (given.length !== expected.length || !timingSafeEqual(given, expected)) throw refuse('SIGN_ERROR', '请求校验失败')
}

export default handlers({
  [api.AI.AI_ANSWER_STREAM]: (call) => {
    const { world, headers, params } = call
    // The bridge opens one stream by itself, before anything is asked.
    if (!params.content) return new EventStream(null)
    checkSignature(headers)
    const lastEventId = headers['last-event-id']
    if (lastEventId) return new EventStream(resumeAnswer(world, call.me, lastEventId))
    const { content, convId, subjectPath } = params
    return new EventStream(beginAnswer(world, call.me, { content, convId, subjectPath, shitiId: num(params.shitiId) }))
  },

  /** What the developers' test page talks to. It keeps nothing. */
  'api/app/ai/chat/send': ({ headers, params }) => {
    checkSignature(headers, config.stream.test.appId)
    return new EventStream([
      { event: 'ai_response', data: [{ type: 'session', content: params['sessionId'] || randomUUID() }] },
      { data: answerOn(String(params['content']), 0), after: 200 },
      { event: 'ai_response', data: [{ type: 'finish' }] },
      { event: 'close', data: {} },
    ])
  },
})
