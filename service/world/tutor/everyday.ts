import { areasOf } from '../bank/papers/bank'
import { films } from '../courses/films'
import { examRecords, mainExam, recordAt, type ExamRecord } from '../exams/examRecords'
import { examSeason, renewalTerms } from '../exams/examTerms'
import { commonQuestions } from '../people/help'
import { toText } from '../writings/older'
import { namesWord, saidOf } from './knowledge'
import { namesSubject } from './passages'

/* What learners ask beside the subject: about the exam itself, how to learn, how they feel, and the app. */

/** The first that fits answers, so what is narrow stands before what is wide. */
interface Topic {
  asks: RegExp
  says: string | ((path: string) => string)
}

const anyOf = (...patterns: string[]) => new RegExp(patterns.join('|'), 'i')

const notice = '以主办方网站的最新公告为准'
const rule = `考试的规定每期可能调整，请${notice}。个人情况拿不准时，带上材料问学习顾问，逐条核对。`

/** Names of pages stand out in bold there, and in quotes here. */
const helpOn = (words: string) =>
  toText(
    commonQuestions
      .find(({ qaTitle }) => qaTitle.includes(words))!
      .qaContent.replace(/<b>(\p{Script=Han}+)<\/b>/gu, '“$1”'),
  )

const restFirst =
  '累了就先歇一歇，这很正常。明天只做一件小事：重做三道错题，做完就停。每周也留一个晚上什么都不排，这样才走得远。'
const allNormal =
  '考前紧张很正常，这说明你在乎。把担心换成一件能做的事：按考试的时间做一套模拟卷，看看错在哪里，先补错得最多的那个考点。今晚早点休息。'
const reviewAgain =
  '忘得快很正常，靠隔几天再做一遍来记：当天看懂解析，三天后遮住答案重做，一周后再做一次。两次都对，才算记住了。'
const weakestFirst =
  '复习可以按“先补弱项，再做整卷”来安排：从错题本里找出错得最多的两个知识点，集中练一周，再做一套模拟卷检验。'
const lastWeek =
  '考前一周先按考试的时间做两套真题，当天复盘；接着重做错题本；最后两天不做新题，只看公式和要点，查好路线，按时休息。'
const onlyOnce =
  '单看一次的分数说不准。几套没做过的模拟卷都稳定高出合格线，再去考就踏实；还差的，先补错得最多的两个考点。'

const feelings: Topic[] = [
  {
    asks: anyOf(
      '[学看]不[进下]去|不想[学做]|犯困|坚持不(下去|住|了)|[好太真很]累|累[了死]|^.{0,3}烦(啊|[，。！]|$)',
      '想放弃(考试|了|$)|不想考|学不动|(^|(?<!团队)学.{0,3})没(有)?动力',
    ),
    says: restFirst,
  },
  {
    asks: anyOf(
      '考不上|心态.{0,2}崩|沮丧|一紧张|(我|[好很]|有点|特别|考前|考试).{0,2}(紧张|焦虑|发?慌|害怕)|考不过(怎么办|$)|害?怕.{0,3}[考过]不过|要挂了|睡不着|压力[好很太]?大|没.{0,2}信心',
      '我.{0,5}(笨|没救)|学不会',
    ),
    says: allNormal,
  },
  {
    asks: /[记背]不(住|下来|牢)|[看学背]了?就忘|([老总]是?|容易)忘|忘得快/,
    says: reviewAgain,
  },
]

/** The same words tell of a failure where nothing speaks of the past. */
const neverSat = '(从来?|[以之]前|还)没有?考过(?!的)'

