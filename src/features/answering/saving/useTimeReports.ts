import { onScopeDispose } from 'vue'
import { api } from '@/config/api'
import type { Id } from '@/core/requests/calls'
import { request } from '@/core/requests/request'

/** Gives what begins to tell the service each minute that the learner is still there: of a long silence it counts little. */
export function useTimeReports(paperLogId: Id) {
  let reports: ReturnType<typeof setInterval> | undefined
  onScopeDispose(() => clearInterval(reports))
  return () => void (reports = setInterval(() => void request.post(api.NewExam.CALTIME, { paperLogId }), 60_000))
}
