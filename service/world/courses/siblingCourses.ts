import type { FilmName } from './films'
import { datesOf } from '../cycles'
import type { World } from '../world'
import { heading, lesson, live, type Draft, type Outline } from './outline'

const BANKING = '1:109:301:'
const DEGREE = '2:405:'

/** The first lesson of each may be tried. */
function recorded(id: number, classifyId: string, name: string, title: string, lessons: Record<string, FilmName>) {
  const drafts = Object.entries(lessons).map(([topic, film], at) => lesson(topic, film, { isTrial: at === 0 }))
  return outline(id, classifyId, name, 'Video', [heading(title, drafts)])
}

function outline(id: number, classifyId: string, name: string, courseType: Outline['courseType'], drafts: Draft[]) {
  return { id, name, classifyId, courseType, outFrom: '', teacherIds: [1000 + (id % 3)], drafts } satisfies Outline
}

/** The courses for bank staff and for the degree exam. */
export function siblingCourses(world: World): Outline[] {
  const on = (distance: number, more = {}) => ({ days: datesOf(world, distance), ...more })
  return [
    outline(7041, BANKING, '银行从业 考前直播串讲', 'Live', [
      live('法律法规高频考点', on(-3), ['project-charter']),
      live('个人理财计算题', on(-2, { platform: 'Polyv', playbacks: 2 })),
      live('信用风险与操作风险', on(-1, { lessonIds: [704402, 704403] })),
      live('银行从业 全天答疑室', on(0, { from: '00:00', to: '23:59' })),
      live('考前一周怎样安排', on(2), ['critical-path']),
    ]),
    recorded(7042, BANKING, '法律法规与综合能力 精讲', '银行的治理与运作', {
      章程与授权: 'project-charter',
      把合规要求拆到岗位: 'work-breakdown',
      网点团队与职业操守: 'team-stages',
    }),
    recorded(7043, BANKING, '个人理财 精讲', '制订理财方案', {
      把理财目标拆成步骤: 'work-breakdown',
      为目标排出时间表: 'critical-path',
      计划与实际的偏差: 'earned-value',
    }),
    recorded(7044, BANKING, '风险管理 精讲', '识别与应对风险', {
      '规避、转移、减轻与接受': 'risk-response',
      用指标及早发现偏差: 'earned-value',
      风险管理的职责与授权: 'project-charter',
    }),
    recorded(7045, BANKING, '银行从业 零基础导学', '备考入门', { 三十天复习怎么排: 'critical-path' }),
    recorded(7046, DEGREE, '峦试英语 基础精讲', '从词汇到写作', {
      把大纲词汇拆成每天一组: 'work-breakdown',
      阅读训练的先后顺序: 'critical-path',
      学习小组怎样互改作文: 'team-stages',
    }),
    recorded(7047, DEGREE, '同等学力申硕 报考指南', '报考之前', { 从资格审核到论文答辩: 'critical-path' }),
  ]
}
