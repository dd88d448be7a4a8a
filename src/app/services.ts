import { shallowRef, type App } from 'vue'
import { config } from '@/config'
import { api } from '@/config/api'
import { layer } from '@/core/messages/layer'
import { throttle } from '@/core/navigation/throttle'
import * as crypto from '@/core/requests/crypto'
import { act } from './published/act'
import { adHelper } from './published/adHelper'
import { pub } from './published/pub'
import { request } from './published/request'
import { route } from './published/route'
import { test } from './published/test'
import { time } from './published/time'
import { userCache } from './published/userCache'
import { view } from './published/view'

const viewApi = { $config: config, $view: view, $ad: adHelper }

/** Gives a component what its template may call; without one, the same as references for its setup. */
function $setViewApi(component?: Partial<typeof viewApi>) {
  if (component) return Object.assign(component, viewApi)
  return { $config: shallowRef(config), $view: shallowRef(view), $ad: shallowRef(adHelper) }
}

const services = {
  ...viewApi,
  $setViewApi,
  $api: api,
  $req: request,
  $cache: userCache,
  $u: { layer, pub, route, test, act, throttle, time, color: config.color, crypto, ad: adHelper },
}

type Services = typeof services

declare global {
  interface Window extends Services {}
}

declare module 'vue' {
  interface ComponentCustomProperties extends Pick<Services, '$config' | '$view' | '$ad' | '$setViewApi'> {}
}

/** Our modules import what they need; this is for templates and for the console. */
export function publishServices(app: App) {
  Object.assign(window, services)
  Object.assign(app.config.globalProperties, viewApi, { $setViewApi })
}
