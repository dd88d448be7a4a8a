import { config } from '@/config'
import { examFamilies, exams } from '@/config/kinds'

/** The exams that the maker enrols its students for, by the names of their web pages. */
const pageNames: Record<string, string | undefined> = {
  [exams.quzo]: 'quzo',
  [exams.pmocp]: 'pmocp',
  [exams.galdur]: 'galdur',
  [exams.acp]: 'acp',
}

/** They all share one form. */
const isHcip = (path: string) => path.startsWith(examFamilies.hcip)

/** Empty for an exam without such a page. */
export function enrolmentAddress(subjectPath: string) {
  const name = pageNames[subjectPath]
  return name ? `${config.hosts.host}/nstu/sub/h5/enroll/${name}/${name}` : ''
}

export function olderEnrolment(classifyId: string) {
  const folder = `${config.reqHost}/ucenter2/application`
  if (isHcip(classifyId)) return { title: '信息表', url: `${folder}/hcip.html?classifyId=${classifyId}` }
  const name = pageNames[classifyId]
  return { title: '我的报名', url: name ? `${folder}/${name}.html` : '' }
}

export const isEnrolled = (classifyId: string, enrolledIn: string[]) =>
  enrolledIn.includes(classifyId) || (isHcip(classifyId) && enrolledIn.some(isHcip))
