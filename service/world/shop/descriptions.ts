import type { ProductDetail, ProductServiceGroup, ProductSku } from '@/features/product/calls'
import { banner, cover } from '../../pictures/pictures'
import { refuse, type Context } from '../../protocol/answers'
import { escaped } from '../../protocol/document'
import { chaptersOf, livePlans, statusOf } from '../courses/courses'
import { filmAddress } from '../courses/films'
import { isProjectManagement } from '../exams/exams'
import { productOf, teachersOf, type Sku } from './products'
import { ownsProduct } from '../courses/rights'
import type { World } from '../world'

type Asking = Pick<Context, 'world' | 'learner'> & { params: { skuId: unknown } }

/** A withdrawn product still shows to those who have it. */
export function askedProduct({ world, learner, params }: Asking) {
  const sku = productOf(world, params.skuId)
  if (!sku || (sku.state === 'withdrawn' && !ownsProduct(world, learner, sku))) {
    throw refuse('ERROR_404', '产品不存在或已下架')
  }
  return sku
}

const pitches = {
  taught: [
    '直播精讲，班主任全程督学',
    '按考试日期倒排课表，每周直播两次，课后有作业、有答疑。错过的直播当晚就能看回放。',
    'screen',
  ],
  recorded: [
    '随到随学，每节只讲一件事',
    '每节课从一个项目现场讲起，讲完随即练题。可以倍速播放，也可以下载到手机离线学习。',
    'headphones',
  ],
  open: [
    '免费公开课，预约后开课提醒',
    '老师在线讲解，留出时间回答提问。预约后可以观看直播，也可以在课后观看回放。',
    'calendar',
  ],
  book: ['教材与习题册共两本，包邮到家', '教材按新考纲编排，习题册与各章对应，每道题都附有解析。', 'book'],
  bank: ['按考点练题，错题自动收好', '章节练习、历年真题和模拟试卷全部开放，题题有解析。', 'pens'],
  renewal: ['老师协助申报，续证不误期', '核对已有学时，补足所缺部分，并协助提交续证材料。', 'timer'],
} as const

function pitchOf({ isVirtual, isRenewal, skuType, level, courseIds }: Sku) {
  if (!isVirtual) return pitches.book
  if (isRenewal) return pitches.renewal
  if (skuType === 'ZhiboOpen') return pitches.open
  if (level === 'L2') return pitches.taught
  return courseIds.length ? pitches.recorded : pitches.bank
}

function introductionOf(sku: Sku) {
  const [title, text, motif] = pitchOf(sku)
  const picture = banner({ title: title.split('，')[0]!, note: title.split('，')[1], motif, width: 350, height: 160 })
  return `<p><img src="${escaped(picture)}" alt="${title}"></p><h3>内容介绍</h3><p>${text}</p>
    <h3>适合谁</h3><p>准备参加下一考期的在职考生${isProjectManagement(sku.classifyId) ? '，以及想把项目管理方法用到工作里的人' : ''}。</p>`
}

const lessonCount = (world: World, { courseIds }: Sku) =>
  courseIds.flatMap((id) => chaptersOf(world, id)).filter(({ type }) => type === '2' || type === '5').length

function extrasOf({ level, courseIds }: Sku): Pick<ProductSku, 'givingList' | 'guaranteeStr'> {
  if (level === 'L0' || !courseIds.length) return { givingList: [], guaranteeStr: [] }
  const usual = ['VipPaper_会员题库', 'NotesDownload_讲义下载', 'VideoDownLoad_离线缓存']
  if (level === 'L1') return { givingList: ['公式速记卡'], guaranteeStr: usual }
  return {
    givingList: ['公式速记卡', '考前模拟卷两套'],
    guaranteeStr: [...usual, 'PlayBack_直播回放', 'DaYi_老师答疑', 'GroupService_班级群', 'StudyPlan_学习计划'],
  }
}

export function productTypeOf({ price, skuType, courseIds }: Sku): ProductSku['productType'] {
  if (!price) return 'free'
  if (!courseIds.length) return 'Study'
  return skuType === 'Video' ? 'Video' : 'Zhibo'
}

/** A product as its page shows it to everybody. */
export function descriptionOf(world: World, sku: Sku): Omit<ProductDetail, 'buy'> {
  const { id, name, classifyId, price, skuType, classTypeName } = sku
  const yuan = String(price / 100)
  const plan =
    skuType === 'ZhiboOpen' ? livePlans(world).find(({ courseId }) => courseId === sku.courseIds[0]) : undefined
  const product = {
    name,
    classifyId,
    shortName: pitchOf(sku)[0],
    banner: cover(id),
    bannerUrl: sku.level === 'L2' ? cover(id + 1) : '',
    videoUrl: sku.level === 'L2' ? filmAddress('project-charter') : '',
  }
  return {
    skuId: id,
    currentStatus: plan && statusOf(world, plan),
    product: sku.state === 'blank' ? undefined : product,
    productSku: {
      id,
      realPrice: price,
      showPayPrice2Y: yuan,
      realPrice2Yuan: yuan,
      skuType,
      productType: productTypeOf(sku),
      classTypeName,
      effectTimeStrategy: 'TimeLimitDay',
      effectTimeValueStr: sku.isVirtual ? `${sku.days}天` : '长期',
      duration: String(lessonCount(world, sku) || ''),
      banner: cover(id),
      needActLog: price ? 'N' : 'Y',
      extraInfoDto: plan && { planId: plan.id },
      ...extrasOf(sku),
    },
    teachers: teachersOf(sku),
    appDetail: sku.state === 'blank' ? '' : introductionOf(sku),
    virtualGoods: sku.isVirtual ? 'Y' : 'N',
    canIosBuyFlag: 'Y',
    iosRealPriceDescp: yuan,
    classifyChain: classifyId,
  }
}

export function servicesOf({ id, isVirtual, level }: Sku): ProductServiceGroup[] {
  const printed = isVirtual ? [] : ['项目管理认证考点精讲（教材）', '分章习题册与解析']
  const names = {
    L0: printed,
    L1: ['会员题库与逐题解析'],
    L2: ['考点精讲电子讲义', '案例分析答题模板', '班主任一对一学习计划'],
  }[level]
  const resourceBeanList = names.map((resourceName, at) => {
    const picture = cover(id + at + 2)
    return { resourceName, img: picture, img2: picture }
  })
  return names.length ? [{ resourceBeanList }] : []
}
