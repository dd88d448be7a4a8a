/*
 * Drives `useAudio` with a fake player whose clock moves only on demand. `recording` catches the
 * listeners that `useAudio` registers, and the tests call them to play on or to end. What the
 * learner would see is read from the refs, and what the player was told from the mocked methods.
 */
import { expect, it, vi } from 'vitest'
import { effectScope } from 'vue'
import { createAudio } from '@/kit/media/media'
import { layer } from '@/core/messages/layer'
import { useAudio } from './useAudio'

vi.mock('@/kit/media/media', () => ({ createAudio: vi.fn() }))

/** A recording that plays only as far as it is told. */
function recording(duration: number) {
  const told: Record<string, (seconds: number) => void> = {}
  const player = {
    duration,
    currentTime: 0,
    play: vi.fn(async () => {}),
    pause: vi.fn(),
    seek: vi.fn(),
    destroy: vi.fn(),
    onCanPlay: () => {},
    onTimeUpdate: (listener: (seconds: number) => void) => void (told['time'] = listener),
    onEnded: (listener: () => void) => void (told['end'] = listener),
  }
  // The fake has to be in place before `useAudio` runs, since that creates its player at once.
  vi.mocked(createAudio).mockReturnValue(player as unknown as ReturnType<typeof createAudio>)
  // `useAudio` registers its clean-up with the surrounding scope; stopping this one stands for the
  // component going away.
  const scope = effectScope()
  const audio = scope.run(() => useAudio('https://example.org/a.mp3'))!
  const playTo = (seconds: number) => {
    // The player's own time is set before the listener runs, because the length of a stream is
    // worked out from it.
    player.currentTime = seconds
    told['time']!(seconds)
  }
  return { player, scope, playTo, end: () => told['end']!(0), ...audio }
}

it('tells the time, and begins again after the end', () => {
  const { elapsed, length, playTo, end, isPlaying, toggle } = recording(3725)
  void toggle()
  playTo(64.6)
  // 64.6 seconds round to 65, which is 1 minute and 5 seconds.
  expect([elapsed.value, length.value]).toEqual(['01:05', 3725])
  playTo(3725)
  // Minutes don't turn into hours: 3725 seconds are 62 minutes and 5 seconds.
  expect(elapsed.value).toBe('62:05')
  end()
  expect([elapsed.value, isPlaying.value]).toEqual(['00:00', false])
})

it('keeps the end of a stream ahead', () => {
  const { length, playTo } = recording(Infinity)
  playTo(30)
  // An infinite duration gives the current time plus ten: 30 + 10.
  expect(length.value).toBe(40)
})

it('goes on from another place only when it was playing', () => {
  const { player, drag, seek, toggle } = recording(60)
  drag(20)
  seek(20)
  expect(player.seek).toHaveBeenCalledWith(20)
  expect(player.play).not.toHaveBeenCalled()

  void toggle()
  drag(40)
  seek(40)
  // One call comes from `toggle`, the other from `seek`: dragging pauses the player but leaves
  // `isPlaying` true.
  expect(player.play).toHaveBeenCalledTimes(2)
})

it('says when a recording cannot be played, and is silent when its question goes', async () => {
  const info = vi.spyOn(layer, 'info').mockReturnValue()
  const { player, scope, toggle, isPlaying } = recording(60)
  player.play.mockRejectedValue(new Error('no network'))
  await toggle()
  expect(isPlaying.value).toBe(false)
  expect(info).toHaveBeenCalledOnce()
  scope.stop()
  expect(player.destroy).toHaveBeenCalled()
})
