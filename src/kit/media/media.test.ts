/*
 * Runs choosing, saving and previewing against a faked browser picker, while the layers and the
 * profile are the real ones. Profile, storage and layers are shared by the tests: the first two
 * are set anew before each, but a test has to close the layers that it opens.
 */
import { beforeEach, expect, it, vi } from 'vitest'
import { readFile, keepTempFile } from '@/kit/data/files'
import { permissionStates, profile } from '@/kit/frame/profile'
import { layers } from '@/kit/ui/layers'
import { albumPictures, chooseFile, chooseImage, previewImage, saveImageToAlbum } from './media'

// Hoisted above the imports, because `screen.ts` and `profile.ts` call `matchMedia` while they
// load.
vi.hoisted(() => vi.stubGlobal('matchMedia', () => ({ matches: false }))) // a phone, not a desktop

const picture = (text = 'picture') => keepTempFile(new Blob([text], { type: 'image/png' }))

/** What the browser's own picker gives; null when the learner cancels it. */
function pick(files: File[] | null) {
  // The event fires within the click itself, so `pickFiles` must have its listeners on the input
  // before it clicks.
  vi.spyOn(HTMLInputElement.prototype, 'click').mockImplementation(function (this: HTMLInputElement) {
    if (files) Object.defineProperty(this, 'files', { value: files })
    this.dispatchEvent(new Event(files ? 'change' : 'cancel'))
  })
}

beforeEach(() => {
  vi.restoreAllMocks()
  localStorage.clear()
  profile.platform = 'ios'
  profile.permissions = permissionStates('authorized')
})

it('gives the chosen pictures, as many as were asked for', async () => {
  const files = ['1', '2', '3'].map((name) => new File([name], `${name}.png`))
  pick(files)
  const paths = await chooseImage({ count: 2 })
  expect(await Promise.all(paths.map(readFile))).toEqual(files.slice(0, 2))
})

it('fails when nothing was chosen', async () => {
  pick(null)
  await expect(chooseImage()).rejects.toMatchObject({ code: 'cancel' })
  await expect(chooseFile()).rejects.toMatchObject({ code: 'cancel' })
})

it('tells the size of a file in MB', async () => {
  // 1,572,864 bytes / 2 ** 20 = 1.5 MB.
  pick([new File([new Uint8Array(1_572_864)], 'notes.pdf')])
  expect(await chooseFile()).toMatchObject({ name: 'notes.pdf', size: 1.5 })
})

it('keeps saved pictures in the album, the newest first', async () => {
  await saveImageToAlbum(picture('old'))
  await saveImageToAlbum(picture('new'))
  const saved = await Promise.all(albumPictures().map(async (path) => (await readFile(path)).text()))
  expect(saved).toEqual(['new', 'old'])
})

it('saves nothing against the learner', async () => {
  profile.permissions = permissionStates('not determined')
  const saved = saveImageToAlbum(picture())
  await expect.poll(() => layers).toHaveLength(1)
  layers[0]!.close('denied')
  await expect(saved).rejects.toThrow('user deny')
  // The refusal is now in the profile before the call, which selects the other message.
  await expect(saveImageToAlbum(picture())).rejects.toThrow('saveImageToPhotosAlbum:fail auth deny')
  expect(albumPictures()).toEqual([])
})

it('opens one preview for two taps, and another once that is closed', async () => {
  for (let turn = 0; turn < 2; turn++) {
    const previews = [previewImage(['/picture.png']), previewImage(['/picture.png'])]
    await vi.waitFor(() => expect(layers).not.toHaveLength(0))
    // Gives a wrongly opened second layer the time to show up before they are counted.
    await new Promise((resolve) => setTimeout(resolve))
    expect(layers).toHaveLength(1)
    layers[0]!.close()
    // Both calls share one promise; once it settles, `preview` is cleared and the next turn can
    // open again.
    await Promise.all(previews)
  }
})
