import { hasInjectionContext, inject, ref, type Ref } from 'vue'
import { pageKey } from '@/kit/pages/page'

const refusals = new WeakMap<object, Ref<string | undefined>>()

/** The service's own words when it last refused a page something; undefined when it gave no answer. */
export function usePageRefusal() {
  const page = hasInjectionContext() ? inject(pageKey, null) : null
  if (!page) return ref<string>()
  const refusal = refusals.get(page) ?? ref<string>()
  refusals.set(page, refusal)
  return refusal
}
