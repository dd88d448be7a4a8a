/** Chance that falls the same way each time: the same seed gives the same row of picks. */
export function random(seed: string | number) {
  let state = 0x811c9dc5
  for (const letter of String(seed)) state = Math.imul(state ^ letter.codePointAt(0)!, 0x01000193)

  const next = () => {
    state = (state + 0x6d2b79f5) | 0
    let mixed = Math.imul(state ^ (state >>> 15), 1 | state)
    mixed ^= mixed + Math.imul(mixed ^ (mixed >>> 7), 61 | mixed)
    return ((mixed ^ (mixed >>> 14)) >>> 0) / 2 ** 32
  }
  const int = (from: number, to: number) => from + Math.floor(next() * (to - from + 1))
  /** So many different ones of a list, in any order. */
  function draw<Item>(list: readonly Item[], count = list.length): Item[] {
    const left = [...list]
    return Array.from({ length: Math.min(count, left.length) }, () => left.splice(int(0, left.length - 1), 1)[0]!)
  }
  return {
    int,
    draw,
    chance: (share: number) => next() < share,
    pick: <Item>(list: readonly Item[]) => list[int(0, list.length - 1)]!,
  }
}
