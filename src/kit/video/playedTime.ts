let seconds = 0
let countNow = () => {}

/**
 * How long films have played so far, in seconds of the viewer's life. It follows from what the films advanced and their
 * speed, so neither a sleeping phone nor a clock that is put right adds to it.
 */
export function secondsPlayed() {
  countNow()
  return seconds
}

export const addPlayed = (more: number) => void (seconds += more)

/** Counts what this element plays from now on. Gives what brings the count up to this moment, as before a seek. */
export function countPlaying(element: HTMLVideoElement, signal?: AbortSignal) {
  /** Where in the film its playing is counted up to. */
  let countedTo = 0

  function count() {
    const { currentTime, playbackRate, seeking } = element
    if (seeking) return
    if (currentTime > countedTo) addPlayed((currentTime - countedTo) / playbackRate)
    countedTo = currentTime
  }

  const on = (event: keyof HTMLVideoElementEventMap, listener: () => void) =>
    element.addEventListener(event, listener, { signal })
  on('loadedmetadata', () => (countedTo = 0))
  on('seeking', () => (countedTo = element.currentTime))
  on('timeupdate', count)
  // Only one film plays at a time: this one is asked for its latest moments.
  on('playing', () => element.paused || (countNow = count))
  return count
}
