import type { api } from '@/config/api'

declare module '@/core/calls' {
  interface Calls {
    /** What the learner must sign before a course that was bought can be used. */
    [api.NewUser.UNSIGNED_AGREE_LIST]: Call<Record<never, never>, { id: number; name: string }[]>
  }
}
