import { seats } from '../protocol/answers'
import { adviser } from '../world/campaigns'

export default seats({
  1173: { name: '已领资料顾问', content: [{ text: '领取更多备考资料', url: adviser }] },
})
