import { defineAsyncComponent, shallowReactive, type Component } from 'vue'
import { layers, levels, openLayer } from './layers'

export interface ToastOptions {
  title: string
  /** In milliseconds. */
  duration?: number
  icon?: 'none' | 'success'
}

export interface LoadingOptions {
  title?: string
  /** Takes every tap while it shows. */
  mask?: boolean
}

export interface ModalOptions {
  title?: string
  content?: string
  showCancel?: boolean
  cancelText?: string
  confirmText?: string
  cancelColor?: string
  confirmColor?: string
  /** Asks for a text; `content` is what the field holds at first. */
  editable?: boolean
  placeholder?: string
  /** Answers false to refuse the text: the dialog then stays open. */
  check?: (text: string) => boolean | Promise<boolean>
}

export interface ModalAnswer {
  confirm: boolean
  cancel: boolean
  /** The text of an editable dialog. */
  content?: string
}

export interface NativeConfirmOptions {
  title?: string
  message?: string
  buttons?: [string, string]
}

/** What `KitLayers` shows of them: a toast first, then the loading mask. */
export const messages = shallowReactive({
  toast: null as Required<ToastOptions> | null,
  loading: null as LoadingOptions | null,
})

/**
 * Stands before the sign of the loading mask, and stays when the page changes. The mask still holds: the toast may speak
 * of something else.
 */
export function showToast({ title, duration = 2000, icon = 'none' }: ToastOptions) {
  messages.toast = { title, duration, icon }
}

export function hideToast() {
  messages.toast = null
}

/** There is one loading mask in the whole app, and it goes with the page. Returns what ends this one, but no later one. */
export function showLoading({ title = '', mask = false }: LoadingOptions = {}) {
  const shown = { title, mask }
  messages.loading = shown
  return () => {
    if (messages.loading === shown) hideLoading()
  }
}

/** Leaves a toast alone. */
export function hideLoading() {
  messages.loading = null
}

const ModalDialog = defineAsyncComponent(() => import('./ModalDialog.vue'))
const ActionSheet = defineAsyncComponent(() => import('./ActionSheet.vue'))
const NativeConfirm = defineAsyncComponent(() => import('./NativeConfirm.vue'))

/** On a slow network the first dialog takes a moment: further taps must not lay the same one over it. */
const isAsked = (component: Component, props: object) =>
  layers.some((layer) => layer.component === component && JSON.stringify(layer.props) === JSON.stringify(props))

/** Neither `confirm` nor `cancel` is set when the page was left before an answer, or the same is being asked already. */
export async function showModal(options: ModalOptions): Promise<ModalAnswer> {
  if (isAsked(ModalDialog, options)) return { confirm: false, cancel: false }
  const { answer } = openLayer<ModalAnswer>(ModalDialog, options, {
    onBack: (close) => close({ confirm: false, cancel: true }),
  })
  return (await answer) ?? { confirm: false, cancel: false }
}

/** Resolves with the index of the chosen text, or -1. */
export async function showActionSheet(texts: string[]): Promise<number> {
  if (isAsked(ActionSheet, { texts })) return -1
  return (await openLayer<number>(ActionSheet, { texts }).answer) ?? -1
}

let closeConfirm = () => {}

/**
 * A question over everything, asked before another app opens. Only its buttons answer it. Resolves with the index of
 * the button, or -1 when the next question took its place.
 */
export async function confirmNative(options: NativeConfirmOptions = {}): Promise<number> {
  closeConfirm()
  const { answer, close } = openLayer<number>(NativeConfirm, options, {
    z: levels.native,
    ofPage: false,
    onBack: () => {},
  })
  closeConfirm = close
  return (await answer) ?? -1
}
