import type { PiniaPluginContext, StateTree } from 'pinia'
import { completed, fitting, isRecord } from '@/kit/data/shape'
import { getStorageSync, onOtherTab, setStorageSync } from '@/kit/data/storage'

declare module 'pinia' {
  interface DefineStoreOptionsBase<S, Store> {
    /** Keep the state on the phone, as JSON text under the store's id. */
    persist?: boolean
  }
}

let isTakingOver = false

/** Whether a change that is just heard of was made in another tab. */
export const isFromOtherTab = () => isTakingOver

/** Makes a change that another tab has made before. */
export function takeOver(change: () => void) {
  isTakingOver = true
  change()
  isTakingOver = false
}

/**
 * Restores a store when it is first used, and saves the fields that changed once in every turn. What another tab has
 * saved since is taken over, field by field.
 */
export function persistence({ options, store }: PiniaPluginContext) {
  if (!options.persist) return
  const { $id: id } = store
  /** What the storage holds of each field, as text. */
  const known = new Map<string, string>()

  const changesOf = (state: StateTree) =>
    Object.keys(state).filter((name) => JSON.stringify(state[name]) !== known.get(name))
  const remember = (state: StateTree, names: string[]) =>
    names.forEach((name) => known.set(name, JSON.stringify(state[name])))
  const pick = (state: StateTree, names: string[]) => Object.fromEntries(names.map((name) => [name, state[name]]))

  function follow() {
    const defaults: StateTree = options.state!()
    const saved = completed(fitting<StateTree>(readRecord(id), defaults), defaults)
    const changes = changesOf(saved)
    remember(saved, changes)
    if (!changes.length) return
    takeOver(() => store.$patch((state: StateTree) => void Object.assign(state, pick(saved, changes))))
  }

  /** What a full storage refuses is tried again with the next change. */
  function save(state: StateTree) {
    const changes = changesOf(state)
    if (!changes.length) return
    const isSaved = setStorageSync(id, JSON.stringify({ ...state, ...readRecord(id), ...pick(state, changes) }))
    if (isSaved) remember(state, changes)
  }

  follow()
  store.$subscribe((_mutation, state) => save(state), { detached: true })
  onOtherTab(follow)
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
