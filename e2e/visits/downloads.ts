import { api } from '@/config/api'
import { downloadLessons, queueLessons } from '../downloading'
import type { Learner } from '../learner'
import { visits } from '../visit'

const query = { courseId: 7002 }
const downloaded = { query, before: (learner: Learner) => downloadLessons(learner, '关键路径法') }

async function waiting(learner: Learner) {
  await learner.world.disturb(api.Course.TX_SHIPIN_PLAYAUTH, { status: 500 })
  await queueLessons(learner, '关键路径法', '挣值分析')
}

export default visits({
  'sub/download/main/downloadCourse/downloadCourse': { query, before: waiting },
  'sub/download/main/myDownload/myDownload': { before: waiting },
  'sub/download/main/offlineCourse/offlineCourse': { query, before: waiting },
  'sub/download/main/downloadNow/downloadNow': { before: waiting },
  'sub/download/main/offlineInfo/offlineInfo': downloaded,
  'subView/course/main/offlineInfo/offlineInfo': {
    ...downloaded,
    query: { ...query, courseItemId: 700215, videoType: 'TXY' },
  },
})
