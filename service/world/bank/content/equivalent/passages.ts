/*
 * Builds the reading part of an English paper from passages, each passed to material together with
 * the questions that can't be answered without it. Three sections differ in how the questions meet
 * their text: they ask about a whole article, about single missing words, or about missing
 * sentences and clauses. A star inside an option string marks the right one, and judge takes a
 * boolean. The explanations in Chinese quote the passages, so a change of wording there has to be
 * carried into them. The default export joins the sections, and areas.ts places it between
 * speaking and writing.
 */
import { judge, material, section, single } from '../../attempts/shiti'

/**
 * Two articles carry numbers that their questions compute with. Half of ten thousand trees is
 * 5000, and nine out of ten of those is 4500. The wrong options are the steps on the way: 9000
 * forgets to halve, 5000 is the number planted, and 6700 is what a loss of one third left of the
 * first planting. At the airport the bags take eight minutes before and after the change. Walking
 * grows from one minute to six, so standing shrinks from seven to two. Editing one of these
 * figures in a passage means working out the options and explanations again.
 */
const articles = section('短文阅读', [
  material(
    '<p>Every summer, the streets of our cities store heat by day and give it back at night. A park can be several degrees cooler than the road beside it, and not only because of the shade. Trees also release water through their leaves, which cools the air much as sweat cools the skin.</p><p>Planting more trees therefore sounds like an easy answer. Yet when one port city planted ten thousand young trees in a single spring, a third of them were dead within two years. Nobody had been asked to water them. So the city changed its approach. It planted half as many, and gave each tree to the residents of the nearest building, who promised to water it through its first three summers. Nine out of ten survived.</p><p>What the officials had treated as a matter of numbers turned out to be a matter of neighbours.</p>',
    [
      single(
        'Besides giving shade, trees cool the air by',
        ['storing heat', 'blocking the wind', '*releasing water', 'lighting the streets'],
        '第一段说树木通过叶子释放水分，就像出汗使皮肤降温。storing heat 是街道的作用，方向正好相反。',
      ),
      single(
        'Why did so many of the first trees die?',
        [
          '*They were not looked after.',
          'They were planted too close.',
          'They came from another climate.',
          'They were cut down by residents.',
        ],
        '原文说 Nobody had been asked to water them。夏天炎热是背景，文中没有说它是树木死亡的原因；其余几项也都没有提到。',
      ),
      single(
        'About how many trees of the second planting survived?',
        ['9,000', '5,000', '6,700', '*4,500'],
        '第二次种了一万棵的一半，即 5000 棵，存活九成，约 4500 棵。9000 棵忘了减半；6700 棵是第一次存活的数量。',
      ),
      single(
        'The last sentence suggests that',
        [
          'officials are poor at counting',
          '*care matters more than quantity',
          'neighbours should choose the trees',
          'cities already have enough trees',
        ],
        '官员原以为种得多就行，结果关键在于有人照料。居民负责浇水，却没有选择树木，所以 neighbours should choose the trees 超出了原文。',
      ),
    ],
  ),
  material(
    '<p>Ask students how they revise, and most will say that they read their notes again. It feels productive, because the words become more familiar each time. But familiarity is a poor guide. Recognising a sentence on the page is not the same as recalling it in the examination room.</p><p>A better method is to close the book and write down what it said. This is slower and often discouraging, since the gaps show at once. Yet the effort of searching one’s memory is exactly what strengthens it, and the gaps tell the learner where to look next. In experiments, students who test themselves usually remember more a week later than those who spend the same time rereading, although the latter tend to feel more confident.</p><p>The lesson is an uncomfortable one: if revision feels easy, it is probably not doing much good.</p>',
    [
      single(
        'What is the author’s main objection to rereading?',
        [
          'It takes too much time.',
          '*It gives false confidence.',
          'It discourages weak students.',
          'It makes notes hard to read.',
        ],
        '反复阅读使人觉得熟悉，误以为已经记住。费时和令人气馁，说的是合上书默写的方法，是把两种方法的特点对调了。',
      ),
      single(
        'In the second paragraph, “the latter” refers to',
        ['the gaps in memory', 'the experiments', 'students who test themselves', '*students who reread'],
        'the latter 指前面两者中的后者，即用同样时间重读的学生。句子较长时，先找出比较的双方，再按先后对应。',
      ),
      judge(
        'According to the passage, the gaps that appear in self-testing are useful.',
        true,
        '原文说 the gaps tell the learner where to look next：漏洞告诉学习者接下来该看哪里。它们令人气馁，却有用处。',
      ),
      single(
        'Which way of revising would the author recommend?',
        [
          'Underlining the key sentences',
          'Copying out notes in neat writing',
          '*Explaining a topic from memory',
          'Reading the chapter aloud twice',
        ],
        '作者主张靠回忆来复习，不看书讲一遍正是如此。画线、抄写和朗读时书都在眼前，仍然属于“看着熟悉”。',
      ),
    ],
  ),
  material(
    '<p>Passengers at a busy airport kept complaining about the wait for their luggage. The managers hired more workers, and the average wait fell to eight minutes after landing. The complaints went on.</p><p>So they looked more closely. Passengers spent one minute walking to the luggage hall and seven minutes standing there. The managers then did something odd: they moved the arrival gates to the far end of the building. The bags still took eight minutes, but now passengers walked for six of them. Complaints almost disappeared.</p><p>Nothing had become faster. But time spent doing something seems shorter than time spent doing nothing, as anyone who has watched a kettle knows. For those who design services the lesson is valuable, though it should be used with care. People may forgive a long walk; they are less likely to forgive the discovery that it was planned.</p>',
    [
      single(
        'What was the result of hiring more workers?',
        ['The complaints stopped.', 'The walk became longer.', 'More bags were lost.', '*The bags came sooner.'],
        '增加人手后，等候时间降到八分钟，投诉却没有停止。投诉减少是后来移动登机口的结果，不要把两件事的结果弄混。',
      ),
      single(
        'After the gates were moved, how long did passengers stand in the luggage hall?',
        ['One minute', '*Two minutes', 'Six minutes', 'Eight minutes'],
        '行李仍需八分钟，其中六分钟在走路，只剩两分钟站着等。六分钟是步行的时间，八分钟是总时间。',
      ),
      single(
        'The kettle is mentioned to show that',
        ['water boils slowly', 'airports should serve tea', '*idle time seems long', 'people like to be busy'],
        '盯着水壶等水开，会觉得格外漫长，说明无事可做时时间显得长。水烧开的快慢并没有改变，变的是人的感觉。',
      ),
      single(
        'How does the author regard the managers’ solution?',
        ['*Clever but risky', 'Entirely dishonest', 'Slow and expensive', 'Suitable for everyone'],
        '作者称其中的道理 valuable，又提醒 used with care，因为乘客一旦发现是有意安排，未必会原谅。态度题要把肯定和保留两方面都读到。',
      ),
    ],
  ),
])

