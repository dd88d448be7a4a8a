import { defineAsyncComponent } from 'vue'
import { KitError } from '@/kit/base/error'
import { readFile } from '@/kit/data/files'
import { installedApp, installedVersion } from '@/kit/frame/apps/installedApp'
import { openOtherApp } from '@/kit/frame/apps/otherApp'
import { profile } from '@/kit/frame/profile'
import { restart } from '@/kit/pages/stack'

/** The first line of every package, as JSON. */
export interface PackageHead {
  /** The application id that the package belongs to. */
  appId: string
  version: string
  /** A patch holds the app's own files alone. */
  kind: 'app' | 'patch'
}

const PackageInstaller = defineAsyncComponent(() => import('@/kit/frame/apps/PackageInstaller.vue'))

/**
 * Installs a downloaded package. A patch is quiet and shows after the next restart; with `force` it may also be older
 * than what is installed. A whole app goes to the phone's installer, which asks the learner and then starts it anew.
 */
export async function install(path: string, { force = false } = {}) {
  const { appId, kind, version } = await readHead(path)
  if (appId !== installedApp.appId) throw new KitError('the package belongs to another app', 'package')
  if (kind === 'app') {
    const isAgreed = await openOtherApp<boolean>(PackageInstaller, { version })
    if (!isAgreed) throw new KitError('the learner did not install it', 'cancel')
  } else if (!force && !isNewer(version)) throw new KitError('nothing newer in the package', 'version')
  profile.appVersion = version === installedApp.version ? '' : version
  if (kind === 'app') await restart()
}

async function readHead(path: string): Promise<PackageHead> {
  const file = await readFile(path)
  const [line = ''] = (await file.slice(0, 1000).text()).split('\n', 1)
  try {
    return JSON.parse(line)
  } catch {
    throw new KitError('this is no package', 'package')
  }
}

const isNewer = (version: string) => version.localeCompare(installedVersion(), 'en', { numeric: true }) > 0
