/** What the services tell apart by a number, in words. */

/** Papers and practice runs, at the newer services. */
export const paperTypes = {
  /** The wrong answers of one attempt, done again. */
  attemptErrors: 1,
  fiveADay: 10,
  past: 60,
  chapter: 62,
  mock: 63,
  daily: 64,
  essay: 99,
  frequentPoint: 122,
  errorBook: 123,
  frequentErrors: 124,
  point: 125,
  collection: 500,
  /** The wrong answers of a knowledge point, done again. */
  pointErrors: 501,
  classics: 504,
  forecast: 508,
  evaluation: 509,
  /** What a course sets for the time after its lessons. */
  afterLesson: 205590,
  contest: 203817,
}

/** Exams that the app knows without asking, by path. */
export const exams = {
  quzo: '1:103:163:',
  galdur: '1:103:164:',
  acp: '1:103:165:',
  pgmp: '1:103:111215:',
  pmocp: '1:103:112746:',
  prince2Foundation: '1:103:2541:2542:',
  prince2Practitioner: '1:103:2541:2543:',
  cdga: '1:103:71894:71895:',
  cdgp: '1:103:71894:71896:',
  cdmp: '1:103:71894:71897:',
  cspm2: '1:103:111794:111802:',
  cspm3: '1:103:111794:111801:',
  cspm4: '1:103:111794:112137:',
  hciaPm: '1:103:111819:111820:',
  /** 管理类联考 */
  management: '2:338:',
}

/** Exams that some pages treat alike, by the path that all of a family's begin with. */
export const examFamilies = { projects: '1:103:', systems: '1:101:', finance: '1:109:', hcip: '1:2488:' }

/** Exams below these paths are served by the newer services, until the settings name others. */
export const newerExams = [
  exams.quzo,
  exams.galdur,
  exams.cdga,
  exams.cspm4,
  '1:101:129:',
  '1:101:132:',
  '1:101:130:',
  exams.acp,
  exams.pmocp,
  exams.cspm2,
  exams.cspm3,
  exams.prince2Foundation,
  exams.prince2Practitioner,
]

/** Whom a paper is open to, its `yongtu`. */
export const audiences = { everybody: 1, enrolled: 2, buyers: 3 } as const

export const shitiTypes = { single: 0, multiple: 1, indefinite: 2, judgement: 3, written: 5, essay: 7 } as const

/** The same at the older services. */
export const olderShitiTypes = { single: 95, multiple: 96, indefinite: 105, judgement: 97, written: 98, essay: 99 }

/** What the catalogue of a course holds. A live class stays one when only its replay is left. */
export const chapterTypes = { heading: '1', video: '2', paper: '3', material: '4', live: '5', test: '8' } as const

/** The tabs of a course: one for a kind of chapter each, and two more. */
export const groupTypes = { ...chapterTypes, all: '0', courseware: '999' } as const

/** Where a live class that was begun goes on. */
export const studyTypes = { liveClass: 1, playback: 2, lesson: 3, replay: 4 } as const

/** An open class is a product of the older services or of the newer, and opens by their calls and on their page. */
export const openClassTypes = { older: 1, newer: 2 } as const

/** What a learner is to do by a study plan. */
export const taskTypes = { live: 1, video: 2, paper: 3, test: 4, material: 5, tutoring: 6 } as const

export const homeworkTypes = { paper: 1, written: 2 } as const

export const stageTypes = { main: '1', preview: '2' } as const

/** How far a tutoring lesson is booked. */
export const appointStates = { none: 0, booked: 1, cancelled: 2, confirmed: 3, held: 4 } as const

export const contestPhases = { ahead: 0, running: 1, over: 2 } as const
