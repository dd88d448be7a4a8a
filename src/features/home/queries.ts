declare module '@/config/link' {
  interface PageQueries {
    '/pages/-/main/chooseExam/chooseExam': { noChange?: 'Y' }
    '/pages/main/main/chooseExam/chooseExam': { noChange?: 'Y' }
    '/pages/quzo/main/chooseExam/chooseExam': { noChange?: 'Y' }
  }
}
