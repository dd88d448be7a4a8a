import { share, tellMissingApp, type ShareOptions } from '@/kit/phone/share'
import { confirmOpenThird } from './confirm'

/** One of the two callbacks follows when the learner agreed to leave. */
export function shareWx({
  success,
  fail = tellMissingApp,
  ...options
}: ShareOptions & { success?: () => void; fail?: (error: unknown) => void }) {
  void confirmOpenThird({
    title: '即将跳转微信',
    content: '将前往微信分享该内容，是否继续？',
    onConfirm: () => void share(options).then(success, fail),
  })
}

export function shareXhs<Options, Extra>(
  send: (options: Options, extra: Extra) => void,
  options: Options,
  extra: Extra,
) {
  void confirmOpenThird({
    title: '即将跳转小红书',
    content: '将前往小红书发布笔记，是否继续？',
    onConfirm: () => send(options, extra),
  })
}
