import { seats } from '../answers'
import { strip } from '../pictures/pictures'
import { adviser, campaignAddress } from '../world/campaigns'

/** Low places on the tabs and lists beside the question bank. */
const row = (title: string, campaign: string, height = 45) => ({
  title,
  url: campaignAddress(campaign),
  imgUrl: strip({ title, height }),
})

export default seats({
  1166: { name: '发现通栏', content: [row('组队刷题，今天开始', 'team')] },
  1167: { name: '我的通栏', content: [row('六十天冲刺营，随时加入', 'sprint')] },
  1283: { name: '我的活动', content: [row('组队刷题进行中', 'team', 80)] },
  1184: { name: '课程列表顶部', content: [row('六十天冲刺营', 'sprint', 180)] },
  1377: {
    name: '课程列表找老师',
    content: [{ ...row('选课拿不准？问问老师', 'sprint', 50), linkType: 'cuslink', url: adviser }],
  },
  1382: { name: '我的微信咨询', content: [{ text: '备考咨询，干货资料', url: adviser }] },
  1384: { name: '资料页找老师', content: [{ text: '添加学习顾问，领取更多资料', url: adviser }] },
})
