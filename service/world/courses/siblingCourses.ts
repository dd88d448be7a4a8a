/*
 * Writes the outlines of the banking courses: one live course with classes around the beginning,
 * and one video course for each question bank of the exam.
 */
import { classDates } from '../cycles'
import { bankingExam } from '../exams/examRecords'
import type { World } from '../world'
import { live, type Draft, type Outline } from './outline'
import { teacherIdFor } from './teachers'
import { chaptersOn, exercisesOn } from './teaching'

function outline(id: number, classifyId: string, name: string, courseType: Outline['courseType'], drafts: Draft[]) {
  return {
    id,
    name,
    classifyId,
    courseType,
    outFrom: '',
    teacherIds: [teacherIdFor(classifyId, id)],
    drafts,
  } satisfies Outline
}

/** The courses for bank staff. */
export function siblingCourses(world: World): Outline[] {
  // What is passed as more comes last, so it can replace what classDates gives.
  const on = (distance: number, more = {}) => ({ ...classDates(world, distance), ...more })
  // Order matters here, as unfold numbers chapters by their place. The lesson 704402 is the second
  // chapter of course 7044, which is the third bank's (7042 + 2). Moving a bank, or a chapter
  // within it, would make that class point to another lesson.
  return [
    outline(7041, bankingExam.path, '银行从业 考前直播串讲', 'Live', [
      { ...live('法律法规高频考点', on(-3)), wares: ['银行法规数字考点速记'] },
      {
        ...live('个人理财计算题', on(-2, { platform: 'Polyv', playbacks: ['compound-interest', 'bond-price'] })),
        wares: ['个人理财计算公式汇总'],
      },
      { ...live('信用风险与操作风险', on(-1, { lessonIds: [704402] })), wares: ['银行风险分类一览'] },
      live('银行从业 全天自习室', on(0, { from: '00:00', to: '23:59' })),
      live('考前一周怎样安排', on(2), ['study-plan']),
    ]),
    ...bankingExam.banks.map(({ name, areas, path }, at) =>
      outline(7042 + at, bankingExam.path, `${name} 精讲`, 'Video', [...chaptersOn(areas), exercisesOn(world, path)]),
    ),
  ]
}
