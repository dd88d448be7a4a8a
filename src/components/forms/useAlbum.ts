import { onUnmounted } from 'vue'
import { uChooseImage, uUploadImg } from '@/core/requests/uploads'

/**
 * Gives what lets the learner add pictures to a form, and their addresses once they are stored. Those that are picked
 * after the form has closed aren't: an exam's time may run out while the album is open.
 */
export function useAlbum(form: Parameters<typeof uUploadImg>[1]) {
  let isOpen = true
  onUnmounted(() => (isOpen = false))

  return async (count: number) => {
    const chosen = await uChooseImage(count, undefined, false)
    return isOpen && chosen.length ? uUploadImg(chosen, form) : []
  }
}
