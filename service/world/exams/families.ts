import { examRecords, recordAt, type ExamRecord, type Family } from './examRecords'
import { agileTexts } from './texts/agile'
import { bankingTexts } from './texts/banking'
import { controlledTexts } from './texts/controlled'
import { dataTexts } from './texts/data'
import { equivalentTexts } from './texts/equivalent'
import { jointTexts } from './texts/joint'
import { programmeTexts } from './texts/programme'

interface Text {
  title: string
  /** Paragraphs, one a line. */
  text: string
}

/** What is read about the subject of a family. The first family had its books before there were others. */
interface FamilyTexts {
  book: Text[]
  handout: { title: string; sections: Text[] }
  /** By those who passed. */
  stories: Text[]
}

export const familyTexts: Partial<Record<Family, FamilyTexts>> = {
  agile: agileTexts,
  controlled: controlledTexts,
  programme: programmeTexts,
  data: dataTexts,
  degree: equivalentTexts,
  joint: jointTexts,
  banking: bankingTexts,
}

/** Ids count by this order, so a new family comes last. */
export const laterFamilies: Family[] = ['agile', 'controlled', 'programme', 'data', 'degree', 'joint', 'banking']

/** The exams of each family, in the order of the catalogue. */
export const families = new Map<Family, ExamRecord[]>()
for (const exam of examRecords) families.set(exam.family, [...(families.get(exam.family) ?? []), exam])

/** The first exam of a family speaks for all of them. */
export const leadingExam = (family: Family) => families.get(family)![0]!

/** Where a family has several exams, what they read is named after their subject, not after one of them. */
const subjects: Partial<Record<Family, string>> = {
  projects: '项目管理',
  controlled: '受控项目管理',
  programme: '大型项目与项目集管理',
  data: '数据治理',
}

export const subjectOf = (family: Family) => subjects[family] ?? leadingExam(family).title

/** Whether what is made for a family suits the exam at this path. */
export const suits = (family: Family, path: string) => recordAt(path)?.family === family

export const paragraphsOf = (text: string) => text.split('\n')
