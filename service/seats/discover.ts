import { banner } from '../pictures/pictures'
import { seats } from '../protocol/answers'
import { isNewer } from '../world/exams/examRecords'

const title = '分享备考笔记，赢纸质教材'

const toActivities = {
  name: '发现页横幅',
  content: [
    {
      title,
      url: '/subView/activity/main/list/list',
      imgUrl: banner({ title, motif: 'ticket', night: 1, width: 350, height: 45 }),
    },
  ],
}

export default seats({
  // The other exams have no activities.
  1166: ({ params }) => (isNewer(String(params['envId'])) ? toActivities : null),
})
