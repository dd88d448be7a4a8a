import { disk } from './disk'
import { KitError } from './error'

/**
 * Files of the phone. A path is either temporary ("blob:…", gone with the next start) or lies in the document folder
 * ("_doc/…", kept). Folders come into being with their first file.
 */
const temporaryFiles = new Map<string, Blob>()

/** Makes a temporary file of a picked, drawn or downloaded one. Its path serves as a picture address too. */
export function keepTempFile(file: Blob): string {
  const path = URL.createObjectURL(file)
  temporaryFiles.set(path, file)
  return path
}

const findFile = async (path: string) => temporaryFiles.get(path) ?? (await disk.read(path))

export const fileExists = async (path: string) => !!path && !!(await findFile(path))

export async function readFile(path: string): Promise<Blob> {
  if (path.startsWith('data:')) return (await fetch(path)).blob()
  const file = await findFile(path)
  if (!file) throw new KitError('no such file', 'missing')
  return file
}
