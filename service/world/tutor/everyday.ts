import { areasOf, shitisIn } from '../bank/papers/bank'
import { examRecords, recordAt, type ExamRecord } from '../exams/examRecords'
import { everyday, notice, referral, rule, service, theShop, theSubject, type Topic } from './everydayTopics'
import { saidOf, sentencesOf } from './knowledge'
import { finderOf } from './nearest'
import { linesAt, matterIn, nameOf, namesSubject } from './passages'

const anyOf = (...patterns: string[]) => new RegExp(patterns.join('|'), 'i')

/** What learners call an exam, and what they call several together, such as "PRINCE2". */
const shortName = ({ name }: ExamRecord) =>
  name.replace(/^PRINCE2 |^管理类|申硕$|资格.*|-\p{Script=Han}.*/gu, '').toLowerCase()
const sharedName = ({ name }: ExamRecord) => name.split(/[ -]/)[0]!.toLowerCase()

const sharedNames = [...new Set(examRecords.map(sharedName))]

/** Those that each name in a text stands for. */
function examsIn(asked: string) {
  const text = asked.toLowerCase()
  const named = text.match(anExamName) ?? []
  const isNamed = (name: string) => named.some((each) => each.startsWith(name))
  const exams = examRecords.filter((exam) => isNamed(shortName(exam)) || isNamed(exam.title))
  const others = sharedNames.filter((name) => text.includes(name) && !exams.some((exam) => sharedName(exam) === name))
  return [
    ...exams.map((exam) => [exam]),
    ...others.map((name) => examRecords.filter((exam) => sharedName(exam) === name)),
  ]
}

const introduced = ({ name, about }: ExamRecord) => (about ? `${name}（${about}）` : name)

function contentLine(exam: ExamRecord) {
  const parts = exam.banks.length > 1 ? exam.banks : areasOf(exam.path)
  return `${introduced(exam)}考这几部分：${parts.map(({ name }) => name).join('、')}。`
}

function comparedExams(asked: string) {
  const exams = /区别|不同|[先该]考|[考选]哪|哪个/.test(asked) ? examsIn(asked) : []
  if (exams.length < 2) return undefined
  const lines = exams.flat().map((exam) => (exam.about ? `${introduced(exam)}。` : contentLine(exam)))
  return [...lines, `选哪一门，看工作更需要哪一门；报考条件${notice}。`].join('\n')
}

/** The longer ones first, as some begin with a shorter one. "综合知识联考" is a contest. */
const names = [...examRecords.flatMap((exam) => [shortName(exam), exam.title]), ...sharedNames]
const examNames = `(?<!知识)(?:${names.toSorted((one, other) => other.length - one.length).join('|')})`
const anExamName = new RegExp(`(${examNames})(资格)?(考试)?`, 'gi')

const anExam = `(考试|这个?证书?|${examNames})`

const asksWhatItIs = anyOf(
  `${anExam}\\s*[主要都会]*(是|考查?)[的是些干做]*(什么|啥|哪些)(内容|知识点?|考试|证书?|认证|用)?[的呢啊呀]*([，。？?！\\s]|$)`,
  `什么是\\s*${anExam}([，。？?！\\s]|$)`,
  '考(哪些|哪?几个?)(章|部分)|有(几|多少|哪些)章',
)

/** What is asked in the exam that is named, or else in the one at hand. */
function contentsOf(asked: string, path: string) {
  const exams = examsIn(asked)[0] ?? [recordAt(path) ?? []].flat()
  return exams.map(contentLine).join('\n') || undefined
}

/** The words that the exams teach, asked about in one way or another. */
const endings = ['是什么', '怎么算', '有什么区别', '怎么做', '有什么用', '什么时候用', '']
const wordsTaught = [...new Set(examRecords.flatMap(({ path }) => linesAt(path).map(nameOf)))]
const asksOfWords = wordsTaught
  .filter((word) => /^\S{1,8}$/.test(word))
  .map((word, at) => word + endings[at % endings.length]!)

/** What the questions of the bank ask. */
const asksOfBank = examRecords
  .flatMap(({ path }) => areasOf(path))
  .flatMap(shitisIn)
  .map(({ tigan }) => (sentencesOf(tigan).at(-1) ?? '').replace(/\s/g, ''))

const subjects: Topic[] = [theSubject, ...[asksOfWords, asksOfBank].map((asks) => ({ asks: asks.join(' '), says: '' }))]

const nearestTo = finderOf([...everyday, ...theShop, ...subjects])

/**
 * Who names a word of the subject, or of what is at hand, that the known question lacks, asks about that. At a question
 * of the bank, so does whoever only comes near to a known one.
 */
