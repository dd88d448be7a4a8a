// @vitest-environment node
import { expect, test } from 'vitest'
import { areasOf, shitisIn } from '../bank/papers/bank'
import { films } from '../courses/films'
import { examNamed, examRecords, mainExam } from '../exams/examRecords'
import { teachersAnswer } from '../writings/teachersAnswers'
import { anchored, onShiti } from '../writings/writing'
import { answerOn } from './answers'
import { practicalOn } from './everyday'
import { sentencesOf } from './knowledge'

/**
 * Chosen by words of its stem, so no number is fixed here. The tests below that send messages at a
 * question of the main exam share it, and the QUZO entry of `places` is found by the same words.
 */
const shitiId = onShiti('粉刷完成').dataId

// Each row pairs a message with a piece of the answer that must come back. Many rows are near
// twins that must part: "不想学了，能退款吗？" goes to the advisers although "好累，不想学了" gets comfort, and
// "没考过" leads to other answers depending on what follows it. After a change to the topics' `asks`,
// a row may fail that has nothing to do with the topic touched, as all topics are weighed against
// each other.
test.each([
  ['两科都要过才行吗？', '最新公告'],
  ['考试是几个半小时来着？', '最新公告'],
  ['考试一共多少题？', '最新公告'],
  ['这个考试一共多少道题？', '最新公告'],
  ['报名费多少钱？', '最新公告'],
  ['QUZO考多少分能过？', '最新公告'],
  ['上海有考点吗？', '最新公告'],
  ['我刚毕业可以考这个吗？', '最新公告'],
  ['证书丢了怎么补办', '最新公告'],
  ['下次考试是什么时候？', '3、6、9、12 月的第三个星期六'],
  ['下次考试是哪一天？', '3、6、9、12 月的第三个星期六'],
  ['银行从业什么时候考？', '6、10 月的第三个星期六'],
  ['ACP证书有效期多久？', '最新公告'],
  ['这次考试没通过，下次考试之前怎么复习？', '先看成绩单'],
  ['没考好，心里很难受', '先看成绩单'],
  ['这次模考没考好，接下来怎么复习？', '单看一次的分数'],
  ['模考都过了正式考试没过', '先看成绩单'],
  ['以前没考过，怎么准备？', '先完整地做一套真题'],
  ['没考过，还能再考吗？', '最新公告'],
  ['我通过考试了，谢谢老师', '恭喜'],
  ['考过了，证书什么时候发？', '最新公告'],
  ['都考过两次了，还是挂了', '先看成绩单'],
  ['考试没通过怎么办？', '先看成绩单'],
  ['考试怎么准备？', '先补弱项'],
  ['怎么通过考试？', '先补弱项'],
  ['今年能上岸吗？', '单看一次的分数'],
  ['终于上岸了！', '恭喜'],
  ['明天就考试了，今晚该做什么？', '不做新题'],
  ['离考试还剩多久？', '3、6、9、12 月的第三个星期六'],
  ['这个证一年考几次？', '3、6、9、12 月的第三个星期六'],
  ['明天考试几点开始？', '最新公告'],
  ['几点开始考？', '最新公告'],
  ['考试可以带手机吗？', '最新公告'],
  ['手机可以带进考场吗？', '最新公告'],
  ['准考证什么时候打印？', '最新公告'],
  ['准考证怎么打印？', '最新公告'],
  ['怎么预约考试？', '最新公告'],
  ['还剩两天来得及吗？', '不做新题'],
  ['离考试还有九周，我应该怎么复习？', '有九十天最从容'],
  ['离考试还有81天怎么复习', '有九十天最从容'],
  ['还有12天考试了，这几天怎么安排？', '有九十天最从容'],
  ['明天考试了，今晚看什么？', '不做新题'],
  ['考试时间不够怎么办？', '做完整卷再回头'],
  ['银行从业考试前一周应该先复习哪一科？', '不做新题'],
  ['三科一起考，先学哪一科好？', '先完整地做一套真题'],
  ['考试没过，课程还能听吗？', '学习顾问'],
  ['怎么报名？', '证明材料要盖章'],
  ['证书有效期几年？', '每三年续一次'],
  ['银行从业几分及格？', '最新公告'],
  ['PgMP难考吗', '难不难因人而异'],
  ['考试通过率高吗？', '难不难因人而异'],
  ['上岸概率准吗？', '正确率越高'],
  ['数据治理专家难考吗', '难不难因人而异'],
  ['同等学力难不难', '难不难因人而异'],
  ['联考考什么？', '综合能力、英语二'],
  ['ACP和QUZO先考哪个？', '敏捷管理专业人士认证'],
  ['prince2和quzo有什么区别？', '受控环境下的项目管理，实践级'],
  ['galdur是什么考试？', '大型项目与多团队协作）考这几部分：项目集战略与治理、'],
  ['cdga是干嘛的', '数据治理、数据质量与主数据、'],
  ['大型项目管理认证考什么？', '大型项目与多团队协作）考这几部分'],
  ['这个考试考什么内容？', '启动与整合、范围与需求、'],
  ['每天只有一个小时，先看书还是先做题？', '先做题'],
  ['一天学多久合适？', '一到两个小时'],
  ['零基础要学多久？', '九十天'],
  ['看了就忘怎么办？', '隔几天'],
  ['好累，不想学了', '歇一歇'],
  ['我很累', '歇一歇'],
  ['错题太多怎么办？', '先补弱项'],
  ['害怕考不过', '很正常'],
  ['我好焦虑', '很正常'],
  ['案例题怎么写才能得满分？', '按要点给分'],
  ['批改要多久？', '“批阅记录”'],
  ['错题在哪里看？', '“题库”'],
  ['逻辑题怎么练？', '先补弱项'],
  ['背题模式和练习模式有什么不一样？', '限时作答'],
  ['模考什么时候？', '“模考大赛”页'],
  ['每日一练几点更新？', '每天零点'],
  ['每日一练漏了一天能补吗？', '补做'],
  ['可以下载视频离线看吗？', '从“我的”里打开'],
  ['没有网络时可以看课吗？', '从“我的”里打开'],
  ['我买的课在哪里看？', '已购课程'],
  ['忘记密码了怎么办', '“联系客服”'],
  ['下载的视频看不了', '“联系客服”'],
  ['倒计时怎么改成我的考试日期？', '“联系客服”'],
  ['课程过期了怎么办？', '学习顾问'],
  ['怎么申请退款？', '学习顾问'],
  ['不想学了，能退款吗？', '学习顾问'],
  ['考砸了能退费吗？', '学习顾问'],
  ['能便宜点吗？', '学习顾问'],
  ['面试怎么准备？', '学习顾问'],
  ['为什么题库锁着', '学习顾问'],
  ['背完第二天就忘光了', '隔几天'],
  ['加班那么多，哪有空看书', '先做题'],
  ['零基础，三个月够不够？', '九十天'],
  ['模拟卷一直六十几分，能过吗？', '单看一次的分数'],
  ['本科应届生能考吗？', '最新公告'],
  ['你好', '都可以直接问'],
  ['您是谁？', '都可以直接问'],
])('tutor and teachers answer wherever it is asked: %s', (asked, answer) => {
  // Three places where a teacher may be asked: beneath no question, beneath a question and beneath
  // a lesson. What is at hand differs between them, and with it what `practicalOn` takes for the
  // subject.
  const { path } = mainExam
  const teachers = [
    teachersAnswer(anchored('Authority'), asked, []),
    teachersAnswer(anchored('Shiti', shitiId), asked, []),
    teachersAnswer(anchored('Video', 1), asked, [], 'critical-path'),
  ]
  // Five texts for one message, 0 meaning that no question is at hand. The piece may stand
  // anywhere, so an answer that opens with "你说的是…吧？" passes too; how answers open is tested next.
  for (const text of [answerOn(asked, 0, 0, path), answerOn(asked, shitiId, 0, path), ...teachers])
    expect(text).toContain(answer)
})

