import { randomUUID } from 'node:crypto'
import { mkdirSync, readFileSync, writeFileSync } from 'node:fs'
import { extname, join } from 'node:path'
import { config } from '@/config'
import { refuse } from '../../protocol/answers'
import { Content } from '../../protocol/content'
import { typeOf } from '../../protocol/mime'
import { folderOf } from '../../server/worlds'
import type { World } from '../world'

const LARGEST = 10 * 1024 * 1024
const own = /^upload\/([\w-]+\.\w+)$/

/** Stores what a learner sent and tells its address. The name on disk is ours; theirs is only shown. */
export async function store(world: World, file: File | undefined) {
  if (!file?.size) throw refuse('NO_FILE', '没有收到文件')
  if (file.size > LARGEST) throw refuse('FILE_TOO_LARGE', '文件不能超过10M')

  const ending = extname(file.name).toLowerCase()
  // What a browser would run stays a plain download.
  const isHarmless = !/html|svg|javascript|octet-stream/.test(typeOf(ending))
  const name = `${randomUUID()}${isHarmless ? ending : '.bin'}`
  const folder = folderOf(world)
  mkdirSync(folder, { recursive: true })
  writeFileSync(join(folder, name), Buffer.from(await file.arrayBuffer()))
  return { url: `${config.hosts.staticUrl}/upload/${name}`, name: file.name }
}

export function uploaded(world: World, path: string) {
  const name = own.exec(path)?.[1]
  if (!name) return null
  try {
    return new Content(typeOf(name), readFileSync(join(folderOf(world), name)))
  } catch {
    return null
  }
}
