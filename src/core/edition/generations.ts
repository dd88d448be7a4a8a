import { usePage } from '@/kit/pages/page'
import { pages } from '@/config/pages'
import { chosenPath } from '@/core/exam/chosenExam'
import { useSubjectStore } from '@/core/stores/subject'
import { can } from './edition'

// The pages and the services exist twice. Three questions tell which of the two generations is meant.

export const editionHasNewerPages = () => can('openNewerPages')

/**
 * Whether the newer services serve an exam, by default the chosen one. The `subject` store's `isNewSystem` is another
 * question: which body the tabs show, whatever the exam in some editions.
 */
export function isServedByNewer(path = ''): boolean {
  if (can('studyAllByNewerServices')) return true
  const candidate = path || chosenPath()
  return useSubjectStore().subjectArr.some((prefix) => candidate.startsWith(prefix))
}

/** Which of two twins is open: the page of the newer generation, or that of the older one. */
export function useIsNewerPage(): boolean {
  const { route } = usePage().page
  return pages.find(({ path }) => path === route)?.generation === 'newer'
}

/** Links name a page by its older path, also one that only the newer generation has. */
export function newerTwin(path: string) {
  const twin = path.replace(/^(\/?)sub\//, '$1subView/').replace(/^\/pages\/quzo\//, '/pages/main/')
  return isPage(twin) || !isPage(path) ? twin : path
}

const isPage = (path: string) => pages.some((page) => page.path === path.replace(/^\/|\?.*$/gs, ''))
