/*
 * Supplies the plain-text handouts and the addresses under which they are found. The list joins
 * texts written out here with ones derived from the exam families, all in the same shape of a
 * title and paragraphs. The title does double duty: learners see it, and with an ending it becomes
 * the file name that `handoutAddress` puts under the static host. Renaming a handout therefore
 * changes its address, and places that spell the title out, as the cloud handouts do for 计算题公式速查,
 * must change along. `encodeURI` leaves `/`, `?` and `#` as they are, so a title must not contain
 * them.
 */
import { config } from '@/config'
import { familyTexts, paragraphsOf } from '../exams/families'

/** A text that learners read, keep or print. */
interface Handout {
  /** Also the name of its file, and so a different one for each: the phone keeps files by their names. */
  title: string
  /**
   * Plain text without markup, in reading order. The cloud handouts escape the same family texts
   * before typesetting them, and other code that puts paragraphs into HTML has to do likewise.
   */
  paragraphs: string[]
}

/**
 * A `Handout` knows no sections, so each section title becomes a paragraph of its own in 【】 ahead
 * of its text: a section A with two paragraphs gives three entries, the first being 【A】. The order
 * is that of the keys in `familyTexts`. `handout` is read without a fallback, so an entry of
 * `familyTexts` that lacks one would stop this module from loading.
 */
const familyHandouts = Object.values(familyTexts).map(({ handout }) => ({
  title: handout.title,
  paragraphs: handout.sections.flatMap(({ title, text }) => [`【${title}】`, ...paragraphsOf(text)]),
}))

/**
 * A new handout needs a title that no other one has, counting the family titles at the end of the
 * list and those of lessons and gifts, which `everyHandout` joins to these. The array is built
 * once and shared by its importers, so sorting or changing it in place would show everywhere.
 */
