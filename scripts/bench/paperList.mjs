import { firstOpening } from '../lib/slowPhone.mjs'

const path = '/subView/exam/main/mockTestPaper/mockTestPaper'

export default async () => [
  { what: 'paper list with its rows', value: await firstOpening(path, '.papers ul > li'), aim: 350 },
]