// `finderOf` gives a topic from a share of 0.6 on and is sure from 0.96 on. Between the two, the
// answer repeats the known question first. The patterns are tied to the beginning, so they tell
// both cases apart.
test('an answer opens with the question as it was understood, where that is not certain', () => {
  // Parts that no known question has add nothing to a topic's sum, but they count in the root it
  // is divided by. So extra words pull the topics closer together and make the match less sure.
  expect(practicalOn('老师，请问可以开增值税发票吗？谢谢')).toMatch(/^你说的是“能开发票吗”吧？我只讲题目/)
  expect(practicalOn('可以开发票吗？')).toMatch(/^我只讲题目/)
  // `topicOf` splits at full stops, question marks and exclamation marks, not at commas, so both
  // halves of this are weighed as one sentence.
  expect(practicalOn('书看不进去，好烦')).toMatch(/^累了就先歇一歇/)
  expect(practicalOn('怎么做每日一练？')).toMatch(/^每日一练、真题/)
})

// Undefined hands the message on to those who answer from the subject. Some rows are stopped early
// by a word in `ofOthers`: "客户要求退款" has 客户, so the shop's topic on refunds is never looked up.
// "综合知识联考" is kept from being read as an exam by the lookbehind in `examNames`.
test.each([
  '团队成员压力太大怎么处理？',
  '成员迟到了怎么办',
  '每日站会怎么做？',
  '团队压力太大，速度下降了',
  '工期只剩两周，来不及怎么办',
  '预算不够怎么办？',
  '冲刺要多久？',
  '冲刺什么时候开始？',
  '缺陷太多怎么办？',
  '验收没通过怎么办？',
  '测试没通过怎么办？',
  '专家太贵了怎么办？',
  '客户要求退款，项目经理该怎么做？',
  '两次考试的平均分怎么求？',
  '关键路径考试时怎么看？',
  '挣值多少分算及格？',
  '为什么不能选C？考试时应该先看什么？',
  '考试里“首先”这个词怎么理解？',
  '综合知识联考是什么？',
])('what is asked about others, or with a word of the exam, belongs to the subject: %s', (asked) =>
  expect(practicalOn(asked, mainExam.path)).toBeUndefined(),
)