export const handouts: Handout[] = [
  {
    title: '模考大赛参赛手册',
    paragraphs: [
      '一、时间。模考大赛于每周日 9:00 开始，考试时长 100 分钟。请提前报名；直播班学员不用报名。',
      '二、试卷。题型与正式考试一致，先是选择题和判断题，最后是一道材料题。开考后不能暂停。',
      '三、成绩。交卷后立即出分和排名。报告按知识点给出正确率。',
      '四、准备。开考前请接通电源，关闭其他应用的通知，并准备一张草稿纸。',
      '五、复盘。建议先看做错的题，再看做对但犹豫过的题，把它们收进错题本，三天后重做一遍。',
    ],
  },
  {
    title: '项目管理术语中英对照手册',
    paragraphs: [
      '范围：工作分解结构 WBS，work breakdown structure；范围蔓延，scope creep；需求跟踪矩阵，requirements traceability matrix。',
      '进度：关键路径，critical path；总浮动时间，total float；赶工，crashing；快速跟进，fast tracking。',
      '成本：计划价值 PV，planned value；挣值 EV，earned value；实际成本 AC，actual cost；完工估算 EAC，estimate at completion。',
      '风险：应急储备，contingency reserve；管理储备，management reserve；残余风险，residual risk；次生风险，secondary risk。',
      '敏捷：待办列表，backlog；燃尽图，burndown chart；完成的定义，definition of done；回顾会议，retrospective。',
    ],
  },
  {
    title: '十大知识领域思维导图',
    paragraphs: [
      '整合：章程，管理计划，指导执行，管理知识，监控，变更控制，收尾。',
      '范围：收集需求，定义范围，创建工作分解结构，确认范围，控制范围。',
      '进度与成本：定义和排列活动，估算历时，制定进度计划；估算成本，制定预算，用挣值控制。',
      '质量、资源与沟通：管理质量看过程，控制质量看成果；先组建团队，再建设和管理；沟通渠道为 n(n-1)/2。',
      '风险、采购与干系人：识别，定性，定量，应对，监督；自制或外购；识别干系人要从启动做到收尾。',
    ],
  },
  {
    title: '计算题公式速查',
    paragraphs: [
      '偏差：成本偏差 CV = EV - AC；进度偏差 SV = EV - PV。大于零为好。',
      '指数：成本绩效指数 CPI = EV / AC；进度绩效指数 SPI = EV / PV。大于一为好。',
      '预测：典型偏差时 EAC = BAC / CPI；非典型偏差时 EAC = AC + BAC - EV。',
      '估算：三点估算的期望值为（乐观 + 4 × 最可能 + 悲观）/ 6。',
    ],
  },
  {
    title: '项目章程 课堂讲义',
    paragraphs: [
      '项目章程由发起人发布，它正式批准项目，并授权项目经理动用组织的资源。',
      '章程写明项目目的、可测量的目标、高层级需求、总体里程碑、预算和主要干系人。',
      '考点：项目经理可以参与编写章程，但无权批准或修改它。',
    ],
  },
  {
    title: '工作分解结构 课堂讲义',
    paragraphs: [
      '工作分解结构以可交付成果为导向，把全部范围逐层分解，最底层是工作包。',
      '百分之百原则：下一层的总和等于上一层，既不遗漏，也不多做。',
      '考点：范围基准由范围说明书、工作分解结构和它的词典组成。',
    ],
  },
  {
    title: '关键路径法 课堂讲义',
    paragraphs: [
      '关键路径是网络图中历时最长的路径，它决定项目的最短工期。',
      '顺推取大，得到最早时间；逆推取小，得到最晚时间。两者之差是总浮动时间。',
      '考点：压缩工期只对关键路径有效，压缩之后要重新检查哪一条是关键路径。',
    ],
  },
  {
    title: '挣值分析 课堂讲义',
    paragraphs: [
      '计划价值 PV 是应该完成的工作，挣值 EV 是已经完成的工作，实际成本 AC 是为此花掉的钱。',
      'EV 与 PV 比，看进度；EV 与 AC 比，看成本。',
      '考点：先判断偏差是否会延续，再选择完工估算的公式。',
    ],
  },
  {
    title: '敏捷实践速记图谱',
    paragraphs: [
      '三个角色：产品负责人定做什么，开发团队定怎么做，敏捷教练清除障碍。',
      '四个会议：计划会定目标，站会同步进展，评审会看成果，回顾会改进做法。',
    ],
  },
  {
    title: '计算题公式一页纸',
    paragraphs: [
      '挣值：CV = EV - AC，SV = EV - PV，CPI = EV / AC，SPI = EV / PV。',
      '进度：总浮动时间 = 最晚开始 - 最早开始。沟通渠道 = n(n-1)/2。预期货币价值 = 概率 × 影响。',
    ],
  },
  {
    title: '三大领域高频考点清单',
    paragraphs: [
      '人员：冲突管理，团队发展阶段，仆人式领导。过程：变更控制，风险应对，关键路径，挣值。',
      '商业环境：合规要求，效益实现，组织变革对项目的影响。',
    ],
  },
  {
    title: '易混概念对照表',
    paragraphs: [
      '确认范围看客户是否接受，控制质量看成果是否正确；先控制质量，再确认范围。',
      '应急储备应对已识别的风险，在成本基准之内；管理储备应对未知的风险，在基准之外。',
    ],
  },
  {
    title: '英语写作常用句型',
    paragraphs: [
      '引出话题：In recent years, more and more adults have chosen to go back to school. 近年来，越来越多的成年人选择重返校园。',
      '给出理由：The main reason is that knowledge goes out of date faster than ever. 主要原因在于，知识过时的速度前所未有。',
      '先让步，再转折：Although it takes time, the effort pays off in the long run. 虽然费时，长远来看却是值得的。',
      '收束全文：All in all, it is never too late to learn. 总而言之，学习永远不嫌晚。',
    ],
  },
  {
    title: '上一考期冲刺讲义',
    paragraphs: [
      '遇到问题先分析影响，再采取行动；遇到变更先走流程，再更新计划。',
      '遇到冲突先私下沟通；上报发起人是最后的办法。',
    ],
  },
  {
    title: '考前一周复习安排',
    paragraphs: [
      '第七至第五天：每天重做一个领域的错题，把仍然做错的考点抄在一张纸上。',
      '第四、第三天：按正式考试的时间各做一套模拟卷，当天复盘。',
      '最后两天：只看那张纸和公式，打印准考证，确认考点路线，按时睡觉。',
    ],
  },
  {
    title: '情景题答题口诀',
    paragraphs: [
      '有变更，走流程；有风险，查登记册；有问题，先记录再分析。',
      '有冲突，面对面；有新干系人，先识别再沟通；团队能自己解决的，不要替他们决定。',
    ],
  },
  {
    title: '合同类型与风险分担',
    paragraphs: [
      '总价合同：范围明确时使用，成本风险主要在卖方。',
      '成本补偿合同：范围可能大改时使用，成本风险主要在买方。',
      '工料合同：单价固定而总量未定，适合临时增加人手的小型工作。',
    ],
  },
  {
    title: '质量管理七种工具',
    paragraphs: [
      '找原因用因果图，看步骤用流程图，收数据用核查表，抓重点用帕累托图。',
      '看分布用直方图，看过程是否稳定用控制图，看两个变量是否相关用散点图。',
      '考点：一点超出控制界限，或连续七点落在均值同侧，过程即为失控。',
    ],
  },
  {
    title: '银行法规数字考点速记',
    paragraphs: [
      '设立全国性商业银行，注册资本最低限额为十亿元；城市商业银行为一亿元；农村商业银行为五千万元。',
      '对同一借款人的贷款余额不得超过资本余额的百分之十。存款保险的最高偿付限额为五十万元。',
    ],
  },
  {
    title: '个人理财计算公式汇总',
    paragraphs: [
      '复利终值 = 现值 × (1 + 利率) 的期数次方。永续年金现值 = 每期金额 / 利率。',
      '七二法则：本金翻倍所需年数约为 72 除以年收益率的百分数。结余比率 = 结余 / 税后收入。',
    ],
  },
  {
    title: '银行风险分类一览',
    paragraphs: [
      '信用风险来自对方不履约，市场风险来自利率、汇率等价格的变动，操作风险来自人员、流程、系统和外部事件。',
      '此外还有流动性风险、国别风险、声誉风险、法律风险和战略风险。',
    ],
  },
  {
    title: '贷款五级分类要点',
    paragraphs: [
      '贷款按风险由低到高分为正常、关注、次级、可疑和损失五类，后三类合称不良贷款。',
      '分类的核心是判断借款人的还款能力，担保只是第二还款来源。',
    ],
  },
  ...familyHandouts,
]

/** The phone learns from its ending what a handout is. */
export const handoutAddress = (title: string, ending: 'pdf' | 'txt' | 'html') =>
  encodeURI(`${config.hosts.staticUrl}/handouts/${title}.${ending}`)
