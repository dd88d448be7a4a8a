import { config } from '@/config'
import { abilities, belongings } from '@/config/editions'
import { link } from '@/config/link'

/** Whether the app is one of these editions. */
export const isSelectPackName = (codes: string[] = []) => codes.includes(config.appInfo.appCode)

/** Whether learners of this edition can do it. Never ask at import: the app learns its edition as it starts. */
export const can = (ability: keyof typeof abilities) => isSelectPackName(abilities[ability])

type Belongings = typeof belongings

/** What this edition has of its own, if anything. */
export function own<Name extends keyof Belongings>(name: Name) {
  const owners: Partial<Record<string, string | number>> = belongings[name]
  return owners[config.appInfo.appCode] as Belongings[Name][keyof Belongings[Name]] | undefined
}

/** The home tab of this edition. */
export const homePath = () => own('home') ?? link('/pages/-/main/index/index')

/**
 * Whether version `a` is newer than `b`. Compares digit by digit, so every part of a version must have a single digit:
 * 3.2.10 does not count as newer than 3.2.9.
 */
export function isNewerVersion(a?: string | number, b?: string | number): boolean {
  const [left, right] = [a, b].map(
    (version) =>
      String(version ?? '')
        .match(/\d/g)
        ?.join('') ?? '',
  )
  return left!.length === right!.length && left! > right!
}
