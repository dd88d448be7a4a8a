import { defineAsyncComponent } from 'vue'
import { KitError } from '@/kit/base/error'
import { keepTempFile, readFile, removeFile, toUrl, writeFile } from '@/kit/data/files'
import { getStorageSync, setStorageSync } from '@/kit/data/storage'
import { screen } from '@/kit/frame/screen'
import { wire } from '@/kit/network/wire'
import { withPageHidden } from '@/kit/pages/stack'
import { profile } from '@/kit/phone/device'
import { askPermission } from '@/kit/phone/permissions'
import { showActionSheet, showToast } from '@/kit/ui/dialogs'
import { layers, levels, openLayer } from '@/kit/ui/layers'

const AlbumSheet = defineAsyncComponent(() => import('@/kit/ui/pictures/AlbumSheet.vue'))
const PicturePreview = defineAsyncComponent(() => import('@/kit/ui/pictures/PicturePreview.vue'))

// Choosing

/** Opens the browser's own picker. It gives nothing when the learner cancels. */
export async function pickFiles(accept: string, multiple: boolean): Promise<File[]> {
  // A browser opens it only right after a tap, which may be long ago: then we ask for another one.
  if (navigator.userActivation?.isActive === false && (await showActionSheet(['从手机中选择'])) < 0) return []
  const input = Object.assign(document.createElement('input'), { type: 'file', accept, multiple, hidden: true })
  document.body.append(input) // or Safari may forget it while the album is open, and its answer with it
  return new Promise<File[]>((resolve) => {
    input.addEventListener('change', () => resolve([...(input.files ?? [])]))
    input.addEventListener('cancel', () => resolve([]))
    input.click()
  }).finally(() => input.remove())
}

/** A desktop has no album, so the phone on it brings one. The second click of a double one opens no other. */
async function pickFromAlbum(count: number): Promise<Blob[]> {
  if (layers.some(({ component }) => component === AlbumSheet)) return []
  return (await openLayer<Blob[]>(AlbumSheet, { count }, { z: levels.screen, ofPage: false }).answer) ?? []
}

/** Gives the temporary paths of the chosen pictures; rejects with "cancel" when none was chosen. */
export async function chooseImage({ count = 9 } = {}): Promise<string[]> {
  const chosen = await withPageHidden(() =>
    screen.value.framed ? pickFromAlbum(count) : pickFiles('image/*', count > 1),
  )
  if (!chosen.length) throw new KitError('no picture was chosen', 'cancel')
  if (chosen.length > count) showToast({ title: `最多选择 ${count} 张图片` })
  return chosen.slice(0, count).map(keepTempFile)
}

/** Gives the temporary path of a file, its name and its size in MB; rejects with "cancel" when none was chosen. */
export async function chooseFile(): Promise<{ path: string; name: string; size: number }> {
  const [file] = await withPageHidden(() => pickFiles('', false))
  if (!file) throw new KitError('no file was chosen', 'cancel')
  return { path: keepTempFile(file), name: file.name, size: file.size / 2 ** 20 }
}

// Pictures

/** Where a picture is shown from, be it a file of the phone or an address; "" when it can't be had. */
const addressOf = async (picture: string) =>
  (picture.startsWith('_') ? await toUrl(picture).catch(() => '') : wire(picture)) ?? ''

let preview: Promise<void> | undefined

/**
 * Shows pictures on the whole screen, `start` first. Resolves when the learner has closed them. The second tap of a double
 * one opens no other.
 */
export function previewImage(pictures: string[], start = 0): Promise<void> {
  preview ??= withPageHidden(async () => {
    const addresses = await Promise.all(pictures.map(addressOf))
    if (addresses.length) await openLayer(PicturePreview, { addresses, start }, { z: levels.screen }).answer
  }).finally(() => (preview = undefined))
  return preview
}

/** Makes a temporary file of a data address. */
export const dataUrlToFile = async (url: string) => keepTempFile(await readFile(url))

// The album

const albumKey = 'kit:album'
const albumSize = 30

/** Paths of the saved pictures, the newest first. */
export const albumPictures = () => (getStorageSync(albumKey) || []) as string[]

/** Albums don't show drawings, nor does any app read a code from one there. */
async function asPhoto(picture: Blob): Promise<Blob> {
  if (!picture.type.startsWith('image/svg')) return picture
  const drawing = new Image()
  drawing.src = URL.createObjectURL(picture)
  await drawing.decode().finally(() => URL.revokeObjectURL(drawing.src))
  const scale = Math.max(1, 1200 / drawing.width)
  const canvas = new OffscreenCanvas(drawing.width * scale, drawing.height * scale)
  canvas.getContext('2d')!.drawImage(drawing, 0, 0, canvas.width, canvas.height)
  return canvas.convertToBlob()
}

async function addToAlbum(picture: Blob) {
  const path = `_album/${Date.now()}`
  await writeFile(path, picture)
  const pictures = [path, ...albumPictures()]
  setStorageSync(albumKey, pictures.slice(0, albumSize))
  await Promise.all(pictures.slice(albumSize).map(removeFile))
  return path
}

/**
 * Keeps a picture in the phone's album, and in the browser's downloads. Without the learner's permission it rejects
 * with "denied".
 */
export async function saveImageToAlbum(path: string) {
  const permission = profile.platform === 'android' ? 'storage' : 'album'
  const wasRefused = profile.permissions[permission] === 'denied'
  const state = await askPermission(permission)
  if (state !== 'authorized' && state !== 'limited') {
    throw new KitError(wasRefused ? 'saveImageToPhotosAlbum:fail auth deny' : 'user deny', 'denied')
  }
  const picture = await asPhoto(await readFile(path))
  const link = document.createElement('a')
  link.href = await toUrl(await addToAlbum(picture))
  link.download = `${Date.now()}.${/\/(\w+)/.exec(picture.type)?.[1] ?? 'png'}`
  link.click()
}

// Sound

export interface AudioPlayer {
  /** In seconds; missing while it is unknown, and not finite for a stream. */
  readonly duration: number | undefined
  readonly currentTime: number
  readonly paused: boolean
  /** Rejects when the address can't be played. */
  play: () => Promise<void>
  pause: () => void
  seek: (seconds: number) => void
  /** Stops the sound for good. */
  destroy: () => void
  onCanPlay: (listener: () => void) => void
  onTimeUpdate: (listener: (seconds: number) => void) => void
  onEnded: (listener: () => void) => void
  onError: (listener: () => void) => void
}

export function createAudio(source: string): AudioPlayer {
  const audio = new Audio()
  let wanted = false
  const ready = addressOf(source).then((address) => {
    audio.src = address
  })
  return {
    get duration() {
      return Number.isNaN(audio.duration) ? undefined : audio.duration
    },
    get currentTime() {
      return audio.currentTime
    },
    get paused() {
      return !wanted || audio.paused
    },
    async play() {
      wanted = true
      await ready
      if (!wanted) return
      await audio.play().catch((error) => {
        if (wanted) throw error
      })
    },
    pause() {
      wanted = false
      audio.pause()
    },
    seek(seconds) {
      audio.currentTime = seconds
    },
    destroy() {
      this.pause()
      void ready.then(() => {
        audio.removeAttribute('src')
        audio.load()
      })
    },
    onCanPlay: (listener) => audio.addEventListener('canplay', listener),
    onTimeUpdate: (listener) => audio.addEventListener('timeupdate', () => listener(audio.currentTime)),
    onEnded: (listener) => audio.addEventListener('ended', listener),
    onError: (listener) => audio.addEventListener('error', listener),
  }
}
