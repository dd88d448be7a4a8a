/*
 * Holds the English sections of the joint exam, from a short cloze to a full essay. There are two
 * consumers: areas.ts imports the sections by name and sets their order, while papers.ts spreads
 * every export of this module into its list. An exported helper or constant would therefore end up
 * among the exam parts, so keep anything that isn't a section unexported. Namespace keys come in
 * alphabetical order, so the list in papers.ts starts with cloze and composition whatever the
 * order here.
 */
import { judge, material, section, shortEssay, single, subjective } from '../../attempts/shiti'

/**
 * Both questions share one passage and refer to its blanks by number, so renumbering has to be
 * done in both places. The colon after “the opposite” introduces what the research found, which
 * fixes the contrast in blank (1). Blank (2) sits between “less” and “to make”, so its options
 * must be adjectives that take an infinitive.
 */
export const cloze = section('英语知识运用', [
  material(
    'Many people believe that working longer means achieving more. Research, (1)____, suggests the opposite: workers who take short breaks are less (2)____ to make mistakes than those who never leave their desks.',
    [
      single(
        'Choose the best word for blank (1).',
        ['*however', 'therefore', 'besides', 'likewise'],
        '后文的 the opposite 表明前后是转折关系。therefore 表示结果，besides 表示补充，likewise 表示相同，都与 opposite 矛盾。',
      ),
      single(
        'Choose the best word for blank (2).',
        ['*likely', 'eager', 'willing', 'proud'],
        'be less likely to do 意为“不那么容易做某事”。没有人会渴望（eager）或愿意（willing）犯错；proud to make mistakes 也不合情理。',
      ),
    ],
  ),
])

/**
 * Three choice questions share the library passage; the two judgement items carry their own
 * quotation. Their boolean says whether the claim after the closing paragraph tag follows from the
 * quotation, not whether the quotation is true. Both turn on a concession: cheapness is conceded
 * and then outweighed, giving false, while lack of money is conceded before the advantage, giving
 * true.
 */
export const reading = section('阅读理解', [
  material(
    '<p>When the town library began lending tools as well as books, some residents called it a waste of money. Two years later, visits have doubled. People who come for a drill often leave with a novel, and weekend repair classes have turned strangers into neighbours.</p><p>"We never stopped being a library," its director says. "We have always been about sharing what no one needs to own."</p>',
    [
      single(
        'At first, some residents found the plan',
        ['*wasteful', 'dangerous', 'inspiring', 'outdated'],
        '首句的 a waste of money 与 wasteful 同义。文中没有说它危险（dangerous）或过时（outdated）；inspiring 是赞扬，与批评相反。',
      ),
      single(
        'Lending tools has helped the library to',
        ['*attract more readers', 'cut its costs', 'sell more novels', 'hire more skilled staff'],
        '到访人数翻了一番，来借电钻的人常常带走一本小说。小说是借出而不是卖出（sell）的；成本和招人在文中都没有提到。',
      ),
      single(
        'The director believes that the new service',
        [
          '*fits the purpose of a library',
          'will replace books',
          'should charge its users a small fee',
          'needs more space',
        ],
        '馆长说图书馆一向以分享为宗旨，出借工具与此一致。她强调图书馆从未改变，可见工具不会取代书籍；收费和场地都没有提到。',
      ),
    ],
  ),
  judge(
    '<p>"Although online courses are cheap, few learners finish them without the support of a group."</p>According to the author, a low price is enough to keep learners going.',
    false,
    '原文说，课程虽然便宜，没有同伴的支持却很少有人学完，可见仅靠低价不够。Although 引出的只是让步，重点在后半句。',
  ),
  judge(
    '<p>"Small firms may lack money, but they often respond to customers faster than their larger rivals."</p>According to the author, being small can be an advantage.',
    true,
    'but 之后是重点：小企业对顾客的反应往往更快。前半句的 lack money 只是让步，不能据此判断作者认为小企业没有优势。',
  ),
])

/**
 * Lookbehinds keep the contrast the right way round: 小小 doesn't count shortly after 不是, unless a
 * comma lies between, as it does in the model answer. 原谅 is refused after 不 or 不能, yet 不 followed
 * by 责怪 counts, because not blaming oneself is forgiving. The mark bands in the advice run up to
 * 15 and must agree with the score below them.
 */
