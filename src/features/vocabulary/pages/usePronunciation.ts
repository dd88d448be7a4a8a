import { getCurrentScope, onScopeDispose } from 'vue'
import { getStorageSync, setStorageSync } from '@/kit/data/storage'
import { createAudio, type AudioPlayer } from '@/kit/media/media'
import { layer } from '@/core/messages/layer'

export const keepAudioPath = (template: string) => setStorageSync('AUDIOPATH', template)

/** Says one word at a time. One that can't be heard is a reason to disturb only who has asked for it. */
export function usePronunciation() {
  let player: AudioPlayer | undefined
  const page = getCurrentScope()!
  onScopeDispose(() => player?.destroy())

  /** `byItself` is given where no tap asks for the word: whether the learner wants to hear each. */
  return function playAudio(word: string, byItself?: boolean) {
    player?.destroy()
    if (byItself === false || !page.active) return
    const fail = () => {
      if (!byItself) layer.info('发音播放失败，请重试')
    }
    const template = getStorageSync('AUDIOPATH')
    if (!template || typeof template !== 'string') return fail()
    player = createAudio(template.replace('${word}', encodeURIComponent(word)))
    player.play().catch(fail)
  }
}
