import type { ExamClass } from '@/core/exam/examChoice'
import type { CacheRecord } from '@/core/storage/userCache'
import { classesOf, examsOf } from '../../service/world/exams/exams'
import { cast } from '../../service/world/people/people'
import { World } from '../../service/world/world'

/** The app's own record on the phone of somebody who has logged in before. */
export const loggedIn: Partial<CacheRecord> = {
  USER_INFO: { token: cast.tokens.live, id: 1001, nickName: '林晚晴' },
}

/** The same for somebody who has bought nothing and done little. */
export const loggedInFree: Partial<CacheRecord> = {
  USER_INFO: { token: cast.tokens.free, id: 1002, nickName: '周予安' },
}

/** And for somebody who is enrolled for the exam for bank staff. */
export const loggedInBanker: Partial<CacheRecord> = {
  USER_INFO: { token: cast.tokens.banker, id: 1004, nickName: '沈嘉禾' },
}

/** And for somebody whose agreement is still to be signed. */
export const loggedInCamper: Partial<CacheRecord> = {
  USER_INFO: { token: cast.tokens.camper, id: 1005, nickName: '顾念初' },
}

/** And for somebody whose learning centre has moved to another app. */
export const loggedInMoved: Partial<CacheRecord> = {
  USER_INFO: { token: cast.tokens.moved, id: 1006, nickName: '许愿' },
}

/** What the app keeps for somebody who prepares for this exam, which the newer or the older services serve. */
export function preparingFor(path: string, isOlder = false) {
  const { id, name, classifyId, subjectCode } = examsOf(new World('exams')).find((each) => each.classifyId === path)!
  const exam = {
    id,
    name,
    classifyId,
    subjectCode,
    examClassifyId: path,
    subjectPath: path,
    tClassList: classesOf(path),
  }
  const [first] = exam.tClassList
  const record: Partial<CacheRecord> = {
    EXAM_CLASS: { ...exam, cIndex: 0, cTClass: first ?? [], tclassId: first?.classifyId ?? path } satisfies ExamClass,
  }
  return { record, subject: { subjectExam: exam, subjectArr: isOlder ? [] : [path], isNewSystem: !isOlder } }
}