export const translation = section('英译汉', [
  subjective(
    'Translate the following text into Chinese.<p>A habit is built not by a single great effort but by small actions repeated every day. Those who forgive themselves for missing a day are, surprisingly, the most likely to carry on.</p>',
    '<p>习惯的养成靠的不是一次巨大的努力，而是日复一日的小小行动。出人意料的是，那些偶尔中断一天却能原谅自己的人，反而最有可能坚持下去。</p>',
    [
      '不靠一次巨大的努力|[不非][^。，]{0,14}(努力|付出|用力|发力)|一蹴而就',
      '小小的行动|(?<!不是[^。，]{0,6})(小小|点滴|微小|小事|小的|细小|细微|小[行举动步])',
      '日复一日|(?<!不是[^。，]{0,2})(每[天日]|天天|日常|日日|日积月累)',
      '中断一天|(漏|缺|错过|断|没做|没有做|落下|忘)[^。，]{0,6}[一某](天|日|次)|[一某]天[^。，]{0,4}[没漏断]',
      '原谅自己|(?<!不[能肯会愿]?)(原谅|宽恕|宽容|谅解|体谅|包容)|不[^。，]{0,6}(责怪|责备|苛责|自责|怪自己)',
      '坚持|继续|持之以恒|持续',
    ],
    '准确、完整、通顺得 13 至 15 分；基本准确得 9 至 12 分；错漏较多在 8 分以下。注意 not … but … 结构和定语从句的处理。',
    { score: 15, tag: '英译汉' },
  ),
])

/**
 * The purpose pattern looks for “invite you” or “talk on”, so the task's own wording, “invite
 * Professor Smith to give a talk at”, doesn't satisfy it. Times are accepted as “2 p.m.”, “2pm” or
 * “14:00”, and the dot in “o.clock” stands for either kind of apostrophe. The 6 and 4 marks in the
 * advice add up to the score of 10.
 */
export const letter = section('应用文写作', [
  subjective(
    'Write an email of about 100 words to invite Professor Smith to give a talk at your company. Sign it "Li Ming".',
    '<p>Dear Professor Smith,</p><p>My name is Li Ming, and I organise training at our company. I am writing to invite you to give a talk on teamwork.</p><p>The talk would take place next Friday from 2 p.m. to 4 p.m. in our main meeting room. About sixty colleagues will attend, and many of them have read your articles with great interest. We would be grateful if you could speak for an hour and then answer questions. We will, of course, arrange your transport.</p><p>Please let me know whether the time suits you. I look forward to your reply.</p><p>Yours sincerely,<br>Li Ming</p>',
    [
      '称呼|Dear',
      '写信目的|invite you|invitation|speak|speech|lecture|(the|your|us a) talk|talk (on|about|to)',
      '时间|day |p\\.m|a\\.m|\\d ?[ap]m|\\d:\\d\\d|o.clock|morning|afternoon|evening|next (week|month)|\\d(st|nd|rd|th)',
      '地点和安排|room|hall|transport|arrange|pick you up|taxi|building|centre|center|hotel|office',
      '期待回复|look(ing)? forward|let me know|hear(ing)? from|reply|response|write back|tell (me|us)|contact|call me|e-?mail me|confirm|see you|your answer',
      '结尾敬语|sincerely|regards|faithfully|truly|best wishes',
    ],
    '写明目的、时间与安排得 6 分；格式与语域占 4 分。',
    { score: 10, tag: '应用文写作' },
  ),
])

/**
 * The rise from 18% to 47% is 29 percentage points, or about 2.6 times the old share, so the model
 * answer can say “almost half” against “fewer than one in five”. Changing the figures means
 * revising those phrases too. The bare “my (view|opinion)” also catches “In my view” at the start
 * of a sentence if case matters. The advice splits the 15 marks as 3 × 4 + 3.
 */
export const composition = section('短文写作', [
  shortEssay(
    'In one city, the share of adults who take online courses rose from 18% to 47% in five years. Write an essay of about 150 words in which you interpret the figures and give your comments.',
    '<p>In this city, the share of adults who take online courses rose from 18% to 47% in five years. In other words, almost half of them now study online, compared with fewer than one in five before.</p><p>Two reasons may account for this change. First, jobs are changing faster than ever, so many people have to learn new skills while they work. Second, online courses are flexible: a phone is enough to follow a lesson on the way home, and the fees are often lower than those of evening classes.</p><p>In my view, the trend is welcome, because it opens education to people who have little time or money. However, signing up is not the same as learning. Learners should choose their courses with care, set aside fixed hours and finish what they start. Only then will the figures stand for real progress.</p>',
    [
      '数据对比|half|double|triple|compared|increase|growth|grew|climb|jump|percentage points|times as many|more popular|nearly half|almost half|more than',
      '原因|reason|because|due to|thanks to|owing to|result|lead to|why|save time|cause',
      '具体的例子|phone|job|skill|flexible|cheap|fee|for example|for instance|my (friend|cousin|sister|brother|colleague|mother|father)',
      '自己的观点|in my view|in my opinion|I think|I believe|personally|as far as I|I am (glad|happy|pleased|sure|afraid|worried)|I (hope|feel|agree|support)|to my mind|my (view|opinion)',
      '转折或建议|however|should|but |yet |although|nevertheless|still, |though |on the other hand|it would be',
    ],
    '描述数据、分析原因、给出评论各占 4 分；语言连贯准确占 3 分。',
    { score: 15, tag: '短文写作' },
  ),
])
