import { reactive, watch } from 'vue'
import { KitError } from '@/kit/base/error'
import { keepTempFile } from '@/kit/data/files'
import { countPlaying } from './playedTime'
import { mediaOf, reach, type Source } from './sources'
import type { VodMedium } from './vod'

export type PlayState = 'start' | 'pause' | 'complete'

export interface PlayFailure {
  errCode: string
  message: string
}

/** Nothing is told during a call to the film, and nothing more of a source once another was loaded. */
export interface FilmListeners {
  /** "start" when play begins or resumes, not after a seek or a wait. It is the first state of every source. */
  onState?: (state: PlayState) => void
  /** Every whole second that is played, however fast; of a seek only the second where it lands. */
  onSecond?: (second: number) => void
  onFailure?: (failure: PlayFailure) => void
}

/** How the picture sits in its box: centred, fitted, filling it, stretched. */
const fits = ['scale-down', 'contain', 'cover', 'fill']
/** Milliseconds without data after which a film counts as broken. */
const patience = 20_000

/** The engine of all players: one video element, which `FilmView` shows, and what a skin needs to know of it. */
export class Film {
  readonly element = document.createElement('video')
  readonly state = reactive({
    phase: 'empty' as 'empty' | 'playing' | 'paused' | 'failed',
    isWaiting: false,
    /** In whole seconds. */
    position: 0,
    /** In seconds; 0 until it is known, and for a live stream. */
    duration: 0,
    speed: 1,
    hasOwnSpeed: false,
    volume: 1,
    scalingMode: 1,
    definitions: [] as string[],
    definition: '',
    hasSubtitles: false,
    caption: '',
  })

  #listeners: FilmListeners
  #life = new AbortController()
  /** What hears of the element first, so that a second is counted before it is told. */
  readonly #countPlayed = countPlaying(this.element, this.#life.signal)
  #source: Source = {}
  #media: VodMedium[] = []
  /** Counts the loads, so that late answers can be dropped. */
  #load = 0
  #startAt = 0
  #toldSecond = 0
  #toldState?: PlayState

  constructor(listeners: FilmListeners = {}) {
    this.#listeners = listeners
    Object.assign(this.element, { playsInline: true, crossOrigin: 'anonymous', disablePictureInPicture: true })
    this.#listen()
    this.#limitWaiting()
  }

