import { onScopeDispose } from 'vue'
import { Film, type FilmListeners, type PlayFailure, type PlayState } from './film'
import { endFloating, openFloating, takeSpeedOnReturn, type FloatingLesson } from './floating'
import { isAddress, type Source } from './sources'

export type StatusEvent = { detail: { playbackState: PlayState } }
export type PositionEvent = { detail: { currentPosition: number } }
export type FailureEvent = { detail: PlayFailure }

export interface PlayerListeners {
  onStatus?: (event: StatusEvent) => void
  onPosition?: (event: PositionEvent) => void
  onError?: (event: FailureEvent) => void
}

/** An engine that ends with the component that uses it. */
export function useFilm(listeners: FilmListeners) {
  const film = new Film(listeners)
  onScopeDispose(() => film.dispose())
  return film
}

const usePlayer = ({ onStatus, onPosition, onError }: PlayerListeners) =>
  useFilm({
    onState: (playbackState) => onStatus?.({ detail: { playbackState } }),
    onSecond: (currentPosition) => onPosition?.({ detail: { currentPosition } }),
    onFailure: (detail) => onError?.({ detail }),
  })

/** The player of Aliyun's cloud. `savePath` is a downloaded file or a play address. */
export function useAliyunPlayer(listeners: PlayerListeners) {
  const film = usePlayer(listeners)
  return {
    film,
    loadUrl({ vid, playAuth, savePath = '' }: { vid: string; playAuth: string; savePath?: string }) {
      endFloating()
      film.load({ vid, playAuth, [isAddress(savePath) ? 'url' : 'file']: savePath })
    },
  }
}

let polyvAccount = ''

/** Names the account in which Polyv's cloud looks for a video. Its secrets stay on the phone. */
export const polyvVod = {
  setToken({ userid }: Record<'userid' | 'readtoken' | 'writetoken' | 'secretkey', string>) {
    polyvAccount = userid
  },
  setSubAccountConfig({ appId }: Record<'appId' | 'secretKey' | 'userId', string>) {
    polyvAccount = appId
  },
}

/** The player of Polyv's cloud, which counts definitions upwards from 1; 0 leaves the choice to the player. */
export function usePlvPlayer(listeners: PlayerListeners) {
  const film = usePlayer(listeners)
  return {
    film,
    setVid({ vid }: { vid: string }) {
      endFloating()
      film.load({ vid, playAuth: polyvAccount })
    },
    getLevelNum: () => film.state.definitions.length,
    changeLevel: (level: number) => film.changeVodDefinition(film.state.definitions.at(-level) ?? ''),
  }
}

type Place = Pick<FloatingLesson, 'courseId' | 'chapterId'>

export interface TxLesson extends Omit<FloatingLesson, keyof Place> {
  vid: string
  playAuth: string
  url: string
  localPlayPath: string
  subtitleUrl: string
  /** The second to start at. */
  position: number
}

/** The player of Tencent's cloud, which also knows the lesson it plays and can hand it to the floating window. */
export function useTxPlayer(listeners: PlayerListeners) {
  const film = usePlayer(listeners)
  let lesson: TxLesson | undefined
  return {
    film,
    loadUrl(next: TxLesson) {
      endFloating()
      lesson = next
      const speed = takeSpeedOnReturn()
      if (speed) film.setSpeed(speed)
      film.load(sourceOf(next), next.position)
    },
    float(place: Place) {
      if (!lesson) return
      const { position, speed } = film.state
      openFloating({ lesson: { ...lesson, ...place }, source: sourceOf(lesson), position, speed })
    },
  }
}

const sourceOf = ({ vid, playAuth, url, localPlayPath, subtitleUrl }: TxLesson): Source => ({
  vid,
  playAuth,
  url,
  file: localPlayPath,
  subtitles: subtitleUrl,
})
