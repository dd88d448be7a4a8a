/*
 * Fills two seats of a gift package: the first opens with a link into the main mini program and
 * goes on with one picture per entry of `gifts`, the second is only a heading.
 */
import { config } from '@/config'
import { thing } from '../pictures/pictures'
import { seats } from '../protocol/answers'
import { gifts } from '../world/people/gifts'

const { id, path } = config.mainMiniProgram

/** What greets a learner after the registration. */
export default seats({
  1320: {
    name: '新用户礼包',
    content: [
      { title: '立即添加', url: `wxxcx://id:${id}|path:${path}` },
      ...gifts.map(({ title, note, motif }) => ({
        imgUrl: thing(motif),
        popList: [{ val: title }, { val: note }],
      })),
    ],
  },
  1325: {
    name: '新用户礼包标题',
    content: [{ text: '您的备考大礼包已到账', popList: [{ val: '添加学习顾问后即可领取' }] }],
  },
})
