import { KitError } from '@/kit/base/error'

/** What the phone's disk can do. Paths are plain texts such as "_doc/subtitles/a.vtt". */
export interface Disk {
  read: (path: string) => Promise<Blob | undefined>
  write: (path: string, file: Blob) => Promise<void>
  /** The paths of all files in a folder. */
  list: (folder: string) => Promise<string[]>
  /** Removes a file, or a folder with all it holds. */
  remove: (path: string) => Promise<void>
}

/** Where a browser stores no Blob, as Safari in a private tab. */
interface Bytes {
  bytes: ArrayBuffer
  type: string
  lastModified: number
}

const toBytes = async (file: Blob): Promise<Bytes> => ({
  bytes: await file.arrayBuffer(),
  type: file.type,
  lastModified: file instanceof File ? file.lastModified : 0,
})

const toFile = (kept: Blob | Bytes | undefined) =>
  kept && !(kept instanceof Blob) ? new File([kept.bytes], '', kept) : kept

const settled = <T>(request: IDBRequest<T>) =>
  new Promise<T>((resolve, reject) => {
    request.addEventListener('success', () => resolve(request.result))
    request.addEventListener('error', () => reject(request.error))
  })

/** A write counts once its transaction has ended: that is where a full disk shows. */
const ended = (transaction: IDBTransaction) =>
  new Promise<void>((resolve, reject) => {
    transaction.addEventListener('complete', () => resolve())
    transaction.addEventListener('abort', () => reject(toKitError(transaction.error)))
  })

export const toKitError = (error: DOMException | null) =>
  error?.name === 'QuotaExceededError'
    ? new KitError('the maximum size of the storage is reached', 'full')
    : new KitError('the file could not be written')

const inside = (folder: string) => IDBKeyRange.bound(`${folder}/`, `${folder}/\uffff`)

function openDatabase() {
  const request = indexedDB.open('kit-disk', 1)
  request.addEventListener('upgradeneeded', () => request.result.createObjectStore('files'))
  return settled(request)
}

function browserDisk(): Disk {
  let database: Promise<IDBDatabase> | undefined

  const forget = () => (database = undefined)

  async function connect() {
    const connection = await openDatabase()
    connection.addEventListener('close', forget) // some browsers drop it while the app is out of sight
    return connection
  }

  async function files(mode: IDBTransactionMode) {
    database ??= connect()
    database.catch(forget)
    return (await database).transaction('files', mode).objectStore('files')
  }

  async function put(path: string, kept: Blob | Bytes) {
    const store = await files('readwrite')
    store.put(kept, path)
    await ended(store.transaction)
  }

  return {
    read: async (path) => toFile(await settled<Blob | Bytes | undefined>((await files('readonly')).get(path))),
    async write(path, file) {
      try {
        await put(path, file)
      } catch (error) {
        if ((error as KitError).code === 'full') throw error
        await put(path, await toBytes(file))
      }
    },
    list: async (folder) => (await settled((await files('readonly')).getAllKeys(inside(folder)))).map(String),
    async remove(path) {
      const store = await files('readwrite')
      store.delete(path)
      store.delete(inside(path))
      await ended(store.transaction)
    },
  }
}

/** Where there is no browser, as in tests, the files live as long as the process. */
function memoryDisk(): Disk {
  const files = new Map<string, Blob>()
  return {
    read: async (path) => files.get(path),
    write: async (path, file) => void files.set(path, file),
    list: async (folder) => [...files.keys()].filter((path) => path.startsWith(`${folder}/`)),
    async remove(path) {
      for (const key of files.keys()) if (key === path || key.startsWith(`${path}/`)) files.delete(key)
    },
  }
}

export const disk = globalThis.indexedDB ? browserDisk() : memoryDisk()
