import { computed, onScopeDispose, ref } from 'vue'
import { createAudio } from '@/kit/media/media'
import { time } from '@/core/formats/time'
import { layer } from '@/core/messages/layer'

/** One sound, from which nothing is heard any more when its component goes. */
export function useAudio(url: string) {
  const audio = createAudio(url)
  const isPlaying = ref(false)
  const position = ref(0)
  const length = ref(100)
  let isSeeking = false

  const elapsed = computed(() => {
    const seconds = Math.round(position.value)
    return `${time.padZero(Math.floor(seconds / 60))}:${time.padZero(seconds % 60)}`
  })

  /** A stream has no length: there, the end stays ten seconds ahead. */
  function readLength() {
    const { duration = Infinity, currentTime } = audio
    length.value = Number.isFinite(duration) ? duration : currentTime + 10
  }

  audio.onCanPlay(readLength)
  audio.onTimeUpdate((seconds) => {
    if (isSeeking) return
    readLength()
    position.value = seconds
  })
  audio.onEnded(() => {
    isPlaying.value = false
    position.value = 0
  })
  onScopeDispose(() => audio.destroy())

  async function play() {
    isPlaying.value = true
    try {
      await audio.play()
    } catch {
      isPlaying.value = false
      layer.info('音频播放失败，请重试')
    }
  }

  function pause() {
    isPlaying.value = false
    audio.pause()
  }

  const toggle = () => (isPlaying.value ? pause() : play())

  /** While the finger is on the slider, the sound waits. */
  function drag(seconds: number) {
    isSeeking = true
    audio.pause()
    position.value = seconds
  }

  function seek(seconds: number) {
    isSeeking = false
    position.value = seconds
    audio.seek(seconds)
    if (isPlaying.value) void play()
  }

  return { isPlaying, position, length, elapsed, toggle, pause, drag, seek }
}
