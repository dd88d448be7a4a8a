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

/** Only one film plays at a time: this one is asked for its latest moments. */
export const countBy = (count: () => void) => void (countNow = count)
