/*
 * Gives three seats one adviser contact, a fourth its own, and a fifth a banner that opens the
 * open classes.
 */
import { link } from '@/config/link'
import { banner } from '../pictures/pictures'
import { seats, type Seat } from '../protocol/answers'
import { adviser } from '../world/home/campaigns'

const contact = (name: string, text: string): Seat => ({ name, content: [{ text, url: adviser, linkType: 'cuslink' }] })

const planner = contact('课程目录顾问', '添加老师，制定学习计划')
/**
 * The title serves as the item's title and in the picture; `over` and `note` go into the picture
 * only.
 */
const openClasses = { over: '每周直播', title: '名师公开课', note: '免费报名，课后可看回放' }

export default seats({
  1070: planner,
  1420: planner,
  1429: planner,
  1069: contact('科目课程资料', '添加老师，问考点'),
  1018: {
    name: '科目课程横幅',
    content: [
      {
        title: openClasses.title,
        url: link('/sub/course/kev/openClass/openClass', { subsIdx: 1 }),
        imgUrl: banner({ ...openClasses, motif: 'screen', width: 343, height: 130 }),
      },
    ],
  },
})
