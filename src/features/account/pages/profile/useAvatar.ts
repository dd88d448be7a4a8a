import { ref } from 'vue'
import { onLoad } from '@/kit/pages/page'
import { api } from '@/config/api'
import { useAnswer } from '@/core/loading/useAnswer'
import { layer } from '@/core/messages/layer'
import { useLeave } from '@/core/navigation/useLeave'
import { userCache } from '@/core/storage/userCache'
import { loginHelper } from '../../loginHelper'

/** Learners choose one of the pictures that the service offers. */
export function useAvatar() {
  const leave = useLeave()
  const { data: headImgList, state, load } = useAnswer(api.User.HEAD_IMG_LIST, () => ({}))
  const headImgIdx = ref(-1)
  onLoad(load)

  async function save() {
    const headImg = headImgList.value?.[headImgIdx.value]
    if (!headImg) return layer.info('请选择头像')
    if (!(await loginHelper.saveUserInfo({ headImg }))) return
    layer.info('保存成功')
    loginHelper.changeUserInfo({ headImg })
    leave()
  }

  return { current: userCache.getUserInfo()?.headImg, headImgList, headImgIdx, state, load, save }
}