function topicOfSentence(sentence: string, path: string, atHand: string, isAtQuestion: boolean) {
  const found = nearestTo(sentence)
  if (!found || (isAtQuestion && !found.isSure) || namesSubject(found.rest.join(' '), path)) return undefined
  const matter = atHand ? matterIn(sentence).filter((word) => found.rest.includes(word)) : []
  if (matter.some((word) => atHand.includes(word))) return undefined
  return { topic: found.topic, opening: found.isSure ? '' : `你说的是“${found.known}”吧？` }
}

/**
 * What a text is about, if that is asked often, and how the answer opens: with the question as it was understood, where
 * that isn't certain. Learners may begin with something else.
 */
export const topicOf = (text: string, path = '', atHand = '', isAtQuestion = false) =>
  text
    .replace(anExamName, '考试')
    .split(/[。？！?!]/)
    .map((sentence) => topicOfSentence(sentence, path, atHand, isAtQuestion))
    .findLast((found) => found && !subjects.includes(found.topic))

/** Of learners' own matters, none speaks of these. */
const ofOthers =
  /团队|成员|员工|下属|柜员|客户(?!端)|供应商|承包商|专家|老人|发起人|干系人|开发人员|会议|采购|贷款|还款|存[款单]|开户|保证金|基金|保险|[甲乙丙丁]/

/** Whether somebody speaks of "两天" or "4 万" at a question that does so, too. Before an exam, days are the learner's own. */
function namesFigureOf(atHand: string, text: string) {
  if (text.includes('考试')) return false
  const shown = atHand.replace(/\s/g, '')
  const figures = text.replace(/\s/g, '').match(/\d[\d.]*\p{Script=Han}|[二两三四五六七八九十]+个?[天周月年]/gu) ?? []
  return figures.some((figure) => shown.includes(figure))
}

/** Who speaks of others, or of what is at hand, asks about the subject. "数据治理专家" is an exam. */
function asksSubject(asked: string, atHand: string) {
  const text = asked.replace(anExamName, '考试')
  return ofOthers.test(text) || namesFigureOf(atHand, text)
}

/**
 * What the tutor and the teachers say to an everyday question. They leave the shop to others. What is `atHand` may also be
 * a lesson.
 */
export function practicalOn(asked: string, path = '', atHand = '', isAtQuestion = !!atHand) {
  if (asksSubject(asked, atHand)) return undefined
  const onExams = comparedExams(asked) ?? (asksWhatItIs.test(asked) ? contentsOf(asked, path) : undefined)
  const found = topicOf(asked, path, atHand, isAtQuestion)
  if (onExams || !found) return onExams
  const { topic, opening } = found
  if (theShop.some((each) => each === topic)) return opening + referral
  const [named] = examsIn(asked).flat()
  return opening + (typeof topic.says === 'function' ? topic.says(named?.path ?? path) : topic.says)
}

/** Words that tell who knows what is asked, where nobody here does. */
const referrals = [
  {
    words:
      /app|倒计时|答题卡|上岸概率|排行榜|打卡|推送|验证码|头像|昵称|缓存|投屏|闪退|登录不|登不|密码|账号|绑定|(?<!考场.*|带)手机(?!.*考场)|学习报告|提醒|注销|收不到通知|学习记录|没保存|声音|客服|联系老师|(?<!准考证.*)打印|平板|怎么分享|视频/i,
    says: service,
  },
  {
    words:
      /课程|直播|(?<!合同.*)过期(?!.*合同)|换个?班|快递|发货|书.{0,4}寄|付了|付款|扣了(?!.{0,3}分)|扣款|买错|[上听退买试]了?课|试听|课还|退[款费钱吗]|班级|会员|优惠券|续费|发票|教材|讲义|资料|题库|学习群|老师.{0,2}(微信|电话)|澜岳[豆币]|积分|要钱|收费/,
    says: referral,
  },
  {
    words: /考试|考[研纲点场]|准考证|大纲|证书|拿到?证|及格|分数线|国家线|报名|报考|成绩|补考|重考/,
    says: `这一点我说不准。${rule}`,
  },
]

/**
 * Where nothing at hand speaks of what is asked, a single word tells who knows. These words stand in the cases of many
 * questions, too, so whoever asks about the question at hand doesn't mean them.
 */
export function referralOn(asked: string, path: string, atHand = '') {
  if (/题(?!库)|选|答案|解析|为什么(?!.*(题库|课|收费))|这一?[句步里]|原文/.test(asked)) return undefined
  if (asksSubject(asked, atHand) || (atHand && /这[些种]/.test(asked))) return undefined
  const isMeant = (word: string) => !namesSubject(asked.replace(word, ' '), path) && !saidOf(word, atHand).length
  const known = referrals.find(({ words }) => isMeant(words.exec(asked)?.[0] ?? asked) && words.test(asked))
  if (!known) return undefined
  // At a question, too, an everyday one that only comes near is meant by now.
  return practicalOn(asked, path, atHand, false) ?? `${known.says}如果问的是书里的内容，请说得再具体一点。`
}
