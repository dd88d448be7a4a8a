import { seats } from '../protocol/answers'
import { adviser } from '../world/home/campaigns'
import { teacher } from '../world/people/people'

export default seats({
  1071: { name: '播放页老师微信', content: [{ title: '加老师微信', imgUrl: teacher.headImg, url: adviser }] },
})
