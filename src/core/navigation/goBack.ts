import { homePath } from '@/core/edition/edition'
import { route } from './route'

/** Goes back, or home when this is the only page. */
export function goBack() {
  if (route.getCurrentPages().length > 1) return route.back()
  route.openAuto(homePath())
}
