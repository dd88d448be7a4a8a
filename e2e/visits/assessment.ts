import { visits, type Visit } from '../support/visit'

const phone = { edition: 'KEV' }
/** This learner has scored both papers and chosen a school. */
const scored = { phone, as: 'free' } satisfies Visit

export default visits({
  'sub/assessScore/main/home/home': { phone },
  'sub/assessScore/main/test/test': { phone, query: { actConfId: 101840 } },
  'sub/assessScore/main/result/result': scored,
  'sub/assessScore/main/compare/compare': { ...scored, query: { zhScore: 124.5, foreignScore: 63 }, fromInside: true },
  'sub/assessScore/main/chooseSchool/chooseSchool': scored,
  'sub/assessScore/main/searchSchool/searchSchool': { phone, query: { zxCode: '2:338:3381:', learnWay: 'PartTime' } },
  'sub/assessScore/main/addWx/addWx': { phone, query: { actConfId: 101850, compositeId: 101850 } },
  'sub/assessScore/main/continueScore/continueScore': { phone },
})
