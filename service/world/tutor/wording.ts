import { recordAt, type Family } from '../exams/examRecords'
import { terms } from '../reading/terms'

/* How learners ask, and what about. */

/** They type the words of asking in many ways; here each has one. */
export const plainly = (asked: string) =>
  asked.replaceAll('啥', '什么').replace(/咋么?/g, '怎么').replaceAll('干嘛', '干什么').replaceAll('哪儿', '哪里')

/** Words with which people ask, and which don't say what about. */
const asking = new RegExp(
  [
    '为[什啥]么?|什么叫?|啥|咋|干嘛|到底|公式|怎么[算用]|谁来?|属于|包括|怎么样?|怎样|如何|是不是|分别|[分搞弄]不清|临时|能不能|可不可以|可以|应该|需要|哪[些个种里儿]?|多少|几[个层种]?',
    '区别|区分|不同|一样|一回事|意思|时候|总是|一般|请问|请(?!求)|帮我|老师|谢谢?|感谢|多谢|麻烦|辛苦|讲解?|解释|说明|解析|一下|[没不]?[看听]?懂|没做[过完]?|记[混住]?',
    '这?道题|这[题类]|这里|题目|考试(?:费用)?|一共|项目|管理|时间|问题|[我你的了吗呢吧就和与跟是在有里]',
    '不够|原文|文中|句话|答案|选项|不选|该选',
    '重新|真的|这样|第[一二三四五六][个种点步条]?|[这那一两][个种]|刚才|前面|后面|最后|例子|数字(?=[是从怎])|重点|情况|实际工作|准备(?!金)',
    String.raw`\b(?:please|explain|tell|help|why|what|how|who|which|when|where|can|could|does|is|are|was|were|not|me|you)\b`,
    String.raw`\b(?:the|this|that|it|in|of|to|for|with|and|or|as|so|an?|english|chinese|question|answer|option)\b`,
  ].join('|'),
  'gi',
)

/**
 * What a text speaks of: its short words, and every three characters in a row of the longer ones. Words of other
 * scripts stay whole, as three letters stand in many.
 */
export function cluesIn(text: string) {
  const words = text.match(/\p{Script=Han}{2,}|[^\P{L}\p{Script=Han}]{2,}|\d{2,}/gu) ?? []
  const runs = (word: string) => Array.from({ length: word.length - 2 }, (_, at) => word.slice(at, at + 3))
  const isLong = (word: string) => word.length > 3 && /\p{Script=Han}/u.test(word)
  return [...new Set(words.flatMap((word) => (isLong(word) ? runs(word) : [word])))]
}

/** What learners shorten, and the texts of these exams write out. */
const shortForms: Partial<Record<Family, Record<string, string>>> = {
  projects: { pert: '三点估算', pm: '项目经理', ev: '挣值', pv: '计划价值', ac: '实际成本' },
  agile: { mvp: '最小可行产品', po: '产品负责人', wip: '在制品', dod: '完成定义' },
  banking: { cpi: '消费者物价指数' },
}

/** Learners say some terms in English, the texts explain them in Chinese. */
export function inChinese(asked: string, path: string) {
  const family = recordAt(path)?.family
  const names = Object.entries((family && shortForms[family]) ?? {})
  return [...names, ...terms.map(({ name, english }) => [english, name] as const)].reduce(
    (text, [word, name]) => text.replace(new RegExp(`(?<![a-z])${word}(?![a-z])`, 'i'), name),
    asked,
  )
}

/** Every two characters in a row, and the words of other scripts. */
export const piecesOf = (text: string) => [
  ...new Set(
    (text.match(/\p{Script=Han}{2,}|[a-z]{2,}|\d{2,}/giu) ?? []).flatMap((word) =>
      /[a-z\d]/i.test(word) ? [word.toLowerCase()] : Array.from(word.slice(1), (last, at) => word[at]! + last),
    ),
  ),
]

export const wordsIn = (asked: string) => piecesOf(asked.replace(asking, ' '))

/** What is asked about whatever is at hand, as in "能举个例子吗" or "突破口是什么". */
const ofAnyQuestion = new RegExp(
  [
    '举[个些]?例?|例子|总结|概括|原因|判断|快速|画个?图|图解|详细|具体|通俗|白话|窍门|诀窍|口诀|技巧|捷径|规律|标准(?!差)|简便|算法|解法|记忆|关键词|题干|陷阱|易错|干扰项|翻译|语法点?|固定搭配|实际|现实',
    '依据|逻辑|思路|意图|本质|核心|原理|突破口|切入点|错因|出处|体现|出来|得出|提示|下手|过程(?!组)|步骤|排除法?|理解|分析|下次|避免',
    '所以|另外|不[行会]|觉得|感觉|遇到|人话|书上|说的|这么|你?确定(?!性)|还剩|明白',
    '换一?[个种](?:说法|讲法|角度|方式)|再[讲说来]?|一[遍步点]|一句话|说?清楚|更多|慢|有点|完全|全程|跟不上|看出|[懵蒙]了?|晕(?!轮)|太?绕|好难|(?<![需要])求',
  ].join('|'),
  'g',
)

export const namedIn = (asked: string) => wordsIn(asked.replace(ofAnyQuestion, ' '))
export const cluesAsked = (asked: string) => cluesIn(asked.replace(ofAnyQuestion, ' ').replace(asking, ' '))

/** Said at a question, such words mean it. */
export const meansQuestion = /这|(?<![错刷做真拟算])题(?!库)|选|答案|解析|错了/

/** Said elsewhere, these mean a question that isn't there: only who has it before them can say more. */
export const missesQuestion = /[这道]题|题[目干]|答案|解析|选[项哪a-f]|[能该]选|[a-f]也?[对错]/i
