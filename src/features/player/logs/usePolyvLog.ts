import { onBeforeUnmount, onScopeDispose } from 'vue'
import type { Film } from '@/kit/video/film'
import type { Id } from '@/core/requests/calls'
import { userCache } from '@/core/storage/userCache'
import { watchLogs } from './sending'
import { useOfflinePlayRecordStore } from './waiting'
import { onAppEnd, watchClock } from './watchClock'

const logPeriod = 10_000
/** So many looks without an advance are a stall. */
const stallAfter = 3

/** The watch logs of the Polyv player: one every ten seconds, as long as the position moves. */
export function usePolyvLog({ state }: Film) {
  const clock = watchClock()
  let record = { recordId: 0 as Id, recordDetailId: 0 as Id }
  let uid: number | undefined
  let timer: number | undefined
  let seen = { position: 0, times: 0 }

  function take() {
    const span = clock.take(state.position)
    if (!span || !Number(record.recordId) || !Number(record.recordDetailId)) return
    return { ...record, duration: span.duration, watchPoint: span.watchPoint, viewPoint: span.viewPoint }
  }

  async function write() {
    const log = take()
    if (log && (await watchLogs.logResourcesRefresh(log, false, uid)))
      void useOfflinePlayRecordStore().pushVideoStreaming()
  }

  function start() {
    if (clock.isRunning()) return
    clock.start()
    seen = { position: state.position, times: 0 }
    timer = window.setInterval(() => void write(), logPeriod)
  }

  function stop() {
    clearInterval(timer)
    void write()
    clock.stop()
  }

  /** A stalled film is logged, and again once it moves. */
  function look() {
    if (state.position === seen.position) {
      if (++seen.times === stallAfter) stop()
      return
    }
    seen = { position: state.position, times: 0 }
    if (state.phase === 'playing' && !state.isWaiting) start()
  }

  const poll = setInterval(look, 1000)
  onBeforeUnmount(() => {
    clearInterval(poll)
    stop()
  })
  onScopeDispose(
    onAppEnd(() => {
      const log = take()
      if (log) watchLogs.keepForLater(log, false, uid)
    }),
  )

  return {
    start,
    stop,
    /** Settles the former video under its own ids before the next one's are taken. */
    load(next: typeof record) {
      stop()
      record = next
      uid = userCache.getUserInfo()?.id
    },
  }
}