// These messages sound like everyday ones, and only the question at hand shows that they are not.
// In "每月4万太贵了吧？" `namesFigureOf` finds "4万", which "每月支付 4 万元" holds once its spaces are dropped,
// so the price is the case's and not the shop's.
test.each([
  ['PgMP', '“当日达”', '这个和大型项目有什么不一样？'],
  ['银行从业资格（初级）', '母亲去世后', '继承要什么材料？'],
  ['银行从业资格（初级）', '发放工资、支取现金', '这种账户怎么注销？'],
  ['银行从业资格（初级）', '500 美元', '牌价在哪里看？'],
  ['同等学力申硕', 'a report to finish by midnight', '音乐会几点开始？'],
  ['QUZO', '按 80:20 分享', '80:20是谁拿80？'],
  ['QUZO', '一项变更请求被否决', '口头通知行不行？'],
  ['QUZO', '同类项目的估算偏差', '我们公司没有这种资料怎么办？'],
  ['QUZO', '离计划评审只剩两天', '两天来得及吗？'],
  ['QUZO', '预期货币价值合计', '概率怎么算？'],
  ['QUZO', '每月支付 4 万元', '每月4万太贵了吧？'],
  ['ACP', '甲团队每个迭代完成 40 点', '一个点等于几个小时？'],
  ['CDGA-数据治理工程师', '七年前的合同', '合同过期了也要留着吗？'],
  ['管理类联考', '一份标书', '甲每天做多少？'],
  ['管理类联考', '往返的平均速度', '回来要几个小时？'],
  ['管理类联考', '某商品先提价', '比原来贵了还是便宜了？'],
  ['管理类联考', '一份标书', '我被扣了2分，是粗心吗？'],
] as const)(
  '%s, at the question on %s: what is asked of its matter belongs to the subject: %s',
  (name, words, asked) => {
    const { path } = examNamed(name)
    // The first stem with these words counts, so they should be peculiar to one question. If no
    // stem has them, taking the id from undefined throws, and the row fails before anything is
    // asked.
    const { id } = areasOf(path)
      .flatMap(shitisIn)
      .find(({ tigan }) => tigan.includes(words))!
    // The tutor has to explain the question at hand. Of the teachers, less is asked: they may put
    // it as they like, but must not send the learner to the advisers or to a page of the app.
    expect(answerOn(asked, id, 0, path)).toContain('答案是')
    expect(teachersAnswer({ ...anchored('Shiti', id), subjectPath: path }, asked, [])).not.toMatch(
      /学习顾问|“我的”|题库/,
    )
  },
)

