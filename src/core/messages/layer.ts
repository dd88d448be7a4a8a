import { showModal, showToast, type ModalOptions } from '@/kit/ui/dialogs'

const accent = '#FFD000'

/** Short messages and questions to the learner. */
export const layer = {
  info(text: string, kind = 0) {
    showToast({ title: text, duration: 2000, icon: kind === 1 ? 'success' : 'none' })
  },
  showModal(options: ModalOptions) {
    const cancelColor = options.showCancel === false ? undefined : accent
    return showModal({ ...options, cancelColor, confirmColor: accent })
  },
}
