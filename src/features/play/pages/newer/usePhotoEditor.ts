import { ref } from 'vue'
import { emit } from '@/kit/base/bus'
import { api } from '@/config/api'
import { withLoading } from '@/core/loading/withLoading'
import { layer } from '@/core/messages/layer'
import { usePageQuery } from '@/core/navigation/address'
import { useLeave } from '@/core/navigation/useLeave'
import { request } from '@/core/requests/request'
import type { NoteEditParams } from '@/features/notes/photoNote'

export const MAX_LENGTH = 100

const blank: NoteEditParams = {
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
    return { ...blank, ...JSON.parse(text) }
  } catch {
    return blank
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
  const content = ref(String(note.content ?? ''))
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
