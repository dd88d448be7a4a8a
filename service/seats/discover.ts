import { strip } from '../pictures/pictures'
import { seats } from '../protocol/answers'

export default seats({
  1166: {
    name: '发现页横幅',
    content: [
      {
        title: '分享备考笔记，赢纸质教材',
        url: '/subView/activity/main/list/list',
        imgUrl: strip({ title: '分享备考笔记，赢纸质教材', note: '', width: 350, height: 45 }),
      },
    ],
  },
})
