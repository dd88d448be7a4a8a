/*
 * Turns a product of the shop into what its page and its order confirmation show. A request is
 * first resolved to the class type that fits the learner; from there everything is derived from
 * the product's courses, level and exams, and nothing is stored. The introduction is built as
 * HTML, and its lists of contents also serve to compare a class with a cheaper one. The
 * confirmation's list is put together separately, from the same courses and exams.
 */
import { chapterTypes } from '@/config/kinds'
import type { ProductDetail, ProductServiceGroup, ProductSku } from '@/features/product/calls'
import { banner, cover } from '../../pictures/pictures'
import type { Motif } from '../../pictures/things'
import { refuse, type Context } from '../../protocol/answers'
import { escaped } from '../../protocol/document'
import { isWritten } from '../bank/attempts/shiti'
import { areasOf, shitisIn } from '../bank/papers/bank'
import { chaptersOf, courseOf, plansOf, statusOf } from '../courses/courses'
import { filmAddress } from '../courses/films'
import { filmsAt } from '../courses/lessonFilms'
import { mayAskTeachers, ownProducts, ownsProduct } from '../courses/rights'
import { lessonsOf, lessonTypeOf } from '../courses/watching'
import { recordAt } from '../exams/examRecords'
import { families } from '../exams/families'
import { hasClass } from '../learning/studyClasses'
import type { World } from '../world'
import { presentNames } from './presents'
import { classTypesOf, coverOf, productOf, productsFor, teachersOf } from './products'
import { examsOf, productTypeOf, type Sku } from './sku'

type Asking = Pick<Context, 'world' | 'learner'> & { params: { skuId: unknown } }

/** A withdrawn product still shows to those who have it, and each shows in the class type that its owner has. */
export function askedProduct({ world, learner, params }: Asking) {
  // An unknown id and a withdrawn product that the learner doesn't own get the same refusal.
  const sku = productOf(world, params.skuId)
  if (!sku || (sku.state === 'withdrawn' && !ownsProduct(world, learner, sku))) {
    throw refuse('ERROR_404', '产品不存在或已下架')
  }
  // Asking for one class type while owning another of the same product gives the owned one, the
  // last in the list if there are several.
  return ownProducts(world, learner).findLast(({ productId }) => productId === sku.productId) ?? sku
}

type Pitch = [title: string, text: string, motif: Motif]

/**
 * The comma in each title matters: the banner sets what stands before it as its title and what
 * follows as its note.
 */
const pitches = {
  taught: ['直播精讲，班主任带班', '每场直播讲透一块内容，没听懂的课后可以问老师。错过的直播，可以看回放。', 'screen'],
  recorded: ['随到随学，每节只讲一件事', '每节课讲清一个问题，可以倍速播放，随时从上次的地方接着看。', 'headphones'],
  open: ['免费公开课，预约后可看直播和回放', '老师在线讲解。预约后可以观看直播，也可以在课后观看回放。', 'calendar'],
  book: ['教材与习题册共两本，包邮到家', '教材按新考纲编排，习题册与各章对应，每道题都附有解析。', 'book'],
  /** The search isn't named: only some editions have it. */
  bank: ['按考点练题，错题自动收好', '章节练习、历年真题、模拟试卷、经典母题和押题卷全部开放，题题有解析。', 'pens'],
  coached: ['练题有人批改，疑问有人解答', '整个题库全部开放。主观题由老师批改，提问由老师回答。', 'pens'],
  papers: [
    '限时成套练，考前找手感',
    '前两套可以先免费做。各章混合出题，限时作答，每一套都可以反复练，题题有解析。',
    'timer',
  ],
  renewal: ['老师协助申报，续证不误期', '核对已有学时，补足所缺部分，并协助提交续证材料。', 'timer'],
} satisfies Record<string, Pitch>

/**
 * The first match wins, so the order counts. Open classes and papers must be caught before the
 * check for courses, or one that has courses would be pitched as an ordinary class. What has no
 * courses is a question bank, told apart by level.
 */
function pitchOf(sku: Sku): Pitch {
  if (!sku.isVirtual) return pitches.book
  if (sku.isRenewal) return pitches.renewal
  if (sku.skuType === 'ZhiboOpen') return pitches.open
  if (sku.paperType) return pitches.papers
  if (sku.courseIds.length) return sku.skuType === 'Zhibo' ? pitches.taught : pitches.recorded
  return sku.level === 'L2' ? pitches.coached : pitches.bank
}

function audienceOf({ isRenewal, classifyId }: Sku) {
  if (isRenewal) return '证书快要到期的持证人'
  const isForProjects = recordAt(classifyId)?.family === 'projects'
  return `准备参加下一考期的在职考生${isForProjects ? '，以及想把项目管理方法用到工作里的人' : ''}`
}

