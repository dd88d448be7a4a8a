import { defineAsyncComponent } from 'vue'
import { levels, openLayer } from '@/kit/ui/layers'
import type { Source } from './sources'

type Id = number | string

/** What the floating window was told of its lesson, and tells back with every event. */
export interface FloatingLesson {
  title: string
  courseId: Id
  chapterId: Id
  recordId: Id
  recordDetailId: Id
  /** The replay of a live class. */
  isTxLive: boolean
  videoId: Id
}

export type FloatingTime = FloatingLesson & { position: number }
/** "close" asks for the play page again; "end" comes at the end of the film, and when the window goes for good. */
export type FloatingStatus = FloatingTime & { type: 'start' | 'pause' | 'end' | 'close' }

export interface Floating {
  lesson: FloatingLesson
  source: Source
  position: number
  speed: number
}

const FloatingPlayer = defineAsyncComponent(() => import('./FloatingPlayer.vue'))

let onStatus: ((event: FloatingStatus) => void) | undefined
let onTime: ((event: FloatingTime) => void) | undefined
let leave: ((type: 'end' | 'close') => void) | undefined
let speedOnReturn: number | undefined

export const setListenPopPlayStatus = (listener: typeof onStatus) => void (onStatus = listener)
export const setListenOnTimeUpdate = (listener: typeof onTime) => void (onTime = listener)

export const endFloating = () => leave?.('end')

/** The speed at which the play page goes on with the film that it gets back, and with no other. */
export function takeSpeedOnReturn() {
  const speed = speedOnReturn
  speedOnReturn = undefined
  return speed
}

/** Plays a lesson on in a small window that lies over every page. */
export function openFloating({ lesson, ...film }: Floating) {
  endFloating()
  let { position } = film
  const tell = (type: FloatingStatus['type']) => onStatus?.({ ...lesson, position, type })
  const onSecond = (second: number) => onTime?.({ ...lesson, position: (position = second) })
  const onLeave = (type: 'end' | 'close') => {
    leave = undefined
    if (type === 'close') speedOnReturn = film.speed
    close()
    tell(type)
  }
  const props = { ...film, title: lesson.title, onStatus: tell, onSecond, onLeave }
  const { close } = openLayer(FloatingPlayer, props, {
    z: levels.screen - 1,
    ofPage: false,
    fades: false,
    onBack: () => false,
  })
  leave = onLeave
}
