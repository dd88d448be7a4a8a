import { atTheBank, visits } from '../support/visit'

export default visits({
  'pages/main/main/index/index': {},
  'pages/main/main/chooseExam/chooseExam': {},
  'pages/quzo/main/chooseExam/chooseExam': {},
  'pages/kev/main/newGift/newGift': atTheBank,
})
