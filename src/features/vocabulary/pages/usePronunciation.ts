import { onScopeDispose } from 'vue'
import { getStorageSync, setStorageSync } from '@/kit/data/storage'
import { createAudio, type AudioPlayer } from '@/kit/media/media'

export const keepAudioPath = (template: string) => setStorageSync('AUDIOPATH', template)

/** Says one word at a time. A word that can't be heard is no reason to disturb the learner. */
export function usePronunciation() {
  let player: AudioPlayer | undefined
  onScopeDispose(() => player?.destroy())

  return function playAudio(word: string, atOnce = true) {
    player?.destroy()
    const template = getStorageSync('AUDIOPATH')
    if (!atOnce || !template || typeof template !== 'string') return
    player = createAudio(template.replace('${word}', encodeURIComponent(word)))
    player.play().catch(() => {})
  }
}