// Guards the other side of the first table: topics that grow too greedy would swallow the subject.
// Sentences of all exams' questions and of the lessons that belong to an area are sent as if
// learners had typed them.
test('what questions and lessons speak of is the subject, and not taken for an everyday question', () => {
  const shitis = examRecords.flatMap(({ path }) => areasOf(path)).flatMap(shitisIn)
  const lessons = Object.values(films).filter(({ areas }) => areas.length)
  const texts = [
    ...shitis.flatMap(({ tigan }) => sentencesOf(tigan)),
    ...lessons.flatMap(({ scenes }) => scenes.flatMap(({ says }) => says)),
  ]
  // Nothing is given as at hand, so `isAtQuestion` is false and a match that only comes near
  // counts as taken, too. The set keeps a sentence that many questions share from counting more
  // than once.
  const taken = [...new Set(texts)].filter((text) => practicalOn(text, mainExam.path))
  // Matching goes by likelihood, so a few sentences may be mistaken. Up to nine are let through.
  expect(taken.length).toBeLessThan(10)
})

// For "请问风险和问题有什么区别？", `comparedIn` skips 请问 and gives 风险 and 问题. A line then fits if its name,
// split at 与, has both, so a line on only one of them doesn't pass for the comparison.
test.each([
  ['QUZO', 'WBS是什么？', '层级分解'],
  ['QUZO', 'SPI公式是什么', 'SPI = EV / PV'],
  ['QUZO', '请问风险和问题有什么区别？', '风险还没有发生'],
  ['PgMP', '什么是依赖？', '另一个组件的成果'],
  ['PgMP', '收益登记册和路线图考试时怎么区分？', '逐项写明'],
  ['PRINCE2 Foundation', '商业论证是什么？', '为什么值得做'],
  ['CDGP-数据治理专家', '元数据和数据字典是一回事吗？', '逐项说明字段'],
  ['同等学力申硕', '双因素理论是什么？', '保健因素'],
  ['同等学力申硕', '反馈控制和前馈控制有什么区别？', '前者在工作之前'],
  ['银行从业资格（初级）', '货币市场和资本市场区别', '一年以内'],
  ['ACP', '什么是冲刺', '称呼迭代'],
] as const)(
  '%s: a teacher says what a word means, also beneath a question on something else: %s',
  (name, asked, answer) => {
    const { path: subjectPath } = examNamed(name)
    // Simply the first question of the exam. It need not have to do with the word asked about,
    // which is the point: what is at hand must not hide the meaning of a word.
    const [shiti] = areasOf(subjectPath).flatMap(shitisIn)
    for (const anchor of [anchored('Authority'), anchored('Shiti', shiti!.id)])
      expect(teachersAnswer({ ...anchor, subjectPath }, asked, [])).toContain(answer)
  },
)

// `definedOn` gives nothing where the text has 怎么办, or where words are left once the defined names
// are taken out. Without that, a question on what to do about 范围蔓延 could end with its definition.
// "和这个问题最接近的" is how `closest` introduces a passage.
test.each([
  ['变更请求批准后先更新计划还是先通知干系人？', '第五步，通知相关的人'],
  ['关键路径上的活动延误了怎么办？', '有没有超过总浮动时间'],
  ['范围蔓延怎么防止？', '和这个问题最接近的'],
])('whoever asks what to do is told more than what a word means: %s', (asked, answer) => {
  expect(teachersAnswer(anchored('Authority'), asked, [])).toContain(answer)
  expect(answerOn(asked, 0)).toContain(answer)
})

