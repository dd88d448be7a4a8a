import { paperTypes } from '@/config/kinds'
import { link } from '@/config/link'
import type { HomeEntry } from '@/features/home/calls'
import { sign } from '../../pictures/pictures'
import { isNextHeld } from '../assessment/estimates'
import { papersOf } from '../bank/papers/papers'
import { campaignPageOf } from '../contests/contestCampaign'
import { contestsOf } from '../contests/contests'
import { recordAt } from '../exams/examRecords'
import { activitiesOf } from '../materials/activities'
import type { World } from '../world'

export const vocabularyHome = link('/sub/words/main/home/home')
const assessmentOf = (compositeId: number, englisId: number) =>
  link('/sub/assessScore/main/home/home', { compositeId, englisId })
/** Its papers open after the next exam. */
export const nextAssessment = assessmentOf(101850, 101851)
/** Of the exam that was held last, or is held today. */
export const assessmentHome = (world: World) => (isNextHeld(world) ? nextAssessment : assessmentOf(101840, 101841))

const entry = (title: string, icon: string, linkUrl: string, login: HomeEntry['login'] = 'N'): HomeEntry => ({
  title,
  linkUrl,
  imgUrl: sign(icon),
  login,
})

const tools = {
  estimate: (world: World) => entry('联考估分', 'estimate', assessmentHome(world)),
  words: () => entry('背单词', 'words', vocabularyHome, 'Y'),
}

/** The lists of papers: type, title, picture, and where the newer and the older pages have them. */
const paperLists = [
  [
    paperTypes.chapter,
    '章节练习',
    'chapters',
    link('/subView/exam/main/chapterExercise/chapterExercise'),
    'AfterClassPractice',
  ],
  [paperTypes.past, '历年真题', 'past', link('/subView/exam/main/pastExamPaper/pastExamPaper'), 'ZhenTi'],
  [paperTypes.mock, '模拟试卷', 'mock', link('/subView/exam/main/mockTestPaper/mockTestPaper'), 'Analog'],
] as const

/** The newer home asks for this seat. */
const NEWER = '417'

/** So many stand side by side. */
const ROOM = 5

/** The shortcuts below the banner: what there is for the exam. */
export function entriesOf(world: World, classifyId: string, seatId: string): HomeEntry[] {
  const isNewer = seatId === NEWER
  const papers = papersOf(world, classifyId)
  const lists = paperLists
    .filter(([type]) => papers.some(({ paperType }) => paperType === type))
    .map(([, title, icon, newer, older]) =>
      entry(title, icon, isNewer ? newer : link('/sub/exam/main/list/list', { paperType: older })),
    )
  const exam = recordAt(classifyId)
  const hasContests = isNewer && exam && contestsOf(world, exam.path).length
  const materials = isNewer ? link('/subView/doc/main/doc/doc') : link('/pages/main/doc/index/index')
  const offered = [
    ...(exam?.tools ?? []).map((tool) => tools[tool](world)),
    ...lists,
    ...(hasContests ? [entry('模考大赛', 'contest', campaignPageOf(exam))] : []),
  ]
  return activitiesOf(world, classifyId).length
    ? [...offered.slice(0, ROOM - 1), entry('备考资料', 'materials', materials)]
    : offered.slice(0, ROOM)
}
