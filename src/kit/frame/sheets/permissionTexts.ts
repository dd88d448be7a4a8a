/*
 * Gives the Chinese name, purpose and icon for asking the learner for a permission; the `Record`
 * over `Permission` makes a permission that is added without its texts fail to compile.
 */
import type { glyphs } from '../glyphs'
import type { Permission } from '../profile'

interface PermissionText {
  label: string
  /** Completes "允许…吗？". */
  use: string
  glyph: keyof typeof glyphs
}

export const permissionTexts: Record<Permission, PermissionText> = {
  camera: { label: '相机', use: '拍摄照片和录制视频', glyph: 'camera' },
  album: { label: '照片', use: '访问你的照片和视频', glyph: 'image-square' },
  storage: { label: '存储', use: '访问设备上的文件', glyph: 'folder-simple' },
  notification: { label: '通知', use: '给你发送通知', glyph: 'bell' },
  microphone: { label: '麦克风', use: '录音', glyph: 'microphone' },
  location: { label: '位置信息', use: '获取你的位置', glyph: 'map-pin' },
}
