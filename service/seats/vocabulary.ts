import { strip } from '../pictures/pictures'
import { seats } from '../protocol/answers'
import { campaignAddress } from '../world/home/campaigns'

const title = '单词记住了，该读文章了'

export default seats({
  1094: {
    name: '背单词首页',
    content: [
      {
        title,
        url: campaignAddress('sprint'),
        imgUrl: strip({ title, note: '冲刺营每天带读一篇', width: 357, height: 95 }),
      },
    ],
  },
})
