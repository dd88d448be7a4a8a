import { reactive } from 'vue'
import { profile, type Platform } from '../profile'

/** What the phone knows of the app that it runs; the app hands it in when it starts. */
export interface InstalledApp {
  name: string
  icon: string
  /** The application id of the package. */
  appId: string
  /** As it was delivered; `installedVersion` knows what packages have made of it. */
  version: string
  versionCode: string
  /** The sales channel that the package came from, by system. */
  channel: Partial<Record<Platform, string>>
  /** Editions that the device panel offers, by code. */
  editions: Record<string, string>
  /** Where the phone finds the cloud that holds films and live rooms, and the store that sells inside apps. */
  hosts: { vod: string; store: string }
}

export const installedApp = reactive<InstalledApp>({
  name: document.title,
  icon: '',
  appId: '',
  version: '',
  versionCode: '',
  channel: {},
  editions: {},
  hosts: { vod: 'https://vod.example', store: 'https://store.example' },
})

export const installApp = (app: Partial<InstalledApp>) => Object.assign(installedApp, app)

export const installedVersion = () => profile.appVersion || installedApp.version
