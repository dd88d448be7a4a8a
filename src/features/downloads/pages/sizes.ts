import { ref } from 'vue'
import { txDownloader } from '@/kit/video/downloaders'
import type { DownVideo } from '../downHelper'

const units = [
  ['G', 1024 ** 3],
  ['M', 1024 ** 2],
  ['K', 1024],
] as const

export function formatSize(bytes?: number | null) {
  if (!bytes) return ''
  const [unit, size] = units.find((each) => bytes > each[1]) ?? ['B', 1]
  return `${(bytes / size).toFixed(2)}${unit}`
}

export const isFinished = ({ downStatus }: DownVideo) => downStatus === 'finish'

export const finishedSize = (videos: DownVideo[]) =>
  videos.filter(isFinished).reduce((sum, { fileSize }) => sum + (fileSize ?? 0), 0)

/** "1.20M/4.00M". */
export const progressSize = ({ fileSize, progress }: DownVideo) =>
  `${formatSize(((fileSize ?? 0) * (progress ?? 0)) / 100) || '0B'}/${formatSize(fileSize)}`

export function useFreeSpace() {
  const free = ref('')
  return {
    measure: async () => void (free.value = (await txDownloader.getSize()).detail),
    /** Not every browser tells what is left. */
    spaceText: (used: number) => `已占用${formatSize(used) || '0B'}${free.value && `/剩余${free.value}`}`,
  }
}
