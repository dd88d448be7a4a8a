import { vi } from 'vitest'

/** For tests with fake timers: makes a video element that is about to load behave as a browser's would. */
export function fakeVideo(element: HTMLVideoElement, duration = 90) {
  const now = { time: 0, paused: true, ended: false, seeking: false, readyState: 0 }
  let pending: number[] = []
  const later = (event: string, before = () => {}) =>
    pending.push(window.setTimeout(() => (before(), element.dispatchEvent(new Event(event)))))

  for (const key of ['paused', 'ended', 'seeking', 'readyState'] as const)
    Object.defineProperty(element, key, { get: () => now[key] })
  Object.defineProperty(element, 'duration', { value: duration })
  Object.defineProperty(element, 'currentTime', {
    get: () => now.time,
    set(time: number) {
      Object.assign(now, { time, seeking: true })
      later('seeking', () => (now.seeking = false))
    },
  })

  element.load = () => {
    pending.forEach(clearTimeout)
    pending = []
    Object.assign(now, { time: 0, paused: true, ended: false, seeking: false, readyState: 0 })
  }
  element.play = async () => {
    now.paused = false
    if (!now.readyState) later('loadedmetadata', () => (now.readyState = 4))
    later('play')
    later('playing')
  }
  element.pause = () => {
    if (!now.paused) later('pause')
    now.paused = true
  }

  /** Lets so many seconds pass on the clock. The element tells its time once in each. */
  async function run(seconds: number) {
    await vi.advanceTimersByTimeAsync(5)
    for (let left = seconds; left > 0; left--) {
      await vi.advanceTimersByTimeAsync(1000)
      if (now.paused) continue
      now.time = Math.min(now.time + element.playbackRate, duration)
      element.dispatchEvent(new Event('timeupdate'))
      if (now.time < duration) continue
      now.paused = now.ended = true
      for (const event of ['pause', 'ended']) element.dispatchEvent(new Event(event))
    }
    await vi.advanceTimersByTimeAsync(5)
  }

  return { run }
}
