import { createPinia, setActivePinia } from 'pinia'
import { beforeEach, expect, it, vi } from 'vitest'
import { KitError } from '@/kit/base/error'
import { fileExists, keepTempFile, saveFile } from '@/kit/data/files'
import { openDocument } from '@/kit/media/documents'
import { download } from '@/kit/network/http'
import { usedInPage } from '@/kit/pages/mountPage'
import { profile } from '@/kit/phone/device'
import { messages } from '@/kit/ui/dialogs'
import { layers } from '@/kit/ui/layers'
import type { Generation } from '@/config/pages'
import { route } from '@/core/navigation/route'
import { userCache } from '@/core/storage/userCache'
import { useFileOpener } from './useFileOpener'

vi.mock('@/kit/network/http', async (load) => ({ ...(await load<object>()), download: vi.fn() }))
vi.mock('@/kit/media/documents', () => ({ openDocument: vi.fn() }))
vi.mock('@/kit/data/files', async (load) => ({ ...(await load<object>()), saveFile: vi.fn(), fileExists: vi.fn() }))
const openAuto = vi.spyOn(route, 'openAuto').mockReturnValue()

const open = (generation: Generation = 'newer') => usedInPage(() => useFileOpener(generation)).used

const answer = (statusCode: number) => ({ statusCode, tempFilePath: keepTempFile(new Blob()) })
const full = new KitError('the maximum is reached', 'full')
const guide = 'https://static.quzo.example/a/guide.pdf?v=3'

beforeEach(() => {
  vi.clearAllMocks()
  localStorage.clear()
  setActivePinia(createPinia())
  userCache.initCache()
  profile.network = 'wifi'
  vi.mocked(download).mockImplementation(async () => answer(200))
  vi.mocked(saveFile).mockImplementation(async () => `_doc/saved/${Math.random()}`)
  vi.mocked(openDocument).mockResolvedValue()
})

it('fetches a file once, and opens it again without a network', async () => {
  await open().onOpen(guide, '', '考试指南')
  profile.network = 'none'
  await open('older').onOpen(guide.replace('v=3', 'v=4'))
  expect(download).toHaveBeenCalledOnce()
  const [first, again] = vi.mocked(openDocument).mock.calls.map(([options]) => options)
  expect(first).toMatchObject({ fileType: 'pdf', title: '考试指南' })
  expect(again).toEqual({ filePath: first!.filePath, fileType: 'pdf', title: 'guide' })
})

it.each(['download.do?id=', 'pdf?id='])('never takes one agreement for another: %s', async (address) => {
  const { onOpen } = open()
  await onOpen(`https://api.quzo.example/${address}1`, 'pdf')
  await onOpen(`https://api.quzo.example/${address}2`, 'pdf')
  expect(download).toHaveBeenCalledTimes(2)
})

it('fetches a file again that the phone has lost', async () => {
  const { onOpen } = open()
  await onOpen(guide)
  vi.mocked(openDocument).mockRejectedValueOnce(new KitError('no such file', 'missing'))
  vi.mocked(fileExists).mockResolvedValue(false)
  await onOpen(guide)
  expect(messages.toast?.title).toBe('文件打开失败')
  await onOpen(guide)
  expect(download).toHaveBeenCalledTimes(2)
  expect(openDocument).toHaveBeenCalledTimes(3)
})

it('opens what a full phone cannot keep', async () => {
  vi.mocked(saveFile).mockRejectedValue(full)
  await open().onOpen(guide)
  expect(openDocument).toHaveBeenCalledOnce()
})

it('opens a file whose progress was closed', async () => {
  const { onOpen, isShow } = open()
  vi.mocked(download).mockImplementationOnce(async () => {
    isShow.value = false
    return answer(200)
  })
  await onOpen(guide)
  expect(openDocument).toHaveBeenCalledOnce()
})

it('asks once before it uses a mobile network', async () => {
  profile.network = '4g'
  const { onOpen } = open()
  const answerWith = async (confirm: boolean) => {
    await expect.poll(() => layers).toHaveLength(1)
    layers[0]!.close({ confirm, cancel: !confirm })
  }
  await Promise.all([onOpen(guide), answerWith(false)])
  expect(download).not.toHaveBeenCalled()
  await Promise.all([onOpen(guide), answerWith(true)])
  await onOpen('https://static.quzo.example/other.pdf')
  expect(download).toHaveBeenCalledTimes(2)
})

it.each([
  ['https://api.quzo.example/pay.do', 404],
  ['https://api.quzo.example/pay.html', 200],
])('opens %s without the login when a web page calls it a picture', async (address, status) => {
  vi.mocked(download).mockResolvedValue(answer(status))
  await open().onSave(address)
  expect(openAuto).toHaveBeenCalledWith(address, expect.objectContaining({ isParam: false }))
})

it.each<[string, Generation, () => void, string, number]>([
  ['a broken line', 'newer', () => vi.mocked(download).mockRejectedValue(new Error()), '下载失败', 0],
  ['a missing file', 'newer', () => vi.mocked(download).mockResolvedValue(answer(404)), '下载失败', 1],
  ['a missing file', 'older', () => vi.mocked(download).mockResolvedValue(answer(404)), '下载失败', 0],
  ['a full phone', 'newer', () => vi.mocked(saveFile).mockRejectedValue(full), '文件太大，或存储空间不够，保存失败', 0],
  ['a full phone', 'older', () => vi.mocked(saveFile).mockRejectedValue(full), '保存失败', 0],
])('tells of %s on %s pages, and can try again', async (_, generation, fail, text, pagesOpened) => {
  fail()
  const { onOpen, isShow } = open(generation)
  await onOpen(guide)
  expect(messages.toast?.title).toBe(text)
  expect(isShow.value).toBe(false)
  expect(openAuto).toHaveBeenCalledTimes(pagesOpened)
  await onOpen(guide)
  expect(download).toHaveBeenCalledTimes(2)
})
