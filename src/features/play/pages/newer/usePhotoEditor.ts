import { ref } from 'vue'
import { emit } from '@/kit/base/bus'
import { api } from '@/config/api'
import { withLoading } from '@/core/loading/withLoading'
import { layer } from '@/core/messages/layer'
import { usePageQuery } from '@/core/navigation/address'
import { useLeave } from '@/core/navigation/useLeave'
import { request } from '@/core/requests/request'
import { keptDraft, useDraft } from '@/core/storage/useDraft'
import type { NoteEditParams } from '@/features/notes/photoNote'

export const MAX_LENGTH = 100

const noParams: NoteEditParams = {
  subjectPath: '',
  dataType: 'Video',
  dataId: 0,
  srcDataId: 0,
  srcDataItemId: 0,
  content: '',
  imgUrl: '',
  lastViewPoint: 0,
}

function readParams(text = ''): NoteEditParams {
  try {
    return { ...noParams, ...JSON.parse(text) }
  } catch {
    return noParams
  }
}

const lengthOf = (html: string) => new DOMParser().parseFromString(html, 'text/html').body.textContent.trim().length

/** The text of a lesson's note, new or old, beside its picture. */
export function usePhotoEditor() {
  const {
    isUpdate,
    isFull: _,
    ...note
  } = readParams(usePageQuery<'/subView/course/main/photoEditor/photoEditor'>().params)
  const content = ref('')
  const draft = useDraft({ content })
  const blank = { content: String(note.content ?? '') }
  const minute = Math.floor(note.lastViewPoint / 60)
  const placeAt = (at: number) => ['photoNote', note.dataType, note.dataId, note.srcDataItemId, at].join(':')
  // A text belongs to its picture, but after a restart the film goes on a little earlier.
  const known = [minute, minute + 1, minute - 1].map(placeAt).find((place) => keptDraft(place, blank))
  draft.open(known ?? placeAt(minute), blank)
  const leave = useLeave()
  const isSaving = ref(false)

  const send = () =>
    isUpdate
      ? request.post(api.NewUser.NOTE_UPDNOTE, { noteId: note.dataId, content: content.value, imgUrl: note.imgUrl })
      : request.post(api.NewUser.NOTE_SAVE, { ...note, content: content.value })

  async function save() {
    if (lengthOf(content.value) > MAX_LENGTH) return layer.info('输入的内容超出了长度')
    if (isSaving.value) return
    isSaving.value = true
    const { resultCode } = await withLoading('保存中...', send(), { mask: false })
    if (resultCode !== 'SUCCESS') {
      isSaving.value = false
      return layer.info('保存失败')
    }
    draft.settle()
    layer.info('保存成功')
    leave()
    emit('refreshList')
  }

  return {
    pictures: String(note.imgUrl ?? '')
      .split(',')
      .filter(Boolean),
    content,
    isSaving,
    save,
  }
}
