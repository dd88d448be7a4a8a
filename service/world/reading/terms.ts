/** The exam's vocabulary. Handouts link to it, and the tutor explains by it. */
interface Term {
  /**
   * The place in the glossary plus one. Inserting or moving a term changes the ids of those after
   * it, so a new one belongs at the end.
   */
  id: number
  name: string
  english: string
  explanation: string
}

/**
 * The order within a tuple matters: all three parts are strings, so swapping the name and the
 * English term would go unnoticed by the type checker.
 */
const glossary: [name: string, english: string, explanation: string][] = [
  ['项目章程', 'Project Charter', '由发起人发布的文件，正式批准项目成立，并授权项目经理动用组织的资源。'],
  ['干系人', 'Stakeholder', '能影响项目，或者会受到、自认为会受到项目影响的个人、群体或组织。'],
  [
    '变更控制委员会',
    'Change Control Board',
    '正式组成的团体，负责审议变更请求，作出批准、推迟或否决的决定并留下记录。',
  ],
  ['基准', 'Baseline', '经过批准的计划版本，是衡量实际绩效的尺子，只有走正式的变更流程才能修改。'],
  ['范围蔓延', 'Scope Creep', '范围在不知不觉中扩大，而时间、成本和资源都没有作相应的调整。'],
  ['工作包', 'Work Package', '工作分解结构最底层的单元，小到可以可靠地估算成本和历时，并交给一个责任人。'],
  ['工作分解结构', 'WBS', '以可交付成果为导向，对项目全部范围所作的层级分解。下一层之和正好等于上一层。'],
  ['关键路径', 'Critical Path', '网络图中历时最长的那条路径，决定项目的最短工期。它可以不止一条，也会随进展改变。'],
  ['总浮动时间', 'Total Float', '在不推迟完工日期的前提下，一项活动可以推迟的时间，等于最晚开始减最早开始。'],
  ['赶工', 'Crashing', '给关键路径上的活动增加资源，用最小的成本代价换取工期。'],
  ['快速跟进', 'Fast Tracking', '把原本先后进行的活动改为部分并行。它不直接花钱，但可能造成返工。'],
  ['挣值', 'Earned Value', '已经完成的工作按预算值多少钱。与计划价值比看进度，与实际成本比看成本。'],
  ['应急储备', 'Contingency Reserve', '为已识别的风险留出的时间或资金，包含在基准之内，项目经理可以直接动用。'],
  ['管理储备', 'Management Reserve', '为未能预见的工作留出的资金，在成本基准之外，动用前需要管理层批准。'],
  ['风险登记册', 'Risk Register', '逐条记录已识别的风险及其概率、影响、责任人和应对措施的文件，贯穿项目始终。'],
  ['次生风险', 'Secondary Risk', '因为实施了某项应对措施而新产生的风险。应对之后仍然剩下的那部分叫残余风险。'],
  ['仆人式领导', 'Servant Leadership', '以服务团队为先的领导方式：清除障碍，提供支持，让团队自己决定怎么做。'],
]

/**
 * Counts from 1 and not from 0: 项目章程 gets 1 and the last term, 仆人式领导, gets 17.
 */
export const terms: Term[] = glossary.map(([name, english, explanation], at) => ({
  id: at + 1,
  name,
  english,
  explanation,
}))
