/*
 * Builds the shop's seats from two makers, `consultation` for items with a pop-up and a drawn
 * strip and `contact` for plain links, and shares results among numbers that show the same. The
 * rest are written out: two that lead to the adviser and a banner for the sprint campaign.
 */
import { banner, qrCode, strip } from '../pictures/pictures'
import { seats, type Seat } from '../protocol/answers'
import { adviser, campaignAddress } from '../world/home/campaigns'

/**
 * Such an item has no `url`; its words stand in `popList`, title first, and once more in the
 * picture. The title comes last because only `listAdviser` brings its own.
 */
const consultation = (name: string, note: string, title = '添加考试规划师'): Seat => ({
  name,
  content: [
    {
      linkType: 'qrpop',
      popList: [{ val: title }, { val: note }],
      imgUrl: strip({ title, note, motif: 'pens', width: 350, height: 50 }),
    },
  ],
})

const listTop = { over: '今天开始', title: '六十天冲刺计划', note: '每天二十题，天亮之前到站' }
const openClassHelp = consultation('公开课咨询', '课程内容和时间，都可以问')
const freeClassHelp = consultation('免费课咨询', '听完还有不懂的，都可以问')
const courseHelp = consultation('付费课咨询', '按您的基础和时间推荐班型')
const listAdviser = consultation('课程列表顾问', '让规划师帮您挑', '不知道选哪门课？')

/** The older product page names its button after the item, and opens only one that has a link. */
const contact = (name: string, text: string): Seat => ({ name, content: [{ text, url: adviser, linkType: 'cuslink' }] })
const assistant = contact('课程助教', '添加助教')

export default seats({
  1075: contact('课程详情顾问', '咨询顾问'),
  1077: assistant,
  1078: assistant,
  1413: contact('课程详情规划师', '添加老师'),
  1428: contact('课程详情规划师', '添加老师'),
  1423: contact('试卷详情顾问', '成为学员'),
  1425: contact('试卷详情顾问', '成为学员'),
  1282: { name: '客服二维码', content: [{ imgUrl: qrCode(adviser) }] },
  1369: openClassHelp,
  1378: openClassHelp,
  1370: freeClassHelp,
  1379: freeClassHelp,
  1373: courseHelp,
  1383: courseHelp,
  1377: listAdviser,
  1366: listAdviser,
  1184: {
    name: '课程列表头图',
    content: [
      {
        title: listTop.title,
        url: campaignAddress('sprint'),
        imgUrl: banner({ ...listTop, motif: 'summit', width: 390, height: 180 }),
      },
    ],
  },
  1174: { name: '充值客服', content: [{ text: '联系客服', url: adviser }] },
})