const studying: Topic[] = [
  {
    asks: /(每天|一天).{0,4}学习?(多久|多长|几个?小时|多少个?小时|.{1,3}小时.{0,2}够)/,
    says: '每天一到两个小时比较合适：学一节课，做它的练习，再重做昨天的错题。天天学一点，比周末补一整天记得牢。',
  },
  {
    asks: anyOf(
      '每天(只|就|才|最多|能|可以|抽).{0,6}(小时|分钟)|每天.{0,6}(小时|分钟)够|每天.{0,2}学(多久|多长|几)|先看书|先做题|先刷题',
      '上班族(怎么|如何|能|来)|工作太?忙|跟不上进度|在职(考|备考|学|带)|带娃',
      '(安排|分配)(学习|复习|备考)|(学习|复习|备考)(时间)?(怎么|如何)(安排|分配)|没(有)?(时间|空)(学|看书|复习|做题)',
    ),
    says: '时间少，就先做题，再回去看错的那一节。可以这样排：早上重做错题本里昨天的题，午休做每日一练，晚上学一节课，马上做它的练习。每周留一个晚上补课。',
  },
  {
    asks: anyOf(
      '(学|准备|复习|备考)(习)?(要|需要|得|花)?(多久|多长|几个?月|多少(个?小时|天))|需要多少个?小时',
      '(还有|只剩|剩下?|现在).{0,8}来[不得]及|剩.{0,4}(天|周|月)了?(怎么|才|就考|$)|没[看学复]习?完',
    ),
    says: '有九十天最从容：四十五天一章一章地学，三十天只补错得多的考点，最后十五天按考试的时间做模考。时间更短，就按这个比例压缩，先学失分多、占比又高的部分。',
  },
  {
    asks: anyOf(
      '从(哪|什么).{0,5}(学|复习|看书)|要不要看书|[章节].{0,4}重要|重点章节|怎么开始学|[零没]有?基础|基础.{0,2}[差弱]|学得?会吗|先学(什么|哪)',
      neverSat,
    ),
    says: '先完整地做一套真题，看看哪里失分。失分多、占比又高的部分先学。没有基础的，一章一章地听课，当天做完章节练习。',
  },
  {
    asks: /考前.{0,3}[周天晚夜]|考试前一[天晚]|最后[一两几三][周天].{0,4}(做什么|复习|看什么|怎么学)/,
    says: lastWeek,
  },
  {
    asks: /(每天|一天).{0,5}(多少|几)道?题|[做刷看学]几遍/,
    says: '每天二十道左右，当天订正，比做得多更重要。一套题做一遍就够，做错的隔三天、一周各重做一次。',
  },
  {
    asks: /模考.{0,5}(希望|能过|稳)|正确率.{0,8}(可以去?考|去考|才够|能过)|能(考)?过吗|有希望吗/,
    says: onlyOnce,
  },
  {
    asks: /[记做]笔记|笔记.{0,3}[记做]/,
    says: '笔记不用抄书，只记两样：做错的原因，和用自己的话写下的规则。考前就看这几页。',
  },
  {
    asks: /(视频|课程?).{0,4}(全部|都|全).{0,3}[看听]完/,
    says: '不用。先做这一章的练习，错得多的再回去听课，已经会的可以跳过。',
  },
  {
    asks: /(需要|要不要|用不用|得|要)背(书|教材|下来|诵)|死记硬背/,
    says: '不用整本背。先弄懂规则，再靠做题来记；公式和容易混淆的词抄在一张纸上，每天看一遍。',
  },
  {
    asks: anyOf(
      '(怎么|如何|怎样|先|该|制定).{0,3}(复习|备考|刷题|学(?!习))|(复习|备考|刷题)(怎么|如何|什么|哪|要|[，。？?！]|$)',
      '(?<!这.{0,3})(怎么|如何|怎样)练|(学习|复习|备考)计划|错题.{0,3}(整理|复盘|多)|(?<!这.{0,4}|汇)总是?[做选算]?错|粗心|做题.{0,2}慢|(提高|提升).{0,3}正确率|正确率.{0,4}(上不|低)|做不完(?!的)|(?<!这.{0,2})题.{0,3}(总|老|都|完全).{0,2}(不会|[做选算]错)',
    ),
    says: weakestFirst,
  },
]

const wentWrong = '(没(有|能)?(考[过好上](?!的)|通过考试)|考试?.{0,4}(没(有|能)?(通?过|及格)|[砸挂]))了?'

/** Nobody has to sit an exam again for it. */
const failedMock: Topic = {
  asks: new RegExp(
    `((模|(?<![\\d一二三四五六七八九十])月)(?=考)|模拟|小测|测评|每日一练)[^，。还过]{0,6}(${wentWrong}|不及格)`,
  ),
  says: onlyOnce,
}

