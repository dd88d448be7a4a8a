import { markRaw, shallowReactive, type Component } from 'vue'
import { guardBack } from '@/kit/pages/backGuards'

/** Something that lies over the pages until it has an answer. */
export interface Layer {
  id: number
  component: Component
  props: object
  z: number
  /** Belongs to the page it was opened over, and closes with it. */
  ofPage: boolean
  fades: boolean
  close: (answer?: any) => void
}

/** Which layers lie over which. Web views choose a place of their own below 10000. */
export const levels = { screen: 10000, dialog: 20000, native: 30000, phone: 35000, message: 40000 }

/** What `KitLayers` draws. Layers opened before it is there wait here. */
export const layers = shallowReactive<Layer[]>([])

export interface LayerOptions<Answer> {
  z?: number
  ofPage?: boolean
  fades?: boolean
  /**
   * What the phone's back button does; by default it closes the layer without an answer. Returning false leaves the
   * button to what lies below.
   */
  onBack?: (close: (answer?: Answer) => void) => unknown
}

let lastId = 0

/** Lays a component over the pages until it emits `close`, and gives what it closed with. */
export function openLayer<Answer>(component: Component, props: object, options: LayerOptions<Answer> = {}) {
  const { z = levels.dialog, ofPage = true, fades = true, onBack = (close) => close() } = options
  let settle!: (answer?: Answer) => void
  const answer = new Promise<Answer | undefined>((resolve) => (settle = resolve))
  function close(given?: Answer) {
    const index = layers.indexOf(layer)
    if (index >= 0) layers.splice(index, 1)
    releaseBack()
    settle(given)
  }
  const layer: Layer = { id: ++lastId, component: markRaw(component), props, z, ofPage, fades, close }
  const releaseBack = guardBack(() => onBack(close) !== false)
  layers.push(layer)
  return { answer, close }
}

export const closePageLayers = () => layers.filter((layer) => layer.ofPage).forEach((layer) => layer.close())