test.each(['求解', '不理解', '再详细一点', '能画个图吗？', '突破口是什么？', '脑子转不过来'])(
  'help with the question at hand is found there, and not in a passage that has a word of it: %s',
  (asked) => {
    for (const text of [answerOn(asked, shitiId), teachersAnswer(anchored('Shiti', shitiId), asked, [])]) {
      // Stands for the explanation of this very question, whatever the message was.
      expect(text).toContain('滞后量')
      // "最接近的" would show that a passage was looked up by a stray word of the message, such as one
      // in "突破口".
      expect(text).not.toMatch(/没有找到这一点|最接近的/)
    }
  },
)

// Lessons don't keep everyday answers away: the two rows on study time expect the same pieces as
// the first table. "还有三个月考试" names a figure, but `namesFigureOf` leaves texts with 考试 alone. With
// no question to explain, "不理解" is asked back.
test.each([
  ['project-charter', '章程改了要重新批准吗？', '批准'],
  ['project-charter', '章程丢了要补吗？', '章程的三个作用'],
  ['project-charter', '关键路径怎么算？', '历时最长'],
  ['argument-flaws', '因果不清是什么意思？', '也许是对手倒闭了'],
  ['project-board', '项目主管能兼任项目经理吗？', '能不能兼任'],
  ['project-charter', '一天学俩小时行不行？', '一到两个小时'],
  ['project-charter', '还有三个月考试怎么安排？', '九十天'],
  ['project-charter', '字幕能关掉吗？', '请再具体一点'],
  ['project-charter', '不理解，能再讲一遍吗？', '请再具体一点'],
] as const)('beneath %s, a teacher answers from that lesson what is on it: %s', (film, asked, answer) => {
  expect(teachersAnswer(anchored('Video', 1), asked, [], film)).toContain(answer)
})

/**
 * An exam's name, words of one of its questions, and a lesson. `as const` keeps the lessons' names
 * as literals, which `typeof film` needs below.
 */
const places = [
  ['QUZO', '粉刷完成', 'critical-path'],
  ['ACP', '120 条粗略', 'velocity'],
  ['同等学力申硕', '仍然天天修改图纸', 'break-even'],
  ['管理类联考', '先提价 25%', 'sufficient-condition'],
  ['银行从业资格（初级）', '八个月后全部提前支取', 'compound-interest'],
] as const

/** The question at which messages are sent in an exam of these. */
function questionIn(name: string) {
  const { path } = examNamed(name)
  // Only exams listed in `places` can be asked for; another name throws here.
  const [, words] = places.find(([each]) => each === name)!
  const { id } = areasOf(path)
    .flatMap(shitisIn)
    .find(({ tigan }) => tigan.includes(words))!
  return { path, id }
}

/**
 * One of these phrases is enough. The pattern tells that something was explained, not that it was
 * explained well.
 */
const explained = /理由是|第一步|来一道|应当选|不能选|要记住的是|如果问的是这道题|先找出题干/
const askedBack = /答不上来|请再具体一点/