/** Who wants to know whether and when to try again asks about the exam. */
const failed: Topic = {
  asks: anyOf(
    `^(?!.*(报名|[补再重]考|课程|成绩|退[款费]|点没|${neverSat})).*${wentWrong}([，。！!~\\s]*$|.{0,14}(怎么|如何|接下来|下一步|难[受过]))`,
    '第二次.{0,3}(考|准备)|二战',
  ),
  says: '一次没过很可惜，学会的都还在。先看成绩单上哪一部分失分最多，再从错题本里找出这一部分错得最多的两个考点，集中补一周，然后做一套模拟卷检验。什么时候能再考，以主办方的公告为准。',
}

const whatToDo = '(做(点|些)?什么|干什么|干嘛|(怎么|如何)(办|复习|准备|安排)|看(点|些)?(什么|哪)|复习|刷题|来[不得]及)'

/** What comes up around the day of the exam, and isn't for its organiser to say. */
const aroundTheDay: Topic[] = [
  {
    asks: anyOf(
      `^(?!.*[带证]).*([明后]天|下周).{0,3}考试?(了|[，。]).{0,6}${whatToDo}`,
      `(剩下?|还有)[一两三1-3]天(就?考试)?了?[，。]?.{0,2}${whatToDo}`,
    ),
    says: lastWeek,
  },
  {
    asks: /考试?的?时间(不够|不足|来不及|(怎么|如何|怎样)分配)|(怎么|如何|怎样)分配考试时间/,
    says: '先用总时间除以题数，算出每道题有多久。超过了还没有头绪，就选一个最像的，做上标记，做完整卷再回头。平时每周按考试的时间做一套模拟卷，速度会慢慢上来。',
  },
  {
    asks: /^(?!.*([没未不吗题？?]|模考|怎么|如何|什么|多久)).*(考过了|通过了考试|通过考试了|考试?.{0,3}通过了|上岸了)/,
    says: '恭喜！这是一天天学出来的。想接着考下一门，点应用第一页顶部的考试名称，就可以换一个考试。',
  },
]

const written = '(案例分析|(案例|主观|论述|写作)题|论文)'

const writing: Topic[] = [
  {
    asks: anyOf(
      `^(?!.*这).*${written}.{0,6}((怎么|怎样|如何).{0,2}[写答]|[满高给得扣丢失]分(?!.{0,2}[多几])|模板|字数)`,
      `(怎么|怎样|如何)(提高|[写答]好?)(${written}|答案)`,
    ),
    says: '主观题按要点给分：一个要点写一段，先写结论，再结合材料说明；题目要求了字数的，要写够。交卷后对照参考答案，漏掉的要点各用一句话补上，再做一遍。',
  },
  {
    asks: anyOf(
      '批改.{0,3}(多久|什么时候|几天|在哪)|(多久|什么时候|几天).{0,3}批改',
      '老师.{0,5}(多久|什么时候|几天|还没|没有?|不).{0,3}(批改|回复|回答)',
    ),
    says: '老师批改或回复以后，会有消息通知。得分和评语在题库的“批阅记录”中，回复在“我的-问答”中。',
  },
]

const howToEnter = films['exam-entry'].scenes[0]!.says.join('')
const ownExperience = films['work-experience'].scenes[0]!.says.join('')

