import type { Section } from '../bank/attempts/shiti'
import { agile } from '../bank/content/agile/areas'
import exposure from '../bank/content/banking/exposure'
import law from '../bank/content/banking/law'
import wealth from '../bank/content/banking/wealth'
import { controlled } from '../bank/content/controlled/areas'
import cost from '../bank/content/cost'
import { data } from '../bank/content/data/areas'
import { degreeBusiness, degreeEnglish } from '../bank/content/equivalent/areas'
import { degreeMedicine } from '../bank/content/equivalent/medicine'
import { composite, english } from '../bank/content/joint/areas'
import launch from '../bank/content/launch'
import { programme } from '../bank/content/programme/areas'
import risk from '../bank/content/risk'
import schedule from '../bank/content/schedule'
import scope from '../bank/content/scope'
import team from '../bank/content/team'
import { calculating } from '../bank/papers/calculations'

/** A body of knowledge. One or several exams ask about it. */
export interface Subject {
  name: string
  areas: Section[]
  /** Asked in papers only: it stands outside the knowledge tree. */
  drills?: Section
}

export const subjects = {
  projects: { name: '项目管理', areas: [launch, scope, schedule, cost, risk, team], drills: calculating },
  bankingLaw: { name: '法律法规与综合能力', areas: law },
  bankingWealth: { name: '个人理财', areas: wealth },
  bankingRisk: { name: '风险管理', areas: exposure },
  jointComposite: { name: '综合能力', areas: composite },
  jointEnglish: { name: '英语二', areas: english },
  agile: { name: '敏捷管理', areas: agile },
  controlled: { name: '受控项目管理', areas: controlled },
  programme: { name: '项目集管理', areas: programme },
  data: { name: '数据治理', areas: data },
  degreeEnglish: { name: '通用峦试英语', areas: degreeEnglish },
  degreeMedicine: { name: '全国医学统考', areas: [], drills: degreeMedicine },
  degreeManagement: { name: '工商管理', areas: degreeBusiness },
} satisfies Record<string, Subject>
