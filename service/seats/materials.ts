import { seats } from '../protocol/answers'
import { adviser } from '../world/home/campaigns'

export default seats({
  1384: { name: '已领资料页顾问', content: [{ title: '领更多资料', linkType: 'cuslink', url: adviser }] },
})