  /** Plays a source from a second on. Speed, volume and definition stay as they were chosen. */
  load(source: Source, startAt = 0) {
    this.destroy()
    this.#source = source
    Object.assign(this.state, { phase: 'playing', isWaiting: true, position: Math.floor(startAt) })
    void this.#unlessReplaced(mediaOf(source), (media) => {
      this.#media = media
      this.state.definitions = media.map(({ definition }) => definition)
      this.#attach(startAt)
      void this.#addSubtitles()
    })
  }

  /** Loads the source again, where it stopped. */
  retry() {
    this.load(this.#source, this.state.position)
  }

  start() {
    if (this.state.phase === 'empty') return
    if (this.state.phase === 'failed') return this.retry()
    this.state.phase = 'playing'
    if (this.element.src) void this.#play()
  }

  pause() {
    if (this.state.phase !== 'playing') return
    this.state.phase = 'paused'
    this.element.pause()
  }

  seekTo(seconds: number) {
    this.#countPlayed()
    this.state.position = Math.floor(seconds)
    if (this.element.readyState) this.element.currentTime = seconds
    else this.#startAt = seconds
  }

  /** Goes to where a viewer left off. Who had seen it all begins again. */
  resumeAt(seconds: number) {
    const { duration } = this.state
    this.seekTo(duration && duration - seconds < 1 ? 0 : seconds)
  }

  setSpeed(speed: number) {
    this.state.hasOwnSpeed = true
    this.state.speed = this.element.defaultPlaybackRate = this.element.playbackRate = speed
  }

  /** An iPhone keeps to its own level and can only be silenced, so what counts is what the element says. */
  setVolume(volume: number) {
    this.element.volume = Math.min(Math.max(volume, 0), 1)
    this.element.muted = volume <= 0
    this.state.volume = volume <= 0 ? 0 : this.element.volume
  }

  setScalingMode(mode: number) {
    this.state.scalingMode = mode
    this.element.style.objectFit = fits[mode] ?? ''
  }

  /** A code that the film doesn't have stands for its best definition. */
  changeVodDefinition(definition: string) {
    if (definition === this.state.definition) return
    this.state.definition = definition
    if (this.#media.length) this.#attach(this.element.readyState ? this.element.currentTime : this.#startAt)
  }

  /** The present frame as a temporary file; the path is empty while there is none. */
  async snapshot() {
    const { videoWidth: width, videoHeight: height } = this.element
    const canvas = Object.assign(document.createElement('canvas'), { width, height })
    canvas.getContext('2d')?.drawImage(this.element, 0, 0)
    const picture = await new Promise<Blob | null>((resolve) => canvas.toBlob(resolve, 'image/jpeg', 0.9))
    return { path: picture ? keepTempFile(picture) : '' }
  }

  /** Lets go of the source without a word. Another may be loaded afterwards. */
  destroy() {
    this.#load++
    this.#media = []
    this.#toldSecond = 0
    this.#toldState = undefined
    this.element.replaceChildren()
    this.element.removeAttribute('src')
    this.element.load()
    Object.assign(this.state, { phase: 'empty', isWaiting: false, position: 0, duration: 0 })
    Object.assign(this.state, { definitions: [], hasSubtitles: false, caption: '' })
  }

  /** Ends the engine for good. */
  dispose() {
    this.destroy()
    this.#life.abort()
    this.element.remove()
  }

  #listen() {
    const { element, state } = this
    const { signal } = this.#life
    const on = (event: keyof HTMLVideoElementEventMap, listener: () => void) =>
      element.addEventListener(event, listener, { signal })

    on('loadedmetadata', () => {
      state.duration = Number.isFinite(element.duration) ? element.duration : 0
      if (this.#startAt) this.resumeAt(this.#startAt)
    })
    on('waiting', () => (state.isWaiting = true))
    on('canplay', () => (state.isWaiting = false))
    on('playing', () => {
      if (element.paused) return
      Object.assign(state, { phase: 'playing', isWaiting: false })
      this.#tell('start')
    })
    // Browsers pause a film at its end, too.
    on('pause', () => element.paused && !element.ended && this.#stop('paused'))
    on('ended', () => {
      state.phase = 'paused'
      if (this.#toldState) this.#tell('complete')
    })
    on('seeking', () => this.#tellSecond(Math.floor(element.currentTime)))
    on('timeupdate', () => this.#tellSecondsPassed())
    on('error', () => this.#fail({ errCode: `MEDIA_${element.error?.code}`, message: element.error?.message ?? '' }))

    // Whatever else starts to play takes the sound.
    document.addEventListener('play', ({ target }) => target !== element && this.pause(), { capture: true, signal })
  }

  #limitWaiting() {
    const stop = watch(
      () => this.state.isWaiting && this.state.phase === 'playing' && this.#load,
      (isWaiting, _, onCleanup) => {
        if (!isWaiting) return
        const timer = setTimeout(() => this.#fail({ errCode: 'TIMEOUT', message: 'no data arrives' }), patience)
        onCleanup(() => clearTimeout(timer))
      },
    )
    this.#life.signal.addEventListener('abort', stop)
  }

  #attach(startAt: number) {
    const medium = this.#media.find(({ definition }) => definition === this.state.definition) ?? this.#media[0]!
    this.state.definition = medium.definition
    this.#startAt = startAt || this.state.position
    void this.#unlessReplaced(reach(medium.url), (address) => {
      this.element.src = address
      if (this.state.phase === 'playing') void this.#play()
    })
  }

  /** A film is worth seeing without its subtitles, so their failure is none of the film's. */
  async #addSubtitles() {
    const load = this.#load
    const src = this.#source.subtitles && (await reach(this.#source.subtitles).catch(() => ''))
    if (!src || load !== this.#load) return
    const element = Object.assign(document.createElement('track'), { src })
    const { track } = this.element.appendChild(element)
    track.mode = 'hidden'
    element.onload = () => (this.state.hasSubtitles = load === this.#load)
    track.oncuechange = () => {
      const cues = Array.from(track.activeCues ?? []) as VTTCue[]
      if (load === this.#load) this.state.caption = cues.map((cue) => cue.getCueAsHTML().textContent).join('\n')
    }
  }

  /** A browser that wants a tap before it plays sound gets a silent film until the next one. */
  async #play(): Promise<void> {
    try {
      await this.element.play()
    } catch (error) {
      if ((error as DOMException).name !== 'NotAllowedError') return
      if (this.element.muted) return this.#stop('paused')
      this.element.muted = true
      const unmute = () => (this.element.muted = false)
      document.addEventListener('pointerup', unmute, { once: true, capture: true, signal: this.#life.signal })
      return this.#play()
    }
  }

  async #unlessReplaced<T>(answer: Promise<T>, use: (value: T) => void) {
    const load = this.#load
    try {
      const value = await answer
      if (load === this.#load && this.state.phase !== 'failed') use(value)
    } catch (error) {
      const errCode = String((error instanceof KitError && error.code) || 'NO_ANSWER')
      if (load === this.#load) this.#fail({ errCode, message: (error as Error).message })
    }
  }

  #stop(phase: 'paused' | 'failed') {
    if (this.state.phase !== 'failed') this.state.phase = phase
    if (this.#toldState === 'start') this.#tell('pause')
  }

  #fail(failure: PlayFailure) {
    if (this.state.phase === 'failed') return
    this.element.pause()
    this.state.isWaiting = false
    this.#stop('failed')
    this.#listeners.onFailure?.(failure)
  }

  #tell(state: PlayState) {
    if (state === this.#toldState) return
    this.#toldState = state
    this.#listeners.onState?.(state)
  }

  #tellSecond(second: number) {
    this.#toldSecond = this.state.position = second
    this.#listeners.onSecond?.(second)
  }

  /** A listener may seek or load, so the element is asked anew for each second. */
  #tellSecondsPassed() {
    const { element } = this
    while (!element.seeking && this.#toldSecond + 1 <= element.currentTime) this.#tellSecond(this.#toldSecond + 1)
  }
}
