import { config } from '@/config'
import { banner } from '../pictures/pictures'
import { seats } from '../protocol/answers'

/** Advertisements that fill a page of their own; links name it with the number of the place. */
export default seats({
  1401: {
    name: '模考大赛介绍',
    content: [
      {
        title: '全国模考大赛',
        text: '免费参加',
        url: `${config.hosts.wxH5Url}/mokao/index.html`,
        imgUrl: banner({
          over: '每周日 9:00',
          title: '全国模考大赛',
          note: '30 分钟，看看自己排第几',
          motif: 'cup',
          width: 390,
          height: 960,
        }),
      },
    ],
  },
})
