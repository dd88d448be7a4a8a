import { shallowRef, type App } from 'vue'
import { config } from '@/config'
import { api } from '@/config/api'
import { act } from '@/core/act'
import { adHelper } from '@/core/adHelper'
import * as crypto from '@/core/crypto'
import { layer } from '@/core/layer'
import { pub } from '@/core/pub'
import { request } from '@/core/request'
import { route } from '@/core/route'
import { test } from '@/core/test'
import { throttle } from '@/core/throttle'
import { time } from '@/core/time'
import { userCache } from '@/core/userCache'
import { view } from '@/core/view'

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
