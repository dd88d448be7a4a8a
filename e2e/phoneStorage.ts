import { defaultExamList } from '@/config/examList'
import type { ExamClass } from '@/core/exam/examChoice'
import type { CacheRecord } from '@/core/storage/userCache'
import { cast } from '../service/world/people'

/** The app's own record on the phone of somebody who has logged in before. */
export const loggedIn: Partial<CacheRecord> = {
  USER_INFO: { token: cast.tokens.live, id: 1001, nickName: '林晚晴' },
}

/** The same for somebody who has bought nothing and done little. */
export const loggedInFree: Partial<CacheRecord> = {
  USER_INFO: { token: cast.tokens.free, id: 1002, nickName: '周予安' },
}

/** What the app keeps for somebody who prepares for this exam. */
export function preparingFor(path: string) {
  const { id, name, classifyId, subjectCode } = defaultExamList.find((each) => each.classifyId === path)!
  const exam = { id, name, classifyId, subjectCode, examClassifyId: path, subjectPath: path, tClassList: [] }
  const record: Partial<CacheRecord> = {
    EXAM_CLASS: { ...exam, cIndex: 0, cTClass: [], tclassId: path } satisfies ExamClass,
  }
  return { record, subject: { subjectExam: exam, subjectArr: [path] } }
}
