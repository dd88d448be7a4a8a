import { KitError } from '@/kit/base/error'
import { disk } from './disk'
import { isLargeFile, readPieces, removePieces } from './pieces'

/**
 * Files of the phone. A path is temporary ("blob:…", gone with the next start) or lies in the document folder
 * ("_doc/…", kept). Folders come into being with their first file.
 */
const temporaryFiles = new Map<string, Blob>()
const addresses = new Map<string, string>()

/** Makes a temporary file of one that was picked, drawn or downloaded. Its path serves as a picture address too. */
export function keepTempFile(file: Blob): string {
  const path = URL.createObjectURL(file)
  temporaryFiles.set(path, file)
  return path
}

/** The app's cache is its temporary files; what lies in the document folder was kept on purpose. In bytes. */
export const getCacheSize = async () => [...temporaryFiles.values()].reduce((sum, { size }) => sum + size, 0)

export async function clearCache() {
  for (const path of temporaryFiles.keys()) URL.revokeObjectURL(path)
  temporaryFiles.clear()
}

const findFile = async (path: string) =>
  temporaryFiles.get(path) ?? (isLargeFile(path) ? readPieces(path) : disk.read(path))

export const fileExists = async (path: string) => !!path && !!(await findFile(path))

/** The file behind a path or a data address; rejects with "missing" when there is none. */
export async function readFile(path: string): Promise<Blob> {
  if (path.startsWith('data:')) return (await fetch(path)).blob()
  const file = await findFile(path)
  if (!file) throw new KitError('no such file', 'missing')
  return file
}

/** Or the browser would keep what lay there. */
function forgetAddress(path: string) {
  URL.revokeObjectURL(addresses.get(path) ?? '')
  addresses.delete(path)
}

/** Rejects with "full", and "maximum" in its text, when the phone has no room left. */
export async function writeFile(path: string, file: Blob) {
  await disk.write(path, file)
  forgetAddress(path)
}

/** The paths of what was written into a folder. */
export const filesIn = (folder: string) => disk.list(folder)

export const copyFile = async (from: string, to: string) => writeFile(to, await readFile(from))

/** Removes a file, or a folder with all it holds. Nothing happens when there is none. */
export async function removeFile(path: string) {
  await (isLargeFile(path) ? removePieces(path) : disk.remove(path))
  forgetAddress(path)
}

/** Keeps a temporary file for good and gives its new path. */
export async function saveFile(tempPath: string): Promise<string> {
  const path = `_doc/saved/${Date.now()}-${Math.random().toString(36).slice(2)}`
  await copyFile(tempPath, path)
  return path
}

/** An address under which a picture, a video or a frame can show the file. */
export async function toUrl(path: string): Promise<string> {
  if (/^(blob|data):/.test(path)) return path
  const address = addresses.get(path) ?? URL.createObjectURL(await readFile(path))
  addresses.set(path, address)
  return address
}
