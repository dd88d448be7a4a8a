import { config } from '@/config'
import type { HomeEntry } from '@/features/home/calls'
import { sign } from '../../pictures/pictures'
import { isProjectManagement } from '../exams/exams'

export const vocabularyHome = '/sub/words/main/home/home'
export const assessmentHome = '/sub/assessScore/main/home/home?compositeId=101840&englisId=101841'

export const isPostgraduate = (classifyId: string) => classifyId.startsWith('2:')
export const isJointExam = (classifyId: string) => classifyId.startsWith('2:338:')

const entry = (title: string, icon: string, linkUrl: string, login: HomeEntry['login'] = 'N'): HomeEntry => ({
  title,
  linkUrl,
  imgUrl: sign(icon),
  login,
})

const newer = [
  entry('章节练习', 'chapters', '/sub/exam/main/chapterExercise/chapterExercise'),
  entry('历年真题', 'past', '/sub/exam/main/pastExamPaper/pastExamPaper'),
  entry('模拟试卷', 'mock', '/sub/exam/main/mockTestPaper/mockTestPaper'),
  entry('模考大赛', 'contest', `${config.hosts.wxH5Url}/mokao/index.html`),
  entry('备考资料', 'materials', '/sub/doc/main/doc/doc'),
]

const materials = entry('备考资料', 'materials', '/pages/main/doc/index/index')
const words = entry('背单词', 'words', vocabularyHome, 'Y')

const older = [
  entry('章节练习', 'chapters', '/sub/exam/main/list/list?paperType=AfterClassPractice'),
  entry('历年真题', 'past', '/sub/exam/main/list/list?paperType=ZhenTi'),
  entry('模拟试卷', 'mock', '/sub/exam/main/list/list?paperType=Analog'),
  materials,
]

/** The shortcuts below the banner. The seat 404 is that of the older family's home tab. */
export function entriesOf(classifyId: string, seatId: string): HomeEntry[] {
  if (isJointExam(classifyId)) return [entry('联考估分', 'estimate', assessmentHome), words, materials]
  if (isPostgraduate(classifyId)) return [words, materials]
  if (seatId === '404') return older
  return isProjectManagement(classifyId) ? newer : []
}
