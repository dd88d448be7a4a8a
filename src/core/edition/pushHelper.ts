import { onPushMessage } from '@/kit/phone/push'

/** The app takes pushed messages and acts on none: the phone shows them itself. */
export const pushHelper = {
  initPush() {
    pushHelper.addMessListener()
    pushHelper.getClinetId()
  },

  addMessListener: () => onPushMessage(() => {}),

  /** No service asks for the phone's push id. */
  getClinetId() {},
}
