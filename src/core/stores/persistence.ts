import type { PiniaPluginContext, StateTree } from 'pinia'
import { fitting, isRecord } from '@/kit/data/shape'
import { getStorageSync, setStorageSync } from '@/kit/data/storage'

declare module 'pinia' {
  interface DefineStoreOptionsBase<S, Store> {
    /** Keep the state on the phone, as JSON text under the store's id. */
    persist?: boolean
  }
}

/** Restores a store when it is first used and saves it once in every turn that changed it. */
export function persistence({ options, store }: PiniaPluginContext) {
  if (!options.persist) return
  const saved = readRecord(store.$id)
  if (saved) store.$patch(fitting<StateTree>(saved, store.$state))
  store.$subscribe((_mutation, state) => setStorageSync(store.$id, JSON.stringify(state)), { detached: true })
}

/** A stored record, whether it was written as JSON text or as a record; null when there is none that can be read. */
export function readRecord(id: string): StateTree | null {
  try {
    const stored: unknown = getStorageSync(id)
    const value: unknown = typeof stored === 'string' && stored ? JSON.parse(stored) : stored
    return isRecord(value) ? value : null
  } catch {
    return null
  }
}
