import { api } from '@/config/api'
import { downloadLessons, queueLessons } from '../support/downloading'
import type { Learner } from '../support/learner'
import { isEnrolled, visits } from '../support/visit'

const query = { courseId: 7002 }

async function finished(learner: Learner) {
  if (await isEnrolled(learner)) await downloadLessons(learner, '关键路径法')
}

async function waiting(learner: Learner) {
  if (!(await isEnrolled(learner))) return
  await learner.world.disturb(api.Course.TX_SHIPIN_PLAYAUTH, { status: 500 })
  await queueLessons(learner, '关键路径法', '挣值分析')
}

export default visits({
  'sub/download/main/downloadCourse/downloadCourse': { query, before: waiting },
  'sub/download/main/myDownload/myDownload': { before: waiting },
  'sub/download/main/offlineCourse/offlineCourse': { query, before: waiting },
  'sub/download/main/downloadNow/downloadNow': { before: waiting },
  'sub/download/main/offlineInfo/offlineInfo': { query, before: finished },
  'subView/course/main/offlineInfo/offlineInfo': {
    before: finished,
    query: { ...query, courseItemId: 700215, videoType: 'TXY' },
  },
})
