import type { Ref } from 'vue'
import { usePage } from '@/kit/pages/page'
import { api } from '@/config/api'
import { layer, tellResult } from '@/core/messages/layer'
import { request } from '@/core/requests/request'
import { uUploadImg } from '@/core/requests/uploads'
import { useSubjectStore } from '@/core/stores/subject'
import { openPhotoEditor, type NoteEditParams } from '@/features/notes/photoNote'
import type { Mark, Snapshot } from '@/features/player/players'
import { anchorOf, type Item, type LessonHandle } from '../parts/lesson'

interface Options {
  player: Readonly<Ref<LessonHandle | null>>
  courseId: number
  current: Ref<Item | undefined>
  isFull: Ref<boolean>
  onSaved: () => void
}

/** Key points, doubts and notes on the picture that the film shows. */
export function useMarks({ player, courseId, current, isFull, onSaved }: Options) {
  const { isOnTop } = usePage()

  /** The film may be elsewhere, or another one, by the time the picture is stored. */
  async function noteOn({ path }: Snapshot): Promise<NoteEditParams | void> {
    if (!current.value) return layer.info('请选择视频')
    const { subjectPath } = useSubjectStore()
    const place = { ...anchorOf(courseId, current.value), lastViewPoint: player.value?.getCurrentPosition() ?? 0 }
    const [imgUrl] = path ? await uUploadImg([path], { module: 'shitifeed' }) : ['']
    if (imgUrl !== undefined) return { ...place, subjectPath, imgUrl, content: '' }
  }

  async function saveSnapshotMark(content: '重点' | '疑点', snapshot: Snapshot) {
    const note = await noteOn(snapshot)
    if (!note) return
    const answer = await request.post(api.NewUser.NOTE_SAVE, { ...note, content })
    tellResult(answer)
    if (answer.resultCode === 'SUCCESS') onSaved()
  }

  async function editSnapshotNote(snapshot: Snapshot) {
    player.value?.pause()
    const note = await noteOn(snapshot)
    if (note && isOnTop()) openPhotoEditor({ ...note, isFull: isFull.value })
  }

  return (kind: Mark, snapshot: Snapshot) =>
    kind === 'bianJiBiJi'
      ? editSnapshotNote(snapshot)
      : saveSnapshotMark(kind === 'zhongDian' ? '重点' : '疑点', snapshot)
}
