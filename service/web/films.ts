/*
 * Serves the films and their subtitles from disk and tells players where each definition of a film
 * lies. The film routes are laid out from the list of films at load, so a file outside that list
 * has no route.
 */
import { readFile } from 'node:fs/promises'
import type { VodMedium } from '@/kit/video/vod'
import { handlers, refuse } from '../protocol/answers'
import { Content } from '../protocol/content'
import { typeOf } from '../protocol/mime'
import { definitionsOf, filmAddress, filmFile, filmNames, films } from '../world/courses/films'
import { filmOfVid, mayPlay } from '../world/courses/vod'

const files = filmNames.flatMap((film) => [`${film}.vtt`, ...definitionsOf(film).map((code) => filmFile(film, code))])

/**
 * The file name is bound when the route is made and takes nothing from the request.
 */
const serve = (file: string) => async () => new Content(typeOf(file), await readFile(`service/media/${file}`))

export default handlers({
  ...Object.fromEntries(files.map((file) => [`films/${file}`, serve(file)])),

  // What the players and downloaders of the video clouds ask.
  'vod/media.json': ({ world, params }) => {
    const vid = String(params['vid'])
    const film = filmOfVid(vid)
    if (!film) return refuse('NO_VIDEO', '视频不存在')
    if (!mayPlay(world, vid, String(params['playAuth']))) return refuse('NO_AUTH', '播放凭证无效或已过期')
    // The table counts seconds, the answer milliseconds: 90 becomes 90000.
    const duration = films[film].seconds * 1000
    return definitionsOf(film).map((definition): VodMedium => ({
      definition,
      url: filmAddress(film, definition),
      duration,
    }))
  },
})
