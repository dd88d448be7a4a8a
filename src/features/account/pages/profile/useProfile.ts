import { computed, ref } from 'vue'
import { onLoad, onShow } from '@/kit/pages/page'
import { link } from '@/config/link'
import { useIsNewerPage } from '@/core/edition/generations'
import { maskPhone } from '@/core/formats/masks'
import { layer } from '@/core/messages/layer'
import { route } from '@/core/navigation/route'
import type { UserInfo } from '@/core/storage/learner'
import { userCache } from '@/core/storage/userCache'
import type { Profile } from '../../calls'
import { loadEducations } from '../../education'
import { loginHelper } from '../../loginHelper'

const sexes = [
  { sex: 'M', sexName: '男' },
  { sex: 'F', sexName: '女' },
  { sex: 'U', sexName: '未知' },
] as const

const pages = {
  newer: {
    picture: link('/subView/my/main/info/infoAvatar'),
    phone: link('/subView/my/main/info/infoPhone'),
    social: link('/subView/my/main/info/infoSocial'),
  },
  older: {
    picture: link('/sub/my_zh/main/info/infoAvatar'),
    phone: link('/sub/my_zh/main/info/infoPhone'),
    social: link('/sub/my_zh/main/info/infoSocial'),
  },
}

export function useProfile() {
  const isNewer = useIsNewerPage()
  const isPageLoad = ref(true)
  /** The page's own copy of the record. */
  const userInfo = ref<Partial<UserInfo>>({})
  const nickName = ref('')
  const isNick = ref(false)

  onLoad(async () => {
    await loadEducations() // the pages that offer them find them loaded
    isPageLoad.value = false
  })

  function show(latest: UserInfo | null) {
    userInfo.value = { ...latest }
    nickName.value = latest?.nickName ?? ''
  }

  onShow(async () => {
    show(userCache.getUserInfo())
    if (isNewer || !userCache.isLoginSync()) return // after a logout the page may show once more on its way out
    const latest = await loginHelper.getUserInfo()
    if (latest) show(latest)
  })

  async function save(field: Profile, shown: Partial<UserInfo> = field) {
    if (!(await loginHelper.saveUserInfo(field))) return
    layer.info('保存成功')
    isNick.value = false
    loginHelper.changeUserInfo(shown)
    userInfo.value = { ...userCache.getUserInfo() }
  }

  return {
    isNewer,
    isPageLoad,
    userInfo,
    phone: computed(() => maskPhone(userInfo.value.phone)),
    area: computed(() => {
      const { parentAreaName, areaName } = userInfo.value
      return parentAreaName && areaName && `${parentAreaName}/${areaName}`
    }),

    nickName,
    isNick,
    saveNickName: () => (nickName.value ? save({ nickName: nickName.value }) : layer.info('请输入新的昵称')),

    sexNames: sexes.map(({ sexName }) => sexName),
    sexIdx: computed(() => sexes.findIndex(({ sex }) => sex === userInfo.value.sex)),
    saveSex: (index: number) => save({ sex: sexes[index]!.sex }, sexes[index]),

    open: (field: keyof typeof pages.newer) => route.toUrl(pages[isNewer ? 'newer' : 'older'][field]),
  }
}
