/*
 * Links the adviser to the head picture of the teacher whom `envId` leads to.
 */
import { seats } from '../protocol/answers'
import { leadingTeacher } from '../world/courses/teachers'
import { adviser } from '../world/home/campaigns'

export default seats({
  1071: ({ params }) => ({
    name: '播放页老师微信',
    content: [{ title: '加老师微信', imgUrl: leadingTeacher(String(params['envId'])).headImg, url: adviser }],
  }),
})
