import type { DownVideo } from '../downHelper'
import { downProgress } from '../downProgress'

/** The page's own text for a state, or that the phone is full. */
export const statusText = (video: DownVideo, texts: Record<string, string>) =>
  downProgress.lacksRoom(video) ? '缓存失败，手机存储空间不足' : texts[video.downStatus!]
