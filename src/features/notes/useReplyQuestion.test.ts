import { createPinia, setActivePinia } from 'pinia'
import { beforeEach, expect, it, vi } from 'vitest'
import { nextTick, reactive } from 'vue'
import { api } from '@/config/api'
import { layer } from '@/core/messages/layer'
import { request } from '@/core/requests/request'
import { uChooseImage } from '@/core/requests/uploads'
import { useReplyQuestion, type ReplyProps } from './useReplyQuestion'

vi.mock('@/core/requests/uploads')

const post = vi.spyOn(request, 'post')

beforeEach(() => {
  setActivePinia(createPinia())
  post.mockReset().mockResolvedValue({ resultCode: 'SUCCESS', resultMsg: '', model: null })
})

function write(given: ReplyProps = {}) {
  const blank = { examData: {}, ShitiType: {}, popTitle: '', dataType: '', isShowBz: false, isUpdate: false }
  const props = reactive<Required<ReplyProps>>({ ...blank, ...given })
  const editor = useReplyQuestion(props, () => {})
  editor.open()
  return { props, ...editor }
}

const named = (...numbers: number[]) => numbers.map((number) => `https://img/${number}`)

const note = { noteId: 4, content: '<p>旧</p>', imgUrl: 'https://img/1' }

it.each([
  ['a question to an expert', {}, api.NewUser.QUESTION_ADD, { dataType: 'Authority', dataId: 0, paperLogId: '' }],
  [
    'a question about a marked answer',
    { dataType: 'Correction', ShitiType: { dataType: 'Shiti', stId: 1, userShitiLogId: 2, correctApplyRecordId: 3 } },
    api.NewUser.QUESTION_ADD,
    { dataType: 'Correction', dataId: 1, srcDataId: 2, srcDataItemId: 3 },
  ],
  ['a reply', { examData: { quesId: 5, id: 6 } }, api.NewUser.QUESTION_ANSWER_ADD, { quesId: 5, answerId: 6 }],
  [
    'an edited note, whatever was started before',
    { examData: note, isUpdate: true, ShitiType: { add: 'addShiti' } },
    api.NewUser.NOTE_UPDNOTE,
    { noteId: 4, imgUrl: 'https://img/1' },
  ],
])('saves %s', async (_, props, path, params) => {
  const { text, save } = write(props)
  text.value = '<p>新</p>'
  await save()
  expect(post).toHaveBeenCalledExactlyOnceWith(path, expect.objectContaining({ ...params, content: '<p>新</p>' }))
})

it('stays open with the text until it is saved', async () => {
  const { text, isOpen, save } = write()
  text.value = '<p>新</p>'
  post.mockResolvedValueOnce({ resultCode: 'fails', resultMsg: '', model: null })
  await save()
  expect([isOpen.value, text.value]).toEqual([true, '<p>新</p>'])
  await save()
  expect([isOpen.value, text.value]).toEqual([false, ''])

  const told = vi.spyOn(layer, 'info')
  await save()
  expect(told).not.toHaveBeenCalled()
})

it('takes nine pictures, and none that was meant for another text', async () => {
  const { props, images, addImages } = write()
  vi.mocked(uChooseImage).mockResolvedValueOnce(named(1, 2, 3, 4, 5))
  await addImages()
  vi.mocked(uChooseImage).mockResolvedValueOnce(named(11, 12, 13, 14, 15, 16))
  await addImages()
  expect(images.value).toEqual(named(1, 2, 3, 4, 5, 11, 12, 13, 14))

  vi.mocked(uChooseImage).mockImplementationOnce(async () => {
    props.examData = { ...note }
    await nextTick()
    return named(1)
  })
  await addImages()
  expect(images.value).toEqual([])
})
