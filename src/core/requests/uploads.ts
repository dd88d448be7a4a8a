import { chooseFile, chooseImage } from '@/kit/media/media'
import { upload } from '@/kit/network/http'
import { decodeText } from '@/kit/pages/query'
import { config } from '@/config'
import { api } from '@/config/api'
import { withLoading } from '@/core/loading/withLoading'
import { layer } from '@/core/messages/layer'
import { userCache } from '@/core/storage/userCache'
import type { Envelope } from './calls'

/** What the service says of a stored file. */
export interface StoredFile {
  url: string
  name?: string
}

type Form = Record<string, unknown>

const largestFile = 10
const failed = '上传失败，请重试'

/** What a caller gets of each file: the service's whole record, or its address. */
type Uploaded<Full extends boolean> = Full extends true ? StoredFile : string

/** Without the upload it is the file's place on the phone. */
type Picked<Upload extends boolean, Full extends boolean> = Upload extends true ? Uploaded<Full> : string

/** Lets the learner pick up to nine pictures and stores them; empty when nothing was picked or stored. */
export async function uChooseImage<Upload extends boolean = true, Full extends boolean = false>(
  count = 1,
  form: Form = { user: 'test' },
  isUpload = true as Upload,
  isFull = false as Full,
) {
  const paths = await chooseImage({ count: Math.min(count, 9) }).catch(() => [])
  return (isUpload && paths.length ? await uUploadImg(paths, form, isFull) : paths) as Picked<Upload, Full>[]
}

export async function uUploadImg<Full extends boolean = false>(
  paths: string[],
  form: Form = { user: 'test' },
  isFull = false as Full,
) {
  return shaped(await uploadAll(paths.length > 1 ? api.Upload.IMGS : api.Upload.IMG, paths, form), isFull)
}

/** Lets the learner pick a file of at most 10 MB and stores it. The phone offers one, whatever the count. */
export async function uChooseFile<Upload extends boolean = true, Full extends boolean = true>(
  _count = 1,
  form: Form = { user: 'test' },
  isUpload = true as Upload,
  isFull = true as Full,
) {
  const paths = await pickFile()
  return (isUpload && paths.length ? await uUploadFile(paths, form, isFull) : paths) as Picked<Upload, Full>[]
}

export async function uUploadFile<Full extends boolean = true>(
  paths: string[],
  form: Form = { user: 'test' },
  isFull = true as Full,
) {
  return shaped(await uploadAll(api.Upload.FILE, paths, form), isFull)
}

async function pickFile(): Promise<string[]> {
  const file = await chooseFile().catch(() => null)
  if (!file) return []
  if (file.size <= largestFile) return [file.path]
  layer.info('文件不能超过10M')
  return []
}

const shaped = <Full extends boolean>(files: StoredFile[], isFull: Full) =>
  (isFull ? files : files.map(({ url }) => url)) as Uploaded<Full>[]

async function uploadAll(path: string, files: string[], form: Form): Promise<StoredFile[]> {
  const token = userCache.getUserInfo()?.token
  const formData = { ...form, merchId: 1200, ...(token ? { token } : {}) }
  const uploads = files.map((file) => store(`${config.reqHost}/${path}`, file, formData))
  const results = await withLoading('上传中...', Promise.all(uploads))
  const refusal = results.find((result) => typeof result === 'string')
  if (refusal) layer.info(refusal)
  return results.filter((result) => typeof result !== 'string')
}

/** Gives the stored file, or why there is none. */
async function store(url: string, filePath: string, formData: Form): Promise<StoredFile | string> {
  try {
    const { statusCode, data } = await upload({ url, filePath, name: 'file', formData })
    if (statusCode !== 200) return failed
    const envelope = JSON.parse(data) as Envelope<StoredFile | StoredFile[]>
    if (envelope.resultCode === 'SUCCESS') return [envelope.model].flat()[0] ?? failed
    return decodeText(envelope.resultMsg ?? '') || failed
  } catch {
    return failed
  }
}
