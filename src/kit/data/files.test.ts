import { expect, it } from 'vitest'
import { copyFile, fileExists, keepTempFile, readFile, removeFile, saveFile, toUrl } from './files'

const temporary = (text: string) => keepTempFile(new File([text], 'notes.txt'))
const textOf = async (path: string) => (await readFile(path)).text()

it('keeps copies of temporary files until their folder is removed', async () => {
  await copyFile(temporary('one'), '_doc/subtitles/a.vtt')
  await copyFile(temporary('two'), '_doc/subtitles/a.vtt')
  await copyFile(temporary('other'), '_doc/subtitles-old/a.vtt')
  expect(await textOf('_doc/subtitles/a.vtt')).toBe('two')

  await removeFile('_doc/subtitles')
  expect(await fileExists('_doc/subtitles/a.vtt')).toBe(false)
  expect(await fileExists('_doc/subtitles-old/a.vtt')).toBe(true)
  await expect(readFile('_doc/subtitles/a.vtt')).rejects.toMatchObject({ code: 'missing' })
})

it('gives a file a new address only when it has changed', async () => {
  const path = await saveFile(temporary('one'))
  const address = await toUrl(path)
  expect(await toUrl(path)).toBe(address)
  await copyFile(temporary('two'), path)
  expect(await toUrl(path)).not.toBe(address)
})