/** Exams of one family ask the same questions: who buys the bank of one needs no other. */
function sharedWith({ level, classifyId }: Sku) {
  // The exam must be on record here, whereas the text on the audience copes with one that isn't.
  const exam = recordAt(classifyId)!
  const others = families.get(exam.family)!.filter((other) => other !== exam)
  return level === 'L0' || !others.length
    ? ''
    : `<p>题目与${others.map(({ title }) => title).join('、')}的题库相同。</p>`
}

/**
 * A product with several class types describes each of them, and one without describes itself.
 * Level L0 is left out, so such a product gets no list of contents.
 */
function introductionOf(world: World, sku: Sku) {
  const classTypes = classTypesOf(world, sku)
  const classes = (classTypes.length ? classTypes : [sku]).filter(({ level }) => level !== 'L0')
  const [title, text, motif] = pitchOf(sku)
  const picture = banner({ title: title.split('，')[0]!, note: title.split('，')[1], motif, width: 350, height: 160 })
  // The picture's address is escaped because it stands inside an attribute.
  return `<p><img src="${escaped(picture)}" alt="${title}" width="440"></p><h3>内容介绍</h3><p>${text}</p>${sharedWith(sku)}
    <h3>适合谁</h3><p>${audienceOf(sku)}。</p>${classes.map((each) => contentTexts(world, each)).join('')}`
}

const chaptersIn = (world: World, { courseIds }: Sku) => courseIds.flatMap((id) => chaptersOf(world, id))

/**
 * Each course counts only lessons of its own type, live or recorded, so a product that mixes both
 * kinds of course still gets one sum.
 */
const lessonCount = (world: World, { courseIds }: Sku) =>
  courseIds.flatMap((id) => lessonsOf(world, id, lessonTypeOf(courseOf(world, id)!))).length

export const hasLives = (world: World, sku: Sku) =>
  chaptersIn(world, sku).some(({ type }) => type === chapterTypes.live)

export const hasLessons = (world: World, sku: Sku) =>
  chaptersIn(world, sku).some(({ type }) => type === chapterTypes.video)

/** What may come beside the lessons, by the code of its icon, and which products bring it. */
const services: Record<string, (world: World, sku: Sku) => boolean> = {
  // Each key is an icon's code, an underscore and a label; the label is cut out at the underscore,
  // so neither part may contain another. This entry must stay first, because the list of contents
  // drops the first service that applies.
  VipPaper_会员题库: (_, { level }) => level !== 'L0',
  // Either a chapter of materials or wares attached to any other chapter will do.
  NotesDownload_讲义下载: (world, sku) =>
    chaptersIn(world, sku).some(({ type, wares }) => type === chapterTypes.material || wares.length > 0),
  // One recorded chapter is enough, provided that its course doesn't come from `yk`.
  VideoDownLoad_离线缓存: (world, sku) =>
    chaptersIn(world, sku).some(
      ({ type, courseId }) => type === chapterTypes.video && courseOf(world, courseId)?.outFrom !== 'yk',
    ),
  PlayBack_直播回放: hasLives,
  DaYi_老师答疑: (_, sku) => mayAskTeachers(sku),
  GroupService_班级群: (_, { level }) => level === 'L2',
  StudyPlan_学习计划: (world, { courseIds }) => hasClass(world, courseIds),
}

/**
 * Gives whole keys in the order in which they are written above.
 */
const servicesBeside = (world: World, sku: Sku) =>
  Object.keys(services).filter((service) => services[service]!(world, sku))

/** What a class holds: its courses, question banks and services. */
function contentsOf(world: World, sku: Sku) {
  // Name and count form one text, such as a course with “20 节”. Texts are later compared as a
  // whole, so the same course with another number of lessons counts as different content.
  const courses = sku.courseIds.map((id) => {
    const course = courseOf(world, id)!
    const type = lessonTypeOf(course)
    return `${course.name} ${lessonsOf(world, id, type).length} ${type === chapterTypes.live ? '场' : '节'}`
  })
  const banks = examsOf(sku).map(({ title }) => `${title} 题库`)
  // The question bank is dropped because the banks are already listed by exam. This relies on its
  // being the first service, which holds for every level but L0, and callers leave L0 out.
  const [_bank, ...others] = servicesBeside(world, sku).map((service) => service.split('_')[1]!)
  return [...courses, ...banks, ...others]
}

