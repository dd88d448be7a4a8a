import { config } from '@/config'
import { isValid, rights } from '../courses/rights'
import { bankingExam, mainExam } from '../exams/examRecords'
import { messages, sendMessage } from '../people/messages'
import { cast, type Learner } from '../people/people'
import { productOf } from '../shop/products'
import { classNameOf } from '../shop/sku'
import { records, type World } from '../world'
import { helpGroups } from './helpGroups'

/** What was bought with tutoring. */
interface TutoredClass {
  learnerId: number
  ordId: number
  /** Path and name of the exam. */
  classifyId: string
  classifyName: string
  classTypeName: string
  /** As it is shown: "2980元". */
  realPriceY: string
}

/** What a learner agrees to before a tutored course may be used. */
export interface TutoringAgreement extends TutoredClass {
  id: number
  name: string
  text: string
  /** Without lessons there are none to count when money is given back. */
  hasNoLessons?: boolean
  /** Where it is signed: "Tx" and "Tw" give a document, "App" only a text. */
  platType: 'Tx' | 'Tw' | 'App'
  /** Empty until then. */
  signedAt: string
  /** The learner as a party to it. */
  realName: string
  identityCard: string
  phone: string
  areaCode: string
  addr: string
}

/** What is taught beside the question bank. Some tutored products are that bank alone, with a teacher to ask. */
interface Taught {
  hasLives: boolean
  hasLessons: boolean
}

const textFor = ({ hasLives, hasLessons }: Taught) =>
  `机构${hasLives ? '按课表提供直播和回放，' : ''}开放${hasLessons ? '录播课和' : ''}整个题库，由老师答疑；考试有主观题的，由老师批改。学员按时学习。`

const unsigned = { signedAt: '', realName: '', identityCard: '', phone: '', areaCode: '', addr: '' }

const drawnUp = (
  bought: TutoredClass,
  taught: Taught = { hasLives: true, hasLessons: true },
): Omit<TutoringAgreement, 'id'> => ({
  ...bought,
  ...unsigned,
  name: `${bought.classTypeName}辅导协议`,
  text: textFor(taught),
  hasNoLessons: !taught.hasLives && !taught.hasLessons,
  platType: 'Tw',
})

export const tutoringAgreements = records<TutoringAgreement>('tutoringAgreements', (world) => {
  const exam = { classifyId: mainExam.path, classifyName: '项目管理' }
  const lin = { realName: '林晚晴', identityCard: '310104199203150021', phone: '13800000001' }
  const signed = (id: number, ordId: number, classTypeName: string, realPriceY: string, day: number) => ({
    ...drawnUp({ ...exam, learnerId: cast.enrolled.id, ordId, classTypeName, realPriceY }),
    ...lin,
    id,
    signedAt: world.day(day, '10:20'),
  })
  return [
    { ...signed(1, 9001, '全程通关班', '3380元', -46), platType: 'Tx' },
    {
      ...drawnUp({ ...exam, learnerId: cast.camper.id, ordId: 9002, classTypeName: '七天体验营', realPriceY: '0元' }),
      id: 2,
      name: '七天体验营学习协议',
      text: '体验营共七天，有四节直播，错过的可以看回放；题库全部开放。名额不能转让。',
    },
    { ...signed(3, 9005, '考点串讲班', '680元', -199), text: textFor({ hasLives: false, hasLessons: true }) },
    {
      ...signed(4, 9006, '自学班', '499元', -59),
      platType: 'App',
      text: '学员自选时间学习录播课，讲义和题库在有效期内都能用。',
    },
    {
      ...signed(5, 9012, '考前直播串讲班', '599元', -14),
      ...{ learnerId: cast.banker.id, classifyId: bankingExam.path, classifyName: bankingExam.title },
      ...{ realName: '沈嘉禾', identityCard: '320102199508120042', phone: '13800000004' },
    },
  ]
})

/** Until it is signed, the name is that of the learner's record. */
export const partyTo = ({ realName }: TutoringAgreement, learner: Learner) =>
  realName || learner.realName || '（签订时填写）'

/** Most classes bear their exam's name. */
const courseOf = ({ classifyName, classTypeName }: TutoringAgreement) =>
  classTypeName.startsWith(classifyName) ? classTypeName : `${classifyName} ${classTypeName}`

/** Who agrees, and on what. */
export const headOf = (agreement: TutoringAgreement, learner: Learner) => [
  `甲方：${partyTo(agreement, learner)}　　乙方：${config.appInfo.company}`,
  `培训班级：${courseOf(agreement)}　　培训费用：${agreement.realPriceY}`,
]

export const clausesOf = ({ text, hasNoLessons }: TutoringAgreement) => [
  `一、服务内容。${text}`,
  '二、学习资料。课程、讲义和题库仅供学员本人使用，不得转售、录制或公开传播。',
  `三、退费。${hasNoLessons ? '开通七日内' : '开课七日内且学习不足两课时'}的，可在应用的“我的订单”中点击“申请售后”，联系售后课程顾问申请全额退费；此后按${hasNoLessons ? '剩余天数' : '未学课时'}折算。`,
  '四、其他。本协议自学员签订之日起生效，未尽事宜由双方协商解决。',
]

/** What waits to be signed. Nobody signs for a class that has run out, or twice for one that was bought again. */
export function openAgreements(world: World, learner: { id: number }) {
  const all = tutoringAgreements(world, learner)
  const isReplaced = ({ id, classTypeName }: TutoringAgreement) =>
    all.some((each) => each.id > id && each.classTypeName === classTypeName)
  const isEnded = ({ classTypeName }: TutoringAgreement) => {
    const terms = rights(world, learner).filter(({ skuId }) => {
      const sku = productOf(world, skuId)
      return sku && classNameOf(sku) === classTypeName
    })
    return terms.length > 0 && !terms.some((right) => isValid(world, right))
  }
  return all.filter((each) => !each.signedAt && !isEnded(each) && !isReplaced(each))
}

const aboutSigning = ({ id }: TutoringAgreement) => `agreement ${id}`

/** Takes back the notices that ask for a signature for which nobody waits any more. */
export function recallSigning(world: World, learner: { id: number }) {
  const open = openAgreements(world, learner).map(aboutSigning)
  const old = tutoringAgreements(world, learner).map(aboutSigning)
  messages(world).remove(({ about = '' }) => old.includes(about) && !open.includes(about))
}

type Signature = Pick<TutoringAgreement, 'realName' | 'phone'> & Partial<TutoringAgreement>

/** The notice that asked for it has done its work. */
export function signAgreement(world: World, agreement: TutoringAgreement, signature: Signature) {
  Object.assign(agreement, signature, { signedAt: world.now })
  messages(world).remove(({ about }) => about === aboutSigning(agreement))
}

/** For an order that is paid: an agreement to sign, and a class teacher to add. */
export function makeAgreement(world: World, bought: TutoredClass, taught?: Taught) {
  const { learnerId, classifyId } = bought
  const agreement = tutoringAgreements(world).add(drawnUp(bought, taught))
  const hasTeacher = helpGroups(world, { id: learnerId }).some((group) => group.classifyId === classifyId)
  if (!hasTeacher) helpGroups(world).add({ learnerId, classifyId, addedAt: '' })
  const content = `请核对姓名和联系方式，签订《${agreement.name}》。`
  sendMessage(world, learnerId, { kind: 'System', title: '辅导协议待签订', content, about: aboutSigning(agreement) })
  return agreement
}