const theExam: Topic[] = [
  {
    asks: /(考试|当天|考场|考前).{0,6}带(什么|哪些)|(?<!推)迟到.{0,4}(能|可以|进|怎么办)/,
    says: '带好身份证件和准考证，提前半小时到场。其他要求和迟到的规定，以准考证和考试机构的通知为准。',
  },
  {
    asks: anyOf(
      '考试(日期|(时间)?[是在]?(什么时候|几号|哪天|几月))[考开始呢啊几号]*([，。？?！\\s]|$)|(什么时候|几号|哪天|几月)考(试|[啊呢？?\\s]*$)|[一下]场?考试.{0,3}(哪|几)|下一?次考试.{0,3}(哪|几[号月])',
      '一年.{0,3}考几次|一年有?几次|今年.{0,5}几次考|(还有|离考试).{0,4}(几|多少)天(?!.*完)|补考.{0,3}(什么时候|几号|几月|哪天)',
    ),
    says: (path) => (recordAt(path) ? `这个考试在每年${examSeason(path)}举行，具体日期${notice}。` : rule),
  },
  {
    asks: /pdu|pdh|续证|证书.{0,4}(有效|[过到]期|几年)/i,
    says: (path) => (path === mainExam.path ? `${renewalTerms}\n${helpOn('PDU')}` : rule),
  },
  {
    asks: /(怎么|如何|在?哪里?|哪儿)报名|报名.{0,5}(材料|流程|步骤)|(报考|报名)条件/,
    says: `${howToEnter}条件和日期${notice}。`,
  },
  { asks: /工作经[历验]/, says: ownExperience + rule },
  {
    asks: /通过率|(考试|证书?|这门).{0,5}难(考|不难|吗|度)|好考吗|难考/,
    says: '难不难因人而异，我也没有可靠的通过率。先按考试的时间做一套模拟卷，就知道自己差多少、该先补哪里。',
  },
  {
    asks: /证书?.{0,4}(有用|有什么用|用处|含金量|承认|认可)|涨工资|有补贴|(考完|考过|拿证).{0,6}(工资|升职|加薪|工作)|值得考/,
    says: '证书有多大用处，要看你的行业和单位：先问单位认不认、有没有补贴，再看招聘启事里有没有写到它。拿不准时，可以和学习顾问聊聊。',
  },
  ...aroundTheDay,
  {
    // The last pattern takes whatever else is asked about the exam, and not about a question in it.
    asks: anyOf(
      '分数线|国家线|多少分.{0,3}(过|合格)|满分(?!答)|错几道.{0,5}过|都要过|单科|[漏少]选.{0,2}[给得扣]|[答选]错.{0,2}扣分',
      '成绩.{0,6}(哪|查|什么时候|多久|保留|有效|几)|[查出]成绩|(成绩|分数|试卷).{0,4}复核|[改换].{0,2}考点|考点怎么选|看.{0,3}成绩|[闭开]卷|考完.{0,6}(知道|结果)',
      '考试?[要考有共一总]{0,4}(多少|几)道?.{0,3}题|道题.{0,2}考试|题型有|题多吗|(有没有|有|考)主观题|单选还是多选|[要考]写?论文吗|考几[科门]',
      '中间.{0,3}休息|提前交卷|中文翻译|[中英]文答题|机考|笔试|(线上|线下|在家|在哪里?)考|(?<![题节章])有考点|考场|计算器|准考证',
      '报名|报考|(能|可以)报(吗|考|[一两三几]|[，。？?！\\s]|$)|学历|年限|年龄限制|年经验.{0,4}(怎么办|能|可以)|学士学位',
      '(?<!可)能考([a-z\\d\\s-]*吗|[，。？?！\\s]|$)|可以考(这个|吗)|[先再]考(基础|哪)|考(一次|这个证).{0,6}钱',
      '(?<!错)过.{0,5}[补重再]考|补考|重考|缺考|弃考',
      '^(?!.*(题(?!型|目?数)|课程|怎么(?!补?办)|为什么|先看)).*(考试|考纲|大纲|(?<![公有])证书|拿到?证|[过及]格?线|及格|出分|[还再]能?考(?!虑))',
    ),
    says: `这一点我说不准。${rule}`,
  },
]

/** Where somebody answers whatever concerns the app. */
export const atService = '请在“我的”中点击“微信咨询”或“联系客服”'
const service = `使用 App 时遇到的问题，${atService}，说明手机型号和出现的提示。`

/** What only the app has. Who names one of these asks neither about the exam nor about the subject. */
const ofApp = /app|倒计时|答题卡|上岸概率|排行榜|打卡|推送|验证码|头像|昵称|缓存|投屏|闪退|登录不/i

