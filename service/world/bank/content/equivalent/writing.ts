/*
 * Builds the translation and writing part of the question bank, moving from choice questions to
 * free text. Choice questions mark their answer with a leading asterisk. The free-text ones
 * instead carry a model answer in HTML, a list of expected points, advice in Chinese, and a score
 * with a tag. Each point is one string: a Chinese label, a bar, then regular-expression
 * alternatives for wordings that count as making the point. The patterns have to admit phrasings
 * other than the model answer's while keeping out the opposite meaning, so check them against the
 * model answer after any edit.
 */
import { section, shortEssay, single, subjective } from '../../attempts/shiti'

/**
 * Each prompt quotes an English sentence whose literal reading leads to a wrong option. For the
 * repairs, suppose 100 was expected: three times as much is 300, which is 200 more. The option 多三倍
 * would mean 400, and 少三分之二 about 33, so only 是预计的三倍 fits. In the contract sentence both events
 * happen, the bill first and the reading second; an option that reverses them or denies the
 * reading is wrong. Keep the asterisk at the very start of the option text.
 */
const sentences = section('句子翻译', [
  single(
    'Choose the best translation: “The new hospital is anything but finished.”',
    ['新医院几乎已经完工。', '*新医院远没有完工。', '新医院什么都有，只差完工。', '新医院除了完工，别无所求。'],
    'anything but 意为“绝不是、远非”。与它相混的是 all but（几乎）和 nothing but（只不过），一字之差，意思相反。',
  ),
  single(
    'Choose the best translation: “She is not so much a manager as a coach.”',
    [
      '她既是经理，又是教练。',
      '她既不是经理，也不是教练。',
      '*与其说她是经理，不如说是教练。',
      '她当经理的水平比不上当教练的水平。',
    ],
    'not so much A as B 意为“与其说是 A，不如说是 B”，强调的是 B。它并没有比较两种工作的水平，也没有完全否定 A。',
  ),
  single(
    'Choose the best translation: “You cannot be too careful with patients’ records.”',
    ['你不能太仔细地看病历。', '你对病历不够仔细。', '病历不必过于仔细地写。', '*对待病历，再仔细也不为过。'],
    'cannot … too 意为“再……也不过分”，是强烈的肯定。照字面译成“不能太仔细”，就把提醒译成了禁止。',
  ),
  single(
    'Choose the best translation: “The repairs cost three times as much as we had expected.”',
    ['*修理费是预计的三倍。', '修理费比预计多三倍。', '修理费预计要付三次。', '修理费比预计少三分之二。'],
    'three times as much as 意为“是……的三倍”，即多两倍。译成“多三倍”，就成了四倍，这是倍数翻译最常见的错误。',
  ),
  single(
    'Choose the best translation: “It was not until the bill arrived that he read the contract.”',
    [
      '账单还没到，他就读了合同。',
      '直到账单到了，他也没有读合同。',
      '*账单到了，他才去读合同。',
      '他读完合同，账单才到。',
    ],
    'It was not until … that 意为“直到……才”。主句的动作发生了，而且在账单之后；把否定放到 read 上，就变成了始终没读。',
  ),
])

/**
 * The options are English here because the skill tested is choosing a sentence, not translating
 * one. In the first item two things vary together, the noun phrase and the verb: “The number”
 * needs “has”, while “A number” needs “have”, so changing one word can create a second correct
 * option. In the last item the starred sentence works by arithmetic: ten people saving one hour
 * each gain ten hours, more than a usual eight-hour working day. The other sentences stay on the
 * topic without proving the claim.
 */
const drafting = section('写作基础', [
  single(
    'Which sentence is correct?',
    [
      'The amount of students has risen.',
      'The number of students have risen.',
      '*The number of students has risen.',
      'A number of students has risen early.',
    ],
    'the number of 意为“……的数量”，谓语用单数。a number of 意为“许多”，谓语用复数；amount 用于不可数名词。描述图表时，这三处最容易失分。',
  ),
  single(
    'You are writing to a shop about a faulty lamp. Which opening is the most suitable?',
    [
      'Hi there! How are things with you these days?',
      '*I am writing about a lamp that I bought on May 3.',
      'You sold me rubbish, and I want my money now!',
      'As we all know, lamps play an important role in life.',
    ],
    '投诉信的开头应当说明事由，语气客观。问候近况适合写给朋友；“众所周知”是背来的套话，没有提供任何信息。',
  ),
  single(
    'Which sentence best supports the claim “Short meetings save money”?',
    [
      'Money is important to every company.',
      'Many people are fond of short meetings.',
      'Some meetings are held in the morning.',
      '*Ten people who save an hour gain a working day.',
    ],
    '理由要直接证明论点：十个人各省一小时，就多出一天以上的工时。受欢迎与省钱是两回事；“钱很重要”只重复了话题。',
  ),
])

