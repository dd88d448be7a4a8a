import { copyFile, fileExists, removeFile } from '@/kit/data/files'
import { fileName } from '@/kit/data/pieces'
import { download } from '@/kit/network/http'
import { api } from '@/config/api'
import { sqlHelper } from '@/core/database/sqlHelper'
import { request } from '@/core/requests/request'
import type { DownVideo } from './downHelper'

const extensionOf = (address: string) => /\.(vtt|srt|ass|ssa)$/i.exec(address.split('?')[0]!)?.[0] ?? '.vtt'

/** Keeps a video's subtitles beside its download. A video is worth having without them, so nothing here fails. */
export const subtitleDownHelper = {
  async downloadForVideo(video: DownVideo) {
    const { vid, userId, chapterId, isNew, subtitlePath } = video
    if (!vid || isNew !== 'Y' || (await subtitleDownHelper.existsFile(subtitlePath))) return
    const address = await subtitleDownHelper.getSubtitleUrl(video)
    const path = address && (await subtitleDownHelper.downloadSubtitle(vid, address))
    if (!path) return
    await sqlHelper.task(
      async (sql) => (await sql.openDB()) && sql.updateDownVideoSubtitle(vid, userId, chapterId, path),
    )
  },

  async getSubtitleUrl({ isTxLive, chapterId, videoId }: DownVideo) {
    if (!chapterId || (isTxLive !== 'Y' && isTxLive !== 'N')) return ''
    const info =
      isTxLive === 'Y'
        ? await request.model(api.NewCourse.ZHIBO_CLICK_PLAYER, { chapterId, videoId: videoId ?? '', playLink: 'N' })
        : await request.model(api.NewCourse.SHIPIN_VIDEOPLAYER, { chapterId, platform: 'Tencent' })
    return info?.videoDTO?.subtitleUrl ?? ''
  },

  async downloadSubtitle(vid: string, address: string): Promise<string> {
    const file = await download({ url: address }).catch(() => undefined)
    return file?.statusCode === 200 ? subtitleDownHelper.saveSubtitleFile(vid, address, file.tempFilePath) : ''
  },

  async saveSubtitleFile(vid: string, address: string, tempFile: string) {
    try {
      const path = `_doc/subtitles/${fileName(vid)}${extensionOf(address)}`
      await copyFile(tempFile, path)
      return path
    } catch {
      return ''
    }
  },

  existsFile: (path: string | null) => fileExists(path ?? '').catch(() => false),

  async deleteSubtitle(path: string | null) {
    if (path) await removeFile(path).catch(() => undefined)
  },
}
