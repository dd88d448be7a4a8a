/*
 * Fills one seat with a strip that leads from words on to courses of the type Video.
 */
import { link } from '@/config/link'
import { strip } from '../pictures/pictures'
import { seats } from '../protocol/answers'

const title = '单词记住了，该读文章了'

export default seats({
  1094: {
    name: '背单词首页',
    content: [
      {
        title,
        url: link('/sub/course/main/moreCourse/moreCourse', { productType: 'Video' }),
        imgUrl: strip({ title, note: '老师带你练阅读和写作', motif: 'book', width: 357, height: 95 }),
      },
    ],
  },
})