/**
 * Patterns use [^。] with a length limit so that a match can't run across a full stop into another
 * sentence. Lookbehinds reject reversed meanings: 承认 counts unless 不 stands directly before it,
 * and 黑板 followed by 贵 doesn't count after 比, since 比黑板更贵 compares a screen with a blackboard
 * instead of calling it one. For 实话, a 不 up to six characters earlier blocks the match, but a
 * comma ends that reach. In the model answer 并不要求完美，他们要求的是听到实话, the 不 lies before the comma, so 实话
 * still counts.
 */
const passages = section('短文英译汉', [
  subjective(
    'Translate the following text into Chinese.<p>Technology does not change a school by itself. In the hands of a teacher who never asks questions, a screen is only a more expensive blackboard. What matters is what pupils are invited to do with it: to measure, to compare, to argue and, above all, to find out for themselves.</p>',
    '<p>技术本身并不能改变一所学校。在从不提问的老师手中，屏幕不过是一块更贵的黑板。重要的是让学生用它来做什么：测量、比较、争论，尤其是自己去寻找答案。</p>',
    [
      '技术本身不能改变学校|((技术|科技)[^。]{0,6}([本自]身|自己)|[单仅光只][靠凭有][^。]{0,4}(技术|科技))[^。]{0,12}[不没无难]|[不没无难][^。]{0,14}(自己|自动|自行|独自|[本自]身)[^。]{0,6}变',
      '从不提问的老师|(从来?不|从没|从未|不会|不爱)[^。，]{0,4}问',
      '更贵的黑板|[贵价][^。]{0,8}黑板|(?<!比)黑板[^。]{0,8}贵',
      '重要的是让学生用它做什么|(重要|关键|要紧|在于)[^。]{0,24}[做干]',
      '测量和比较|[测丈衡]?量[^。]{0,6}比',
      '争论|辩|讨论|论证',
      '自己去寻找答案|(自己|自行|独立|亲自|自主|亲手)[^。]{0,8}(发现|找|探|弄|查|得出|寻|答案)',
    ],
    'by itself 是“本身、单凭自己”，不是“独自一人”；above all 是“最重要的是”，不是“在一切之上”。第二句先译地点状语，汉语更自然。',
    { score: 10, tag: '英译汉' },
  ),
  subjective(
    'Translate the following text into Chinese.<p>Trust grows slowly and is lost overnight. Companies that admit a mistake early, before anyone else has found it, usually pay a smaller price than those that hope nobody will notice. Customers do not expect perfection; they expect to be told the truth.</p>',
    '<p>信任的建立很慢，失去却只在一夜之间。在别人发现之前就尽早承认错误的公司，付出的代价通常小于指望无人察觉的公司。顾客并不要求完美，他们要求的是听到实话。</p>',
    [
      '信任的建立很慢|(信任|信赖)[^。]{0,12}(慢|逐渐|渐渐|时间)|慢[^。]{0,8}(信任|信赖)',
      '失去只在一夜之间|([失丧崩毁消]|没了)[^。]{0,10}(一[夜夕朝晚]|一个晚上|瞬间|顷刻|转眼)|(一[夜夕朝晚]|一个晚上|瞬间|顷刻|转眼)[^。]{0,8}([失丧崩毁消]|没了)',
      '尽早承认错误|(?<!不)(承认|坦承|认错|坦白)',
      '代价更小|代价[^。]{0,30}([小低少轻]|[没不][^。]*大)|[小低少轻][^。]{0,4}代价|损失[^。，]{0,4}[小低少轻]',
      '并不要求完美|[不没非无][^。，]{0,8}(完美|尽善尽美|十全十美)',
      '听到实话|(?<!不[^。，]{0,6})(实话|真相|真话|实情|真实|坦诚|诚实)',
    ],
    '第二句的主干是 Companies usually pay a smaller price，两个 that 从句分别修饰比较的双方。先找主干，再安放修饰成分，就不会把“付出代价”的人弄错。',
    { score: 10, tag: '英译汉' },
  ),
])

