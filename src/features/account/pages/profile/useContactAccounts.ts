import { reactive } from 'vue'
import { useIsNewerPage } from '@/core/edition/generations'
import { test } from '@/core/formats/inputChecks'
import { layer } from '@/core/messages/layer'
import { useLeave } from '@/core/navigation/useLeave'
import { userCache } from '@/core/storage/userCache'
import { loginHelper } from '../../loginHelper'
import { useFormCheck, type Rule } from '../../useFormCheck'

/** Only what was changed is sent: another phone may have changed the rest. Pages of the older tree begin empty. */
export function useContactAccounts() {
  const leave = useLeave()
  const isNewer = useIsNewerPage()
  const { qq = '', weixin = '', email = '' } = userCache.getUserInfo() ?? {}
  const known = { qq, weixin, email }
  const shown = isNewer ? known : { qq: '', weixin: '', email: '' }
  const form = reactive({ ...shown })

  const holds = (field: keyof typeof known, isRight: (text: string) => boolean) =>
    form[field] === '' || form[field] === known[field] || isRight(form[field])

  const { check } = useFormCheck((): Rule[] => [
    [holds('qq', test.isQQ), 'qq格式不正确'],
    [holds('weixin', test.isWeixin), '微信格式不正确'],
    [holds('email', test.isEmail), '邮箱格式不正确'],
  ])

  async function save() {
    if (!check()) return
    const isChanged = ([field, text]: [string, string]) => text !== shown[field as keyof typeof shown]
    const given = Object.fromEntries(Object.entries(form).filter(isChanged))
    if (!(await loginHelper.saveUserInfo(given))) return
    layer.info('保存成功')
    loginHelper.changeUserInfo(given)
    leave()
  }

  return { form, save }
}
