import { KitError } from '@/kit/base/error'

const reasons: Record<string, string> = {
  denied: '需要授权才能保存到相册哦~',
  full: '手机存储空间不足，保存失败',
}

/** What the learner can mend when the phone doesn't take a picture; undefined where it gives no such reason. */
export const whyNotSaved = (error: unknown) => (error instanceof KitError ? reasons[error.code] : undefined)
