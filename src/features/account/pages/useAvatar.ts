import { computed, ref } from 'vue'
import { onLoad } from '@/kit/page'
import { api } from '@/config/api'
import { layer } from '@/core/layer'
import { pub } from '@/core/pub'
import { request } from '@/core/request'
import { userCache } from '@/core/userCache'
import { loginHelper } from '../loginHelper'

/** Learners choose one of the pictures that the service offers. */
export function useAvatar() {
  const userInfo = userCache.getUserInfo()
  const headImgList = ref<string[] | null>([])
  const headImgIdx = ref(-1)
  const isLoading = ref(true)

  async function load() {
    isLoading.value = true
    headImgList.value = await request.model(api.User.HEAD_IMG_LIST)
    isLoading.value = false
  }
  onLoad(load)

  async function save() {
    const headImg = headImgList.value?.[headImgIdx.value]
    if (!headImg) return layer.info('请选择头像')
    if (!(await loginHelper.saveUserInfo({ headImg }))) return
    layer.info('保存成功')
    userCache.setUserInfo({ ...userCache.getUserInfo()!, headImg })
    pub.goBack()
  }

  return {
    current: userInfo?.headImg,
    headImgList,
    headImgIdx,
    state: computed(() => (isLoading.value ? 'loading' : headImgList.value ? undefined : 'failed')),
    load,
    save,
  }
}
