import { profile } from '@/kit/frame/profile'
import { openDocument, type DocumentOptions } from '@/kit/media/documents'
import { lockOrientation, unlockOrientation } from './device'
import { checkPermission, requestPermission } from './permissions'

/** `detail` is 0 when the app doesn't hold the permission. */
interface Grant {
  detail: 0 | 1
}

/** Android names of permissions, joined by ",". */
interface Asked {
  pows: string
}

const notifications = 'android.permission.POST_NOTIFICATIONS'

/** The maker's own additions to the phone. */
export const tools = {
  /** An iPhone keeps an app upright until it is told that the app may turn. */
  setOrientationX(mayTurn: boolean) {
    if (mayTurn) unlockOrientation()
    else lockOrientation('portrait-primary')
  },

  /** Tells without asking the learner. Only Android withholds permissions by these names. */
  async checkPermissionsGroup({ pows }: Asked): Promise<Grant> {
    const isHeld = profile.platform !== 'android' || pows.split(',').every(checkPermission)
    return { detail: isHeld ? 1 : 0 }
  },

  /** Asks the learner. */
  async checkPermissions({ pows }: Asked): Promise<Grant> {
    const answers = await Promise.all(pows.split(',').map(requestPermission))
    return { detail: answers.every((answer) => answer === 1) ? 1 : 0 }
  },

  /** Sound goes on in the background only as long as a notification may say so. */
  requestForegroundServicePermissions: (): Promise<Grant> => tools.checkPermissions({ pows: notifications }),

  /** An iPhone lets every app keep its own files. */
  requestDownloadPermissions: async (): Promise<Grant> =>
    profile.platform === 'android'
      ? tools.checkPermissions({ pows: 'android.permission.WRITE_EXTERNAL_STORAGE' })
      : { detail: 1 },

  /** Shows a file of the phone. Rejects when there is no such file. */
  openFile: ({ path, ...shown }: { path: string } & Omit<DocumentOptions, 'filePath'>) =>
    openDocument({ filePath: path, ...shown }),
}

/** Holds the screen across or upright, on every kind of phone. A pad goes back to lying as its owner holds it. */
export function turnScreen(isAcross: boolean) {
  if (profile.platform === 'ios') tools.setOrientationX(isAcross)
  if (isAcross) lockOrientation('landscape-primary')
  else if (profile.deviceType === 'pad') unlockOrientation()
  else lockOrientation('portrait-primary')
}
