import { ref } from 'vue'
import { api } from '@/config/api'
import { expectSuccess } from '@/core/loading/withLoading'
import { request } from '@/core/requests/request'

/** How many right answers take a question out of the error book. */
export function useThreshold() {
  const threshold = ref(2)

  async function load() {
    threshold.value = Number.parseInt(String(await request.model(api.NewExam.ERRSET, {}))) || threshold.value
  }

  async function save(num: number) {
    const saved = await expectSuccess('保存中...', request.post(api.NewExam.ERRSAVE, { num }))
    if (saved) threshold.value = num
    return Boolean(saved)
  }

  return { threshold, load, save }
}