/**
 * What ties a question to its blank is the number written in both strings: "(3)____" in the
 * passage and "for (3)" in the stem. When a blank is added or moved, both have to be renumbered by
 * hand. The words around a blank are part of the question, too. "Each change" supports "switches"
 * in the first, "longer" and "more" call for "than" in the fourth, and "up" after the third makes
 * "adds" fit where "gives" does not. The sixth needs "it may seem" behind it, to read "strange as
 * it may seem".
 */
const gaps = section('完形填空', [
  material(
    '<p>Most of us believe that we can do several things at once. In fact, the brain does not handle two demanding tasks together; it (1)____ back and forth between them. Each change costs a little time, (2)____ we hardly notice it, and over a day the cost (3)____ up. People who answer messages while they write a report need longer and make more mistakes (4)____ those who do one thing after the other.</p><p>This does not mean that we should never combine activities. Walking and talking go well together, because walking (5)____ almost no thought. But when both tasks need our full attention, the quickest way to finish them is, (6)____ it may seem, to take them one at a time.</p>',
    [
      single(
        'Choose the best answer for (1).',
        ['breaks', '*switches', 'holds', 'divides'],
        'switch back and forth 意为“来回切换”，与后文的 each change 呼应。divide 要说 divide its attention，不能与 back and forth 搭配。',
      ),
      single(
        'Choose the best answer for (2).',
        ['unless', 'because', '*though', 'in case'],
        '付出了时间，却几乎没有察觉，是让步关系，用 though。because 表示原因，但切换费时并不是因为我们没有察觉。',
      ),
      single(
        'Choose the best answer for (3).',
        ['*adds', 'makes', 'gives', 'takes'],
        'add up 意为“积少成多”。make up 是“组成、弥补”，give up 是“放弃”，take up 是“占用”，后面要有宾语。',
      ),
      single(
        'Choose the best answer for (4).',
        ['as', 'like', 'from', '*than'],
        'longer 和 more 都是比较级，后面用 than。中间隔了几个词，容易忘记它们，而误选 as。',
      ),
      single(
        'Choose the best answer for (5).',
        ['requests', '*requires', 'inquires', 'acquires'],
        'require 意为“需要”。request 是人提出的“请求”，步行不会提出请求；acquire 是“获得”，inquire 是“询问”。',
      ),
      single(
        'Choose the best answer for (6).',
        ['so strange', 'how strange', '*strange as', 'strange that'],
        '“形容词 + as + 主语 + 谓语”表示让步，意为“尽管看起来奇怪”。也可以说 however strange it may seem，但只用 how 就成了感叹或疑问，不能表示让步。',
      ),
    ],
  ),
])

