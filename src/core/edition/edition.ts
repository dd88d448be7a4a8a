import { config } from '@/config'

/** Whether the app is one of these editions. */
export const isSelectPackName = (codes: string[] = []) => codes.includes(config.appInfo.appCode)

export const isSelectGroupName = (groups: string[] = []) => groups.includes(config.appInfo.appGroup)

/** The home tab of this edition. */
export const homePath = () =>
  isSelectPackName(['QUZO']) ? '/pages/main/main/index/index' : '/pages/-/main/index/index'

/**
 * Whether version `a` is newer than `b`. Compares digit by digit, so every part of a version must have a single digit:
 * 3.2.10 does not count as newer than 3.2.9.
 */
export function isVesion(a?: string | number, b?: string | number): boolean {
  const [left, right] = [a, b].map(
    (version) =>
      String(version ?? '')
        .match(/\d/g)
        ?.join('') ?? '',
  )
  return left!.length === right!.length && left! > right!
}