const compositions = section('英语作文', [
  shortEssay(
    'Some companies let their employees work at home two days a week. Is this a good idea? Write an essay of at least 150 words and give your reasons.',
    '<p>More and more companies allow their staff to spend two days a week working at home. I believe that this is a good idea, provided that it is well organised.</p><p>First, it saves time and energy. An employee who travels an hour each way gains four hours a week, which can be used for rest, family or study. Second, some tasks need silence. For example, my colleague writes her monthly report at home in one morning, while in our busy office it takes her a whole day.</p><p>However, there are risks. New employees learn by watching others, and they may feel lost if nobody is near. Companies should therefore agree on days when everyone is present, and judge people by their results rather than by the hours they spend online.</p><p>In short, two days at home and three in the office can combine the best of both. What matters is not where people sit, but whether they know what is expected of them.</p>',
    [
      '明确的观点|I (firmly |strongly )?(believe|think|support|agree|disagree)|n my view|n my opinion|personally|in favou?r|as far as I|(it|this|that) (is|would be) an? (very |really )?(good|great|bad) idea',
      '分条说明|First|To begin with|To start with|One reason|Second|In addition|Moreover|Besides|Furthermore',
      '具体的例子|or example|or instance|such as|my (friend|colleague|company|boss)|(a person|someone|an employee) who|hours? (a|per|each|every) (day|week|way)|last (year|month|week)|imagine|suppose|my (\\w+ )?(sister|brother|wife|husband|father|mother|cousin|team|neighbou?r|manager)|hours? [^.]{0,20}(each|every) (day|week)|used to|in my case|when I ',
      '让步或转折|owever|though |On the other hand|But |Yet |evertheless|onetheless|admittedly|of course|granted|it is true|despite|in spite of|disadvantage|drawback|downside|some people (say|think|worry|argue)|it may be true|still, ',
      '结尾总结|In short|In conclusion|To sum up|In summary|To conclude|All in all|Overall|In a word|On the whole|All things considered|summari[sz]e|Finally|for (all )?(these|this) reasons?|therefore|that is why|on balance|I hope',
    ],
    '先表明立场，再用两三个理由支持，每个理由配一个具体的例子，最后用一两句话收束。只写 It is good for everyone 这类空话，字数够了，内容分也很低。',
    { score: 15, tag: '短文写作' },
  ),
  shortEssay(
    'Your university plans to close its reading room in the evening because few students use it after six. Write a letter of at least 150 words to the librarian, Ms Green, and ask her to keep it open. Sign it “Li Ming”.',
    '<p>Dear Ms Green,</p><p>I am writing to ask you to reconsider the plan to close the reading room in the evening.</p><p>I understand that only a small number of people come after six o’clock, and that heating and staff cost money. However, those who do come have few other places to go. Many of us have jobs during the day and attend classes part-time, so the evening is the only time when we can study. At home, some share a room with small children and cannot read in peace.</p><p>May I suggest a compromise? The room could stay open on Tuesdays and Thursdays, when most part-time classes take place. Two students could look after the desk, so that no extra staff would be needed. After one term, you could count the visitors and decide again.</p><p>I would be happy to find volunteers and to discuss the details with you. Thank you for your time, and I look forward to your reply.</p><p>Yours sincerely,<br>Li Ming</p>',
    [
      '称呼|Dear',
      "写信的目的|I(’|'| a)m writing|I write|I( woul|’|')d like|to ask (if|whether)|(sorry|sad|worried) to hear|heard? that|learn(ed|t) that|ask(ing)? you|request|I hope (that )?you|please keep",
      '具体的理由|because (?!few)|only (time|place)|part-time|many of us|quiet|after work|nowhere|no other place|nois|crowded|have jobs|work (all|during the) day|baby|concentrate|exams?\\b|daytime|during the day',
      '可行的建议|suggest|propose|recommend|how about|would it be possible|perhaps|instead|could |volunteer|maybe|you can |can you|we can |why not|what if|rather than|happy to|willing to',
      '结尾敬语|Yours|regards|Sincerely|Best wishes|respectfully',
    ],
    '请求信要写清目的、理由和建议，语气礼貌。能主动提出折中的办法，比反复说 please 更有说服力。称呼和结尾敬语不可遗漏，知道收信人姓名时用 Yours sincerely。',
    { score: 15, tag: '短文写作' },
  ),
])

/**
 * The array order is the order in which the outer section receives its groups, from recognising a
 * good sentence to writing a whole text. The written tasks declare 50 points between them, 2 × 10
 * for the passages and 2 × 15 for the essays; the choice questions state no score of their own.
 */
export default section('翻译与作文', [sentences, drafting, passages, compositions])
