import { banner } from '../pictures/pictures'
import { seats } from '../protocol/answers'

export default seats({
  1166: {
    name: '发现页横幅',
    content: [
      {
        title: '分享备考笔记，赢纸质教材',
        url: '/subView/activity/main/list/list',
        imgUrl: banner({ title: '分享备考笔记，赢纸质教材', night: 1, width: 350, height: 45 }),
      },
    ],
  },
})
