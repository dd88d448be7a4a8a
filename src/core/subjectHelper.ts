import { api } from '@/config/api'
import type { ExamChoice, ExamNode, TikuClass } from './records'
import { request } from './request'
import { useSubjectStore } from './stores/subject'
import { userCache } from './userCache'

/** Writes the exam that the learner chose, wherever the app keeps it. */
export const subjectHelper = {
  /** The exam catalogue: what is stored, at once, while a fresh one is fetched; null when there is none to be had. */
  async getAllClassList(): Promise<ExamNode[] | null> {
    const store = useSubjectStore()
    const fresh = request.model(api.ChooseTest.ALLTest).then((tree) => {
      if (!tree?.length) return null
      store.setSubjectList(tree)
      return tree
    })
    return store.subjectList.length ? store.subjectList : fresh
  },

  /** Pages look for the chosen exam in two places, which must never differ. */
  saveExam(exam: ExamChoice) {
    userCache.setExamClass(exam, 0, true)
    useSubjectStore().setSubjectExam(exam)
  },

  saveExamBasic(classifyId: string, name: string, id: number | string = '') {
    subjectHelper.saveExam({ id, classifyId, examClassifyId: classifyId, subjectPath: classifyId, name })
  },

  /** Writes the choice at once, then completes it with its question-bank classes. */
  async chooseExam(classifyId: string, name: string, id: number | string = ''): Promise<ExamChoice | null> {
    subjectHelper.saveExamBasic(classifyId, name, id)
    return subjectHelper.changeExam(classifyId)
  },

  async changeExam(classifyId: string): Promise<ExamChoice | null> {
    const tree = await subjectHelper.getAllClassList()
    const exam = tree && subjectHelper.findByName(tree, classifyId)
    return exam ? subjectHelper.setExamCache(exam, await subjectHelper.getThreeClassify(exam)) : null
  },

  /** The question-bank classes of an exam: the learner's own, once logged in. */
  async getThreeClassify({ id }: Pick<ExamNode, 'id'>): Promise<TikuClass[]> {
    const path = userCache.isLoginSync() ? api.Exam.TIKU_USER_RES_CLASSIFY : api.Exam.TIKU_RES_CLASSIFY
    const classes = await request.model(path, { classifyAppId: id })
    return (classes ?? []).map(toTikuClass)
  },

  setExamCache(exam: ExamNode, tClassList: TikuClass[]): ExamChoice {
    const choice = { ...toTikuClass(exam), subjectPath: exam.classifyId, tClassList, icon: exam.icon }
    subjectHelper.saveExam(choice)
    return choice
  },

  /** Looks through all levels of the catalogue. */
  findByName(nodes: ExamNode[], classifyId: string): ExamNode | null {
    for (const node of nodes) {
      const found = node.classifyId === classifyId ? node : subjectHelper.findByName(node.children ?? [], classifyId)
      if (found) return found
    }
    return null
  },
}

export const toTikuClass = ({ id, examClassifyId, classifyId, name, subjectCode }: TikuClass): TikuClass => ({
  id,
  examClassifyId,
  classifyId,
  name,
  subjectCode,
})
