import { seats, type Seat } from '../protocol/answers'
import { adviser, adviserHeadline } from '../world/home/campaigns'

const received: Seat = {
  name: '已领资料页顾问',
  content: [
    { title: '找更多资料', linkType: 'cuslink', url: adviser, popList: adviserHeadline('告诉您还有哪些资料适合您') },
  ],
}
const handouts: Seat = {
  name: '云讲义顾问',
  content: [{ text: '问老师怎样获取讲义', linkType: 'cuslink', url: adviser }],
}

export default seats({
  1384: received,
  1374: received,
  1421: handouts,
  1435: handouts,
})
