import { onScopeDispose } from 'vue'

const DELAY = 500

/** Keeps the end of a growing list in sight, unless the learner has taken hold of it. */
export function useFollower(list: () => HTMLElement | null) {
  let isTouching = false
  /** The learner has moved the list during this answer, and is left to read. */
  let isHeld = false
  let pending: number | undefined

  function land() {
    pending = undefined
    if (!isTouching && !isHeld) list()?.scrollTo({ top: list()!.scrollHeight })
  }

  /** Many wishes make one scroll, so that a fast stream doesn't scroll on every piece. */
  function follow() {
    if (!isTouching && !isHeld) pending ??= window.setTimeout(land, DELAY)
  }

  function catchUp() {
    isHeld = false
    follow()
  }

  onScopeDispose(() => clearTimeout(pending))

  return {
    follow,
    catchUp,
    hold: () => void (isHeld = true),
    touch: (isDown: boolean) => void (isTouching = isDown),
  }
}

export type Follower = ReturnType<typeof useFollower>
