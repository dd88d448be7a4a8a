import { expect, test, vi } from 'vitest'
import { api } from '@/config/api'
import { layer } from '@/core/messages/layer'
import { request } from '@/core/requests/request'
import { findExplanationFilm } from './explanationFilm'

test.each([
  ['SUCCESS', 'NO_VIDEO', '暂无视频解析'],
  ['SUCCESS', 'fails', '网络出错了，请重试'],
  ['fails', 'NO_VIDEO', '网络出错了，请重试'],
])('of a film that its sources answer with %s and %s the learner reads "%s"', async (newer, older, text) => {
  vi.spyOn(request, 'post').mockImplementation(async (path) => ({
    resultCode: path === api.NewCourse.SHIPIN_LOADVID ? newer : older,
    resultMsg: '',
    model: null,
  }))
  const info = vi.spyOn(layer, 'info').mockReturnValue(undefined)
  expect(await findExplanationFilm({ videoId: 1, subjectPath: '1:103:163:' })).toBe('')
  expect(info).toHaveBeenLastCalledWith(text)
})
