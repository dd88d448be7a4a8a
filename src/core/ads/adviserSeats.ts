import { can } from '@/core/edition/edition'

/** Seats that offer an adviser, by where they stand: the usual one, and that of editions that open the adviser's code. */
export const adviserSeats = {
  home: { usual: '1376', byCode: '1365' },
  productList: { usual: '1377', byCode: '1366' },
  liveCourse: { usual: '1378', byCode: '1369' },
  freeCourse: { usual: '1379', byCode: '1370' },
  boughtCourse: { usual: '1383', byCode: '1373' },
  myTab: { usual: '1382', byCode: '1372' },
  receivedMaterials: { usual: '1384', byCode: '1374' },
  evaluation: { usual: '1190', byCode: '1367' },
  studyGroup: { usual: '1385', byCode: '1375' },
  planner: { usual: '1386', byCode: '1375' },
  studyCentre: { usual: '1380', byCode: '1371' },
  studyPlan: { usual: '1172', byCode: '1371' },
  questionBank: { usual: '1381', byCode: '1375' },
}

export const adviserSeat = (place: keyof typeof adviserSeats) =>
  adviserSeats[place][can('addAdviserByCode') ? 'byCode' : 'usual']
