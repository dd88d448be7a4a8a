import { onScopeDispose } from 'vue'
import { emit, on } from '@/kit/base/bus'
import { usePage } from '@/kit/pages/page'
import type { Envelope } from '@/core/requests/calls'

/** The service refused what the learner has tapped. A call that got no answer is no refusal. */
export function tellRefusal({ resultCode }: Pick<Envelope, 'resultCode'>) {
  if (resultCode !== 'SUCCESS' && resultCode !== 'fails') emit('refusal')
}

/** What was refused on the page is often no longer as it shows there: the learner did it on another phone. */
export function onRefusal(renew: () => unknown) {
  const { visible } = usePage()
  onScopeDispose(on('refusal', () => visible.value && renew()))
}