const theApp: Topic[] = [
  {
    asks: /模考(大赛)?.{0,4}(什么时候|几点|几号|怎么(报名|参加|预约)|在哪)/,
    says: '每场模考大赛的时间都写在“模考大赛”页，在那里提前预约。',
  },
  {
    asks: /每日一练.{0,6}(几点|什么时候|更新|漏|断|忘|补|没做)|([漏忘]|补做|没做).{0,4}每日一练/,
    says: '每日一练每天零点换新题。以前的也能补做，在“每日一练”页按日期来找。',
  },
  {
    asks: /(每日一练|错题|收藏|做题记录|做过的[题卷]|笔记|真题|模拟[题卷]).{0,5}([在去]哪|怎么[看找])|有(没有)?历年真题/,
    says: '每日一练、真题、错题、收藏、做题的记录和笔记，都可以从底部的“题库”里打开。',
  },
  {
    asks: /离线[看听]|没有?网.{0,4}[看听]|([能可]以?|怎么|如何)(下载|缓存)(视频|课)|(视频|课程?)([能可]以?|怎么|如何)(下载|缓存)/,
    says: helpOn('没有网络'),
  },
  { asks: /倍速/, says: '可以。播放视频时点画面，再点倍速来选择。' },
  {
    asks: /夜间模式|护眼|(?<!数)字(体|号)?(太小|.{0,3}(调|放|变)大)/,
    says: '做题和阅读时，在页面的设置里调字号和背景。',
  },
  { asks: /[换切]换?(一个|别的)?(考试|科目)/, says: '点应用第一页顶部的考试名称，就可以换一个考试。' },
  {
    asks: anyOf(
      '(怎么|如何|在哪|可以|能)(更?换|修?改).{0,2}(手机号|密码|昵称|头像)|注销账?号|(视频|课程?|app|软件|页面).{0,6}(打不开|看不了|闪退|卡[住顿死]|没声音)',
      '(加载|提交|保存)不|转圈|黑屏|看不了.{0,3}(视频|课)|(提醒|通知)(怎么|如何|能|可以)关|(电脑|平板).{0,6}(用|登录|看)|联系客服|人工客服|投诉$|清空|删除我|(?<!准考证.{0,6})打印(?!准考证)|导出',
    ),
    says: service,
  },
]

const greeting: Topic = {
  asks: anyOf(
    '^[\\s?？。.!！~]+$|^(老师)?((早上|上午|中午|下午|晚上)好|[您你]?好|hi|hello|嗨|哈喽)[呀啊吗]?(老师)?[\\s。.!！~]*$|^(老师)?(在(不在|[吗么])?|有人吗)(，?老师)?[\\s?？]*$',
    '^(老师，?)?[您你]((能|会|可以)(做|干|帮我做)?什么|是(谁|ai|机器人|真人))|^(老师)?([您你]好，?)?[想请](问|教|咨询)(一下|个问题|您)*[\\s。.]*$',
  ),
  says: '你好！一道题、一个术语，或者考试和学习上的事，都可以直接问。',
}

/** What learners call an exam, and what they call several together, such as "PRINCE2". */
const shortName = ({ name }: ExamRecord) => name.replace(/^PRINCE2 |资格.*|-\p{Script=Han}.*/gu, '').toLowerCase()
const sharedName = ({ name }: ExamRecord) => name.split(/[ -]/)[0]!.toLowerCase()

const sharedNames = [...new Set(examRecords.map(sharedName))]

/** Those that each name in a text stands for. */
function examsIn(asked: string) {
  const text = asked.toLowerCase()
  const exams = examRecords.filter((exam) => text.includes(shortName(exam)))
  const others = sharedNames.filter((name) => text.includes(name) && !exams.some((exam) => sharedName(exam) === name))
  return [
    ...exams.map((exam) => [exam]),
    ...others.map((name) => examRecords.filter((exam) => sharedName(exam) === name)),
  ]
}

const introduced = ({ name, about }: ExamRecord) => (about ? `${name}（${about}）` : name)

function comparedExams(asked: string) {
  const exams = /区别|不同|[先该]考|[考选]哪|哪个/.test(asked) ? examsIn(asked) : []
  if (exams.length < 2) return undefined
  const lines = exams.flat().map((exam) => `${introduced(exam)}。`)
  return [...lines, `选哪一门，看工作更需要哪一门；报考条件${notice}。`].join('\n')
}

const anExam = `(考试|这个?证书?|${[...examRecords.map(shortName), ...sharedNames].join('|')})`

const asksWhatItIs = anyOf(
  `${anExam}\\s*[主要都会]*(是|考查?)[的是些]*(什么|啥|哪些)(内容|知识点?|考试|证书?|认证)?[的呢啊呀]*([，。？?！\\s]|$)`,
  `什么是\\s*${anExam}([，。？?！\\s]|$)`,
  '考(哪些|哪?几个?)(章|部分)|有(几|多少|哪些)章',
)

/** What is asked in the exam that is named, or else in the one at hand. */
function contentsOf(asked: string, path: string) {
  const exams = examsIn(asked)[0] ?? [recordAt(path) ?? []].flat()
  const lines = exams.map((exam) => {
    const parts = exam.banks.length > 1 ? exam.banks : areasOf(exam.path)
    return `${introduced(exam)}考这几部分：${parts.map(({ name }) => name).join('、')}。`
  })
  return lines.join('\n') || undefined
}

