import { link } from '@/config/link'
import { banner } from '../pictures/pictures'
import { seats } from '../protocol/answers'
import { runningActivities, type TaskActivity } from '../world/discover/activities'
import { isNewer } from '../world/exams/examRecords'

const low = (title: string, url: string, night: number) => ({
  title,
  url,
  imgUrl: banner({ title, motif: 'ticket', night, width: 350, height: 45 }),
})

const toActivity = ({ picture }: TaskActivity) => low(picture.title, link('/subView/activity/main/list/list'), 1)
const toWriting = { ...low('写下您的备考故事', link('/subView/my/main/story/story'), 2), isLogin: 'Y' as const }

export default seats({
  // The other exams have no activities.
  1166: ({ world, params }) => {
    const running = isNewer(String(params['envId'])) ? runningActivities(world) : []
    return { name: '发现页横幅', content: [toWriting, ...running.slice(0, 1).map(toActivity)] }
  },
})
