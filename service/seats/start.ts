/*
 * Fills one seat with an upright banner of 390 by 844 that leads to the sprint campaign; its title
 * is written both in the item and in the picture.
 */
import { banner } from '../pictures/pictures'
import { seats } from '../protocol/answers'
import { campaignAddress } from '../world/home/campaigns'

export default seats({
  1188: {
    name: '启动广告',
    content: [
      {
        title: '六十天冲刺计划',
        url: campaignAddress('sprint'),
        imgUrl: banner({
          over: '今天开始',
          title: '六十天冲刺计划',
          note: '每天二十题，一步一步登顶',
          motif: 'summit',
          width: 390,
          height: 844,
        }),
      },
    ],
  },
})
