import { link } from '@/config/link'
import { banner } from '../pictures/pictures'
import { seats } from '../protocol/answers'
import { isNewer } from '../world/exams/examRecords'

const low = (title: string, url: string, night: number) => ({
  title,
  url,
  imgUrl: banner({ title, motif: 'ticket', night, width: 350, height: 45 }),
})

const toActivities = low('分享备考笔记，赢纸质教材', link('/subView/activity/main/list/list'), 1)
const toWriting = { ...low('写下您的备考故事', link('/subView/my/main/story/story'), 2), isLogin: 'Y' as const }

export default seats({
  // The other exams have no activities.
  1166: ({ params }) => ({
    name: '发现页横幅',
    content: isNewer(String(params['envId'])) ? [toWriting, toActivities] : [toWriting],
  }),
})