/**
 * The options follow the punctuation around their blank. The first stands as a sentence of its
 * own, so its options have a capital and a full stop. The second goes on after "and", so they
 * begin small and end bare. The third opens a sentence that continues after a comma, so they have
 * a capital and no stop. The text behind a blank settles the choice: "Yet" demands a poor opinion
 * before it, and "you will hear that it was" can only answer whether the trip was good.
 */
const sentences = section('短文完成', [
  material(
    '<p>Small talk has a bad name. (1)____ Yet the few sentences about the weather that open a meeting do useful work. They show that both sides wish to be friendly, and (2)____ before the difficult questions begin.</p><p>The secret is to ask what cannot be answered with yes or no. (3)____, and you will hear that it was. Ask what surprised them most on the way, and you may hear a story.</p>',
    [
      single(
        'Which sentence best fits (1)?',
        [
          'The weather is seldom worth a meeting.',
          'Most people are very fond of it.',
          '*Many consider it a waste of time.',
          'It should be done in writing.',
        ],
        '前一句说闲聊名声不好，后一句用 Yet 转折说它有用，中间应当说明人们为什么看轻它。喜欢闲聊则与“名声不好”矛盾。',
      ),
      single(
        'Which words best fit (2)?',
        [
          '*give everyone time to settle',
          'nobody has to say anything more',
          'make sure that the meeting ends',
          'the weather can then be changed',
        ],
        'and 连接两个并列的谓语，主语都是 They，所以后面要用动词原形；意思上，是在难题开始之前让大家安定下来。',
      ),
      single(
        'Which words best fit (3)?',
        [
          'Tell them about your own journey',
          '*Ask whether their trip was good',
          'Never speak about their journey',
          'Ask them to describe their journey',
        ],
        '回答 it was（是的）对应一般疑问句，whether 引出的正是这种问题。请对方描述旅途是开放式问题，得到的回答不会只有 it was。',
      ),
    ],
  ),
])

/**
 * The order of the list is the order of the sections, from whole articles to single words to
 * sentences. As a default export it has no name of its own, and areas.ts calls it passages. The
 * three inner sections are not exported, so other modules reach them through this one. A new
 * section has to be added to this list as well, or its questions stay out of the paper.
 */
export default section('阅读与填空', [articles, gaps, sentences])
