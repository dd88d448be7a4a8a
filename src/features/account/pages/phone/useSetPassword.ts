import { ref } from 'vue'
import { onLoad } from '@/kit/pages/page'
import { showToast } from '@/kit/ui/dialogs'
import { test } from '@/core/formats/inputChecks'
import { readQuery } from '@/core/navigation/address'
import { goBack } from '@/core/navigation/goBack'
import { loginHelper } from '../../loginHelper'
import { passwordFormat, useFormCheck } from '../../useFormCheck'

/** A new password, typed twice, for somebody who forgot the old one. */
export function useSetPassword() {
  const password = ref('')
  const repeated = ref('')
  const isDone = ref(false)
  /** What the code check has earned, for one new password. */
  let proof = { secCode: '', pkey: '' }

  onLoad((query) => {
    const { secCode = '', pkey = '' } = readQuery<'/sub/my_zh/main/pwdSet/pwdSet'>(query)
    proof = { secCode, pkey }
    if (!secCode || !pkey) goBack()
  })

  const { isComplete, check } = useFormCheck(() => [
    [password.value !== '', '请填写新密码'],
    [test.isPassword(password.value), passwordFormat],
    [repeated.value !== '', '请再次输入新密码'],
    [repeated.value === password.value, () => showToast({ title: '两次输入的密码不一致，请重新输入', duration: 1500 })],
  ])

  async function save() {
    if (check()) isDone.value = await loginHelper.resetPsd({ ...proof, password: password.value })
  }

  return { password, repeated, isDone, isComplete, save }
}
