import { defineAsyncComponent } from 'vue'
import { KitError } from '@/kit/base/error'
import { openOtherApp } from '@/kit/frame/apps/otherApp'
import { profile } from '@/kit/frame/profile'
import { showToast } from '@/kit/ui/dialogs'

export interface ShareOptions {
  provider: string
  /** A chat or the learner's timeline. */
  scene?: 'WXSceneSession' | 'WXSceneTimeline'
  /** 0 is a link with title and picture, 1 a text, 2 a picture. */
  type?: number
  title?: string
  summary?: string
  imageUrl?: string
  href?: string
}

export interface MiniProgramOptions {
  id: string
  path?: string
  /** 0 the released build, 1 that of the developers, 2 the trial. */
  type?: number | string
}

export interface NoteOptions {
  provider: 'xhs'
  type: 1
  /** Joined by ",". */
  imageUrls: string
  title: string
  content: string
}

/** `code` is 0 when the note was published. */
export interface NoteResult {
  code: number
  msg: string
}

const NoteSheet = defineAsyncComponent(() => import('@/kit/frame/sheets/NoteSheet.vue'))
const ShareSheet = defineAsyncComponent(() => import('@/kit/frame/sheets/ShareSheet.vue'))
const MiniProgram = defineAsyncComponent(() => import('@/kit/frame/apps/MiniProgram.vue'))

/** The apps on this phone that take what others share. */
export const getShareServices = async () => (profile.wechat ? [{ id: 'weixin', description: '微信' }] : [])

async function findService(id: string) {
  const services = await getShareServices()
  if (!services.some((service) => service.id === id)) throw new KitError('this app is not installed', 'missing')
}

/** For who was refused since the app that they were sent to isn't on this phone. */
export function tellMissingApp(error: unknown) {
  if (error instanceof KitError && error.code === 'missing') showToast({ title: '请先安装微信' })
}

/** Resolves once it is sent and rejects when it isn't. */
export async function share(options: ShareOptions) {
  await findService(options.provider)
  const isSent = await openOtherApp<boolean>(ShareSheet, { ...options })
  if (!isSent) throw new KitError('the learner did not send it', 'cancel')
}

/** Hands a note to the notes app, which tells how it ended. */
export async function shareNote({ title, content, imageUrls }: NoteOptions, tell: (result: NoteResult) => void) {
  const isSent = await openOtherApp<boolean>(NoteSheet, {
    title,
    content,
    pictures: imageUrls.split(',').filter(Boolean),
  })
  tell(isSent ? { code: 0, msg: '分享成功' } : { code: -1, msg: '已取消分享' })
}

/** Resolves when the mini program is in front. */
export async function launchMiniProgram({ id, path = '', type = 0 }: MiniProgramOptions) {
  await findService('weixin')
  void openOtherApp(MiniProgram, { id, path, type: Number(type) })
}
