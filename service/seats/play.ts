import { seats } from '../protocol/answers'
import { leadingTeacher } from '../world/courses/teachers'
import { mainExam } from '../world/exams/examRecords'
import { adviser } from '../world/home/campaigns'

export default seats({
  1071: {
    name: '播放页老师微信',
    content: [{ title: '加老师微信', imgUrl: leadingTeacher(mainExam.path).headImg, url: adviser }],
  },
})
