/** Values of the app lie beside the plain texts that local web pages share, so each kind has a prefix of its own. */
const valueKey = (key: string) => `value:${key}`
const plainKey = (key: string) => `plain:${key}`

/** What lies under a key, as any tab last wrote it; null when there is nothing, or no storage. */
export function storedText(key: string) {
  try {
    return localStorage.getItem(valueKey(key))
  } catch {
    return null
  }
}

/** Runs when another tab has written, and when this one wakes, since a sleeping tab hears nothing. */
export function onOtherTab(listener: () => void) {
  addEventListener('storage', listener)
  addEventListener('pageshow', listener)
  document.addEventListener('visibilitychange', listener)
}

/** The stored value in the kind it was stored in, or "" when there is none. */
export function getStorageSync(key: string): unknown {
  const text = storedText(key)
  if (text === null) return ''
  try {
    return JSON.parse(text)
  } catch {
    return ''
  }
}

/** Keeps any JSON value. With a full storage it gives false, and the app goes on without. */
export function setStorageSync(key: string, value: unknown): boolean {
  const text = JSON.stringify(value)
  if (text !== undefined) return setItem(valueKey(key), text)
  removeStorageSync(key)
  return true
}

/** The same for a text under a key of the kit's own. */
export function setItem(key: string, text: string): boolean {
  try {
    localStorage.setItem(key, text)
    return true
  } catch (error) {
    console.warn(`"${key}" could not be kept on the phone`, error)
    return false
  }
}

export function removeStorageSync(key: string) {
  localStorage.removeItem(valueKey(key))
}

/** The keys of all stored values. */
export const storageKeys = () =>
  Object.keys(localStorage).flatMap((key) => (key.startsWith(valueKey('')) ? key.slice(valueKey('').length) : []))

export const getStorage = async (key: string) => getStorageSync(key)
export const setStorage = async (key: string, value: unknown) => void setStorageSync(key, value)

/** Plain texts that the app shares with its local web pages; "" when there is none. */
export const getPlainItem = (key: string) => localStorage.getItem(plainKey(key)) ?? ''
export const setPlainItem = (key: string, text: string) => void setItem(plainKey(key), text)
export const removePlainItem = (key: string) => localStorage.removeItem(plainKey(key))
