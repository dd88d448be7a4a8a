import { defineAsyncComponent, shallowReactive } from 'vue'
import { openLayer } from '../layers'

/** Asks a framed page to run one of its global functions. Calls wait until the page is ready for them. */
export type ScriptCall = [name: string, ...args: unknown[]]

export interface WebViewOptions {
  id: string
  url: string
  /** Distance to the edges of the screen, in px. */
  top?: number
  bottom?: number
  /** Those with a higher one lie over the others; all of them lie over the pages. */
  z?: number
  /** In milliseconds. */
  fadeIn?: number
  /** A picture that stands in until the page has something to show. */
  sign?: string
}

export interface WebViewState extends Required<WebViewOptions> {
  shown: boolean
  calls: ScriptCall[]
}

const FreeWebView = defineAsyncComponent(() => import('./FreeWebView.vue'))

const closers = new Map<string, () => void>()

/** A web page over the whole app. It replaces one that has the same id. */
export function createWebView(options: WebViewOptions) {
  const view: WebViewState = shallowReactive({
    top: 0,
    bottom: 0,
    z: 1,
    fadeIn: 0,
    sign: '',
    ...options,
    shown: true,
    calls: shallowReactive([]),
  })
  closers.get(view.id)?.()
  const onBack = () => view.shown // it stays; the page below it is not to move either
  const { close } = openLayer(FreeWebView, { view }, { z: view.z, ofPage: false, fades: false, onBack })
  closers.set(view.id, close)

  return {
    isShown: () => view.shown,
    show: () => void (view.shown = true),
    /** The page goes on, unseen. */
    hide: () => void (view.shown = false),
    close,
    evaluate: (...call: ScriptCall) => void view.calls.push(call),
  }
}