const topics = [greeting, ...feelings, ...theApp, ...writing, failedMock, failed, ...theExam, ...studying]

/** Whom the subject speaks of, and what only its problems ask. Learners bring their own matters up without these. */
const ofSubject =
  /^(?!.*(报考|[能以]考)).*(团队|成员|员工|下属|柜员|客户(?!端)|供应商|承包商|发起人|干系人|开发人员|会议|工期|贷款|存[款单]|保险|绩效|平均分|怎么求|[甲乙丙])/

/**
 * Not where a word of the exam is named, or the explanation at hand speaks of the very words, either: then the subject is
 * asked about.
 */
const isMeant = (asks: RegExp, asked: string, analysis: string, path = '') => {
  const [words] = asks.exec(asked) ?? []
  if (words === undefined || ofSubject.test(asked)) return false
  return !namesWord(asked, path) && !namesSubject(asked.replace(words, ' '), path) && !saidOf(words, analysis).length
}

function toldOn(known: Topic[], asked: string, path = '', analysis = '') {
  const says = known.find(({ asks }) => isMeant(asks, asked, analysis, path))?.says
  return typeof says === 'function' ? says(path) : says
}

export const appHelpOn = (asked: string) => toldOn(theApp, asked)

/** What anybody here can say to an everyday question. */
export function everydayOn(asked: string, path = '', analysis = '') {
  const onExams =
    comparedExams(asked) ?? (isMeant(asksWhatItIs, asked, analysis, path) ? contentsOf(asked, path) : undefined)
  return onExams ?? toldOn(ofApp.test(asked) ? theApp : topics, asked, path, analysis)
}

/** What the school sells and hands out. */
const business = anyOf(
  '(^|[，。？?！]|课程?|这个|班|会员|题库|资料)[要是得]{0,2}多少钱|学费|优惠[券吗]|有优惠|分期(付款)?[吗买]|开发票|金币|包过',
  '([能可想要申]|怎么|如何|考不过).{0,3}退(款|费|课|钱)|(课程?|题库|会员).{0,4}([过到]期|看多久|开通|打不开)|^(课程?)?(可以|能)延期',
  '(什么时候|几点|几号|哪天)(开课|上课|开班|直播)|直播.{0,3}(几点|什么时候|哪天|有回放)|班主任(是谁|在哪|怎么)',
  '(讲义|课件|ppt|资料|回放|教材|电子书).{0,3}(哪里|在哪|哪儿|有吗|有没有|下载|发)|有(没有)?(电子版|思维导图|讲义|课件|回放)',
  '[买用看](什么|哪本|哪些)(书|教材|资料)|教材.{0,4}(版本|寄|什么时候到)|快递单号|订单(在哪|怎么[查看])',
)

const referral = '我只讲题目和知识点。价格、订单、退款、开课时间和资料，请问学习顾问。'

/** What a teacher says to an everyday question, who leaves the shop to others. */
export const practicalOn = (asked: string, path: string, analysis = '') =>
  isMeant(business, asked, analysis, path) ? referral : everydayOn(asked, path, analysis)

/**
 * Where nothing at hand speaks of what is asked, a single word tells who knows. These words stand in the cases of many
 * questions, too, so whoever asks about the question at hand doesn't mean them.
 */
export function referralOn(asked: string, path: string, atHand = '') {
  if (/题(?!库)|选|答案|解析|为什么(?!.*(题库|课|收费))|这一?[句步里]|原文/.test(asked)) return undefined
  const shop =
    /课程|直播|过期|太贵|换个?班|快递|发货|书.{0,4}寄|付了|付款|扣了|扣款|买错|便宜|[上听退买试]了?课|试听|课还|班级|会员|优惠券|续费|发票|教材|讲义|资料|题库|学习群|老师.{0,2}(微信|电话)|澜岳[豆币]|积分|要钱|收费/
  const app = anyOf(
    ofApp.source,
    '密码|账号|绑定|手机|学习报告|提醒|注销|通知|学习记录|没保存|声音|客服|联系老师|打印|登不|平板|怎么分享|视频',
  )
  const otherwise = '如果问的是书里的内容，请说得再具体一点。'
  if (isMeant(app, asked, atHand, path)) return service + otherwise
  return isMeant(shop, asked, atHand, path) ? referral + otherwise : undefined
}
