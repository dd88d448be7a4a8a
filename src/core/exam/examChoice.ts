/** A class of an exam's question bank. */
export interface TikuClass {
  id: number
  examClassifyId: string
  classifyId: string
  name: string
  subjectCode: string
}

/** What the chosen exam is practised by: its classes or, where schools organise it, schools and their subjects. */
export interface BankClass {
  id: number | string
  name: string
  classifyId: string
  isSchool?: boolean
}

/** A node of the exam catalogue. */
export interface ExamNode extends TikuClass {
  icon?: string
  /** A line that explains the name. */
  descp?: string
  /** "N" where the learner has enrolled: it stays among the learner's exams. */
  canDel?: 'Y' | 'N' | null
  children: ExamNode[]
}

/** The chosen exam as an exam-choice page writes it. Its paths end in a colon: "1:103:163:". */
export interface ExamChoice {
  id: number | string
  examClassifyId: string
  classifyId: string
  subjectPath: string
  name: string
  subjectCode?: string
  /** JSON text where the exam is practised subject by subject; the choice is one of them. */
  tClassList?: BankClass[] | string
  icon?: string
  /** Picked on the question-bank tab. */
  isBankExam?: boolean
}

/** The chosen exam as every page reads it, with the class of its question bank. */
export interface ExamClass extends ExamChoice {
  tClassList?: BankClass[]
  cIndex: number
  cTClass: BankClass | []
  tclassId: string
  /** When a change was made that pages must react to. */
  isLoadFlg?: number
}

/** Which ad seats may show for a subject. */
export interface SeatConfig {
  subjectPath: string
  seatItemList: { seatId: string; canShow: 'Y' | 'N' }[]
}