/** The dearest that costs less and holds nothing else. */
function cheaperThan(world: World, { classifyId, price }: Sku, contents: string[]) {
  // Products without courses are no match, so a class is never compared with a bare question bank.
  // The price must be strictly lower, which also keeps the product from being compared with
  // itself. Gives undefined when nothing fits.
  return productsFor(world, classifyId)
    .filter((each) => each.level !== 'L0' && each.courseIds.length && each.price < price)
    .filter((each) => contentsOf(world, each).every((content) => contents.includes(content)))
    .toSorted((one, other) => other.price - one.price)[0]
}

/** Tells what a class holds, and what it adds to a cheaper one. */
function contentTexts(world: World, sku: Sku) {
  // The cheaper class holds nothing that this one lacks, so taking its contents away leaves what
  // the higher price adds. It goes by its class type within the same product, and by its full name
  // otherwise.
  const contents = contentsOf(world, sku)
  const list = contents.map((content) => `<li>${content}</li>`).join('')
  const text = `<h3>${sku.classTypeName || '课程'}包含</h3><ul>${list}</ul>`
  const cheaper = cheaperThan(world, sku, contents)
  if (!cheaper) return text
  const known = contentsOf(world, cheaper)
  const name = cheaper.productId === sku.productId ? cheaper.classTypeName : cheaper.name
  return `${text}<p>比${name}多：${contents.filter((content) => !known.includes(content)).join('、')}。</p>`
}

/**
 * Presents depend on the level, services on the price: a free product shows no services even if it
 * has some. Here the services keep their whole keys and include the question bank.
 */
const extrasOf = (world: World, sku: Sku): Pick<ProductSku, 'givingList' | 'guaranteeStr'> => ({
  givingList: sku.level === 'L0' ? [] : presentNames(sku),
  guaranteeStr: sku.price ? servicesBeside(world, sku) : [],
})

/** A product as its page shows it to everybody. */
export function descriptionOf(world: World, sku: Sku): Omit<ProductDetail, 'buy'> {
  const { id, name, classifyId, price, skuType, classTypeName } = sku
  // Prices are kept in hundredths of a yuan, so 19,900 shows as 199.
  const yuan = String(price / 100)
  // Only an open class has a plan on its page: the first one of its first course. Its status and
  // id are left undefined for everything else.
  const plan = skuType === 'ZhiboOpen' ? plansOf(world, sku.courseIds[0]!)[0] : undefined
  const product = {
    name,
    classifyId,
    shortName: pitchOf(sku)[0],
    banner: coverOf(sku),
    bannerUrl: sku.level === 'L2' ? cover({ title: pitchOf(sku)[0], subject: name }) : '',
    videoUrl: sku.level === 'L2' ? filmAddress(filmsAt(classifyId)[0]!) : '',
  }
  // A blank product loses its `product` part and its introduction, but keeps its price, teachers
  // and the rest. A lesson count of zero is left blank instead of showing as 0.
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
      banner: coverOf(sku),
      needActLog: price ? 'N' : 'Y',
      extraInfoDto: plan && { planId: plan.id },
      ...extrasOf(world, sku),
    },
    teachers: teachersOf(sku),
    appDetail: sku.state === 'blank' ? '' : introductionOf(world, sku),
    virtualGoods: sku.isVirtual ? 'Y' : 'N',
    canIosBuyFlag: 'Y',
    iosRealPriceDescp: yuan,
    classifyChain: classifyId,
  }
}

/**
 * One written question in any area of the exam is enough.
 */
const asksForTexts = ({ path }: { path: string }) => areasOf(path).some((area) => shitisIn(area).some(isWritten))

/** What an order brings, as its confirmation lists it. */
export function servicesOf(world: World, sku: Sku): ProductServiceGroup[] {
  // The set counts a ware once, even where several chapters hold the same one.
  const wares = new Set(chaptersIn(world, sku).flatMap((chapter) => chapter.wares))
  // Each line appears only if it applies: books for what is shipped, banks above L0, handouts if
  // there are any, and marking by teachers only for L2 with an exam that has written questions.
  const names = [
    ...(sku.isVirtual ? [] : ['考点精讲（教材）', '分章习题册与解析']),
    ...(sku.level === 'L0' ? [] : examsOf(sku).map(({ title }) => `${title} 全部题库与解析`)),
    ...(wares.size ? [`课堂讲义 ${wares.size} 份`] : []),
    ...(sku.level === 'L2' && examsOf(sku).some(asksForTexts) ? ['主观题老师批改'] : []),
  ]
  const resourceBeanList = names.map((resourceName) => {
    const picture = cover({ title: resourceName })
    return { resourceName, img: picture, img2: picture }
  })
  // One group holds everything; with nothing to list there is no group at all, rather than an
  // empty one.
  return names.length ? [{ resourceBeanList }] : []
}
