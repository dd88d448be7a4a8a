import { getStorageSync, setStorageSync } from '@/kit/data/storage'
import { getVendor } from '@/kit/phone/device'
import { requestPermission } from '@/kit/phone/permissions'
import { openLayer } from '@/kit/ui/layers'
import { route } from '@/core/navigation/route'
import { userCache } from '@/core/storage/userCache'
import PermissionPop from './PermissionPop.vue'
import { openAppPermissionSettings } from './permissionStates'

interface PermissionUse {
  /** Where the phone's last answer is kept: 1 is granted, anything else but 0 is a refusal that only the settings undo. */
  storageKey: string
  permission: string
  title?: string
  lines: string[]
  /** Comes up from the bottom on pages of the newer tree. */
  isSheet?: boolean
  /** Makers whose phones need no permission for it, as pages of the older tree have it. */
  freeOn?: string[]
}

const isOlderPage = () => route.getPageRoute().startsWith('/sub/')

/** Tells the learner why the app wants a permission before the phone asks for it. */
function permissionPop({ storageKey, permission, title, lines, isSheet = false, freeOn = [] }: PermissionUse) {
  const isFree = () => userCache.getSystemInfo(false).isIos || (isOlderPage() && freeOn.includes(getVendor()))

  async function ask() {
    const answer = isFree() ? 1 : await requestPermission(permission)
    setStorageSync(storageKey, answer)
    return answer
  }

  const explain = (action: string) =>
    openLayer<boolean>(PermissionPop, { title, lines, action, isSheet: isSheet && !isOlderPage() }).answer

  /** Whether the app may go ahead. */
  async function open(known = getStorageSync(storageKey)): Promise<boolean> {
    const isFirstTime = !isFree() && !known
    const answer = isFirstTime ? 0 : await ask()
    if (answer === 1) return true
    if (!(await explain(answer ? '去设置' : '确认'))) return false
    if (!answer) {
      const next = await ask()
      return next === 1 || open(next)
    }
    void openAppPermissionSettings()
    return false
  }

  return { open }
}

const general = '1.为给你提供特定的服务，我们会申请相机/存储权限；'

/** Before a picture is saved to the album. */
export const albumAndWriteStoragePop = permissionPop({
  storageKey: 'albumAndWriteStorageAuthState',
  permission: 'android.permission.WRITE_EXTERNAL_STORAGE',
  title: '保存图片',
  lines: ['在向您提供保存海报、二维码的服务时，我们会访问您设备上的照片/媒体内容和文件'],
})

/** Before pictures are chosen from the album. */
export const albumAndReadStoragePop = permissionPop({
  storageKey: 'albumAndReadStorageAuthState',
  permission: 'android.permission.READ_EXTERNAL_STORAGE',
  lines: [general, '2.您如果用到提问/反馈建议/投诉应用或与客服沟通：我们会申请相机/存储权限；'],
  isSheet: true,
  freeOn: ['oppo', 'vivo', 'HONOR'],
})

/** Before the camera reads a code. */
export const scanCodePop = permissionPop({
  storageKey: 'scanCodeAuthState',
  permission: 'android.permission.CAMERA',
  lines: [general, '2.您如果用到扫码登录web系统：我们会申请相机/存储权限；'],
})