/** What each kind of message gets at a question, and where there is none. */
test.each([
  [
    'help',
    explained,
    askedBack,
    '看不懂 为啥啊 所以选哪个 说人话 这题会考吗 其他选项错在哪 下次遇到怎么判断 还是不懂 有点绕 这题正确率多少',
  ],
  [
    'a polite request',
    explained,
    askedBack,
    '请讲一下这道题，谢谢 麻烦老师讲明白一点 谢谢老师，帮我分析一下 辛苦解释一下',
  ],
  [
    'a question after thanks',
    /^(?!不客气)/,
    /^(?!不客气)/,
    '谢谢老师，那有几种 好的，一天学多少题 懂了，要不要背下来 谢谢老师那要学多久',
  ],
  ['an option', explained, askedBack, '那B呢 b为什么错 我选了D 选A不行吗？ A和C怎么选'],
  ['a doubt', explained, askedBack, '答案错了吧 不对吧 你确定？ 和书上说的不一样'],
  [
    'thanks',
    /不客气/,
    /不客气/,
    '谢谢，懂了 原来如此 ok 嗯嗯 辛苦了 会了 好的，我去做几道题 👍 讲得很清楚，谢谢 好的，我再看看 好，我去复习一下 我没有问题了，谢谢 讲得真清楚 学到了 我会了 谢谢，会了，之前错了好几次',
  ],
  ['a greeting', /^你好/, /^你好/, '在吗 老师好 hello 有人吗'],
  ['the exam', /公告为准|每年/, /公告为准|每年/, '下次啥时候考 成绩啥时候出 多选少选给分吗 改考点可以吗 是闭卷吗'],
  ['the app', /“联系客服”|“题库”/, /“联系客服”|“题库”/, '收不到验证码 怎么注销 笔记去哪了 页面一直转圈'],
  ['money', /学习顾问/, /学习顾问/, '这课多少钱 书啥时候寄 扣了两次钱 买错了怎么办 太贵了'],
  ['worries', /很正常/, /很正常/, '考不过咋办 越学越没信心 学不动了 背了就忘'],
  ['learning', /先|笔记/, /先|笔记/, '怎么复习 笔记咋记 粗心怎么办 哪章最重要'],
] as const)('%s is answered alike in every exam', (_, atQuestion, elsewhere, messages) => {
  // The exams are looped over within a case, so the first message that fails ends it for those
  // after it. The text given to `expect` names the exam and the message, which the title of the
  // case doesn't.
  for (const [name, , film] of places) {
    const { path: subjectPath, id } = questionIn(name)
    // Teachers' answers may begin with a paragraph tag. It is cut off, as patterns such as /^你好/
    // and /^(?!不客气)/ look at the very beginning.
    const teacherAt = (type: string, asked: string, on = 0, lesson?: typeof film) =>
      teachersAnswer({ ...anchored(type, on), subjectPath }, asked, [], lesson).replace(/^<p>/, '')
    // A space parts the messages, so none may contain one; within a message, use the full-width
    // comma.
    for (const asked of messages.split(' ')) {
      for (const text of [answerOn(asked, id, 0, subjectPath), teacherAt('Shiti', asked, id)])
        expect(text, `${name}, at a question: ${asked}`).toMatch(atQuestion)
      for (const text of [
        answerOn(asked, 0, 0, subjectPath),
        teacherAt('Authority', asked),
        teacherAt('Video', asked, 1, film),
      ])
        expect(text, `${name}, elsewhere: ${asked}`).toMatch(elsewhere)
    }
  }
})

test.each([
  ['QUZO', '章程谁签', '发起人'],
  ['QUZO', '冲突解决最好的方法', '面对面'],
  ['ACP', '站会开多久', '15'],
  ['ACP', 'mvp是什么', '最少的投入'],
  ['银行从业资格（初级）', '72法则', '72 除以'],
  ['管理类联考', '论说文立意', '立意'],
  ['同等学力申硕', '期望理论讲啥', '激励'],
] as const)('%s: what is taught is found from beneath a question on something else, too: %s', (name, asked, answer) => {
  const { path, id } = questionIn(name)
  // No question at hand, a question on something else, and that question in a later round. The
  // last makes sure that a new matter isn't taken for a wish to hear the explanation again.
  for (const [on, round] of [
    [0, 0],
    [id, 0],
    [id, 1],
  ] as const)
    expect(answerOn(asked, on, round, path)).toContain(answer)
})

test('nothing is explained once more to who thanks once more', () => {
  // "谢谢老师" makes `asksOn` false, as its one clause is thanks and no wish. The round must then
  // change nothing, down to the last character.
  expect(answerOn('谢谢老师', shitiId, 1)).toBe(answerOn('谢谢老师', shitiId))
})

test('whoever sends the question itself gets it explained', () => {
  const [shiti] = areasOf(examNamed('PgMP').path).flatMap(shitisIn)
  // `asksOfBank` learns the last sentence of each stem as a subject's question, and `topicOf`
  // drops what falls to a subject. So a stem pasted back is not mistaken for an everyday matter.
  expect(answerOn(sentencesOf(shiti!.tigan).at(-1)!, shiti!.id)).toContain('理由是')
})
