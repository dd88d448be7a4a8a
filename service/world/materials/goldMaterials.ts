import type { GoldMaterial } from '@/features/materials/calls'
import { cover } from '../../pictures/pictures'
import { refuse } from '../../protocol/answers'
import { areasOf } from '../bank/papers/bank'
import { ownCourses } from '../courses/courses'
import { handoutsOf } from '../courses/olderCatalog'
import { mayStudy } from '../courses/rights'
import { handoutTitle } from '../courses/ways'
import { fixedDate } from '../cycles'
import { bankingExam, examRecords, mainExam, type ExamRecord } from '../exams/examRecords'
import type { Learner } from '../people/people'
import { gold } from '../shop/gold'
import { published, records, type World } from '../world'
import { receivedResources } from './receipts'

const projects = { path: mainExam.path, classifyName: mainExam.title }
const banking = { path: bankingExam.path, classifyName: bankingExam.title }

/** Another exam's handout on the longest tasks of an area, worked out. */
const forExam = ({ id, path, title }: ExamRecord) => ({
  id: id * 100,
  name: handoutTitle(areasOf(path).at(-1)!, '案例拆解'),
  price: 30,
  path,
  classifyName: title,
})

const others = examRecords.filter((exam) => exam !== mainExam && exam !== bankingExam)

/** Study materials that cost gold. Each is the handout of the same name. */
const goldMaterials = published<(GoldMaterial & { path: string })[]>((world) =>
  [
    { id: 1, name: '项目管理术语中英对照手册', price: 120, ...projects },
    { id: 2, name: '十大知识领域思维导图', price: 80, ...projects },
    { id: 3, name: '合同类型与风险分担', price: 20, ...projects },
    { id: 4, name: '质量管理七种工具', price: 200, ...projects },
    { id: 5, name: '贷款五级分类要点', price: 5, ...banking },
    ...others.map(forExam),
  ].map((material) => ({
    ...material,
    imgUrl: cover({ title: material.name, subject: material.classifyName }),
    updateTimeStr: fixedDate(world, -6 * (material.id % 10) - 6),
  })),
)

export const goldMaterialsOf = (world: World, classifyId: string) =>
  goldMaterials(world).filter(({ path }) => classifyId.startsWith(path))

const materialOf = (world: World, id: unknown) => goldMaterials(world).find((each) => each.id === Number(id))

const exchanges = records<{ id: number; learnerId: number; materialId: number }>('exchangedMaterials')

const ownGoldMaterials = (world: World, learner: Learner | null) =>
  goldMaterials(world).filter(({ id }) => exchanges(world, learner).some(({ materialId }) => materialId === id))

export const exchangedFor = (world: World, learner: Learner | null, classifyId: string) =>
  ownGoldMaterials(world, learner).filter(({ path }) => classifyId.startsWith(path))

/** Some are handouts of courses, too. */
const titlesStudied = (world: World, learner: Learner) =>
  ownCourses(world, learner)
    .filter(({ id }) => mayStudy(world, learner, id))
    .flatMap(({ id }) => handoutsOf(world, id).flatMap((handout) => handout.children ?? handout))
    .map(({ title }) => title)

/** The material with this id, if the learner has paid for it, perhaps under another exam, or reads it in a course. */
export function readableMaterial(world: World, learner: Learner, given: unknown) {
  const material = materialOf(world, given)
  const titles = [...ownGoldMaterials(world, learner).map(({ name }) => name), ...titlesStudied(world, learner)]
  return material && titles.includes(material.name) ? material : undefined
}

/** Nobody pays twice for the same material. */
export function exchange(world: World, learner: Learner, given: unknown) {
  const material = materialOf(world, given)
  if (!material) throw refuse('NOT_FOUND', '资料已下架')
  if (ownGoldMaterials(world, learner).includes(material)) return
  gold.spend(world, learner, material.price, `兑换《${material.name}》`)
  exchanges(world).add({ learnerId: learner.id, materialId: material.id })
}

/** The titles of the handouts that a learner has for an exam, through an activity or for gold. */
export function receivedTitles(world: World, learner: Learner | null, classifyId: string) {
  const given = receivedResources(world, learner, classifyId).filter(
    (each) => each.kind === 'document' && !each.isExpired,
  )
  return [...given, ...exchangedFor(world, learner, classifyId)].map(({ name }) => name)
}
