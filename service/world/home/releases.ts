import { createHash } from 'node:crypto'
import type { PackageHead } from '@/kit/phone/install'
import { config } from '@/config'
import type { NewestPatch, NewestVersion } from '@/core/edition/appConfigService'

type Kind = PackageHead['kind']

const { appId, versions } = config.appInfo

export const releases = [...new Set(versions.map(({ version }) => version))]

/** The one system besides Android that installs what doesn't come from its shop. */
const isForHarmony = (version: string) =>
  versions.some((each) => each.channel === 'harmony' && each.version === version)

export function packagePath(kind: Kind, version: string) {
  const ending = kind === 'patch' ? 'patch' : isForHarmony(version) ? 'hap' : 'apk'
  return `app/quzo-${version}.${ending}`
}

/** Big enough to see it arrive. */
const size = 1_600_000

export function packageFile(kind: Kind, version: string) {
  const head: PackageHead = { appId, version, kind }
  return Buffer.alloc(size, `${JSON.stringify(head)}\n`)
}

const announce = (kind: Kind, version: string) => ({
  url: `${config.hosts.staticUrl}/${packagePath(kind, version)}`,
  digest: createHash('sha256').update(packageFile(kind, version)).digest('hex'),
})

const notes = '答题卡支持按章节查看<br>离线课程可以断点续传<br>修复了若干问题'

/**
 * What a phone could install over the version it has. Apple's phones get patches only. A version with another first
 * number no longer works with the services, so it must go.
 */
export function newerThan(installed: string, channel: string): { version: NewestVersion | null; patch?: NewestPatch } {
  const newest = (versions.find((each) => each.channel === channel) ?? versions[0]!).version
  if (installed.localeCompare(newest, 'en', { numeric: true }) >= 0) return { version: null }
  const forced = parseInt(installed) < parseInt(newest) ? 'Y' : 'N'
  if (channel === 'ios') {
    const { url, digest } = announce('patch', newest)
    return { version: null, patch: { newPatchUrl: url, newPatchForcedUpdate: forced, digest } }
  }
  return { version: { versionNum: newest, forcedUpdate: forced, descripe: notes, ...announce('app', newest) } }
}
