/*
 * Supplies further English sections for the joint exam, all made of single-choice questions. In
 * three of them one passage is wrapped together with its questions, which point back to it by
 * blank, paragraph or quoted phrase; the last has questions that stand alone. An asterisk at the
 * start of an option marks the answer, and a Chinese explanation gives the reasoning. The sections
 * reach the bank through named imports in areas.ts, so a new one shows up there only once it is
 * imported and placed in a group; papers.ts doesn't draw on this module.
 */
import { material, section, single } from '../../attempts/shiti'

/**
 * Each prompt repeats the words around its blank, sometimes shortened: blank (8) leaves out “it
 * seems”. These are separate copies, so an edit to the passage has to be carried into them by
 * hand. Some blanks depend on later text. The friend must have “copied” the idea in (6), because
 * in (7) he gives it up after three weeks, and one cannot give up what one refused or forgot.
 * Blank (8) draws on the whole story: it worked among guests who meet again and failed among
 * strangers, so “unless” would reverse the conclusion.
 */
export const gaps = section('整篇完形', [
  material(
    '<p>When a small-town restaurant stopped printing prices on its lunch menu, its owner expected trouble. Guests were asked to pay (1)____ they thought the meal was worth. A few, of course, left almost nothing. Most, (2)____, paid slightly more than the old price, and some even apologised for not being able to (3)____ more.</p><p>The owner was no dreamer. She had noticed that people (4)____ complain about a price that they have chosen themselves. She also knew her guests by name, and it is hard to cheat somebody (5)____ you will meet at the baker’s tomorrow. When a friend (6)____ the idea in a large city, where his guests were strangers, he had to (7)____ it up after three weeks. Trust, it seems, works best (8)____ people expect to see each other again.</p>',
    [
      single(
        'Blank (1): “to pay ____ they thought the meal was worth”',
        ['*what', 'that', 'which', 'how'],
        'pay 后面缺宾语，从句中 worth 后面也缺宾语，用 what 一身兼两职，意为“认为值多少就付多少”。that 在宾语从句中不作成分；which 要有可选的范围。',
      ),
      single(
        'Blank (2): “Most, ____, paid slightly more than the old price”',
        ['*however', 'therefore', 'moreover', 'otherwise'],
        '少数人几乎不付钱，多数人却多付，前后相反，用 however。moreover 表示递进，只有在“更多的人也不付钱”时才合适。',
      ),
      single(
        'Blank (3): “apologised for not being able to ____ more”',
        ['*afford', 'suffer', 'effort', 'refuse'],
        'be able to afford 意为“负担得起”。effort 与它读音相近，却是名词，不能放在 to 后面作动词；refuse more 意为“拒绝更多”，没有理由道歉。',
      ),
      single(
        'Blank (4): “people ____ complain about a price that they have chosen themselves”',
        ['*seldom', 'often', 'always', 'mainly'],
        '价钱是自己定的，自然很少抱怨，用 seldom。本句解释店主为什么敢这样做，如果人们经常抱怨，她就没有理由放弃标价。',
      ),
      single(
        'Blank (5): “somebody ____ you will meet at the baker’s tomorrow”',
        ['*whom', 'which', 'whose', 'what'],
        '先行词是人，在从句中作 meet 的宾语，用 whom。which 指物；whose 后面要接名词；what 前面不能有先行词。',
      ),
      single(
        'Blank (6): “When a friend ____ the idea in a large city”',
        ['*copied', 'refused', 'forgot', 'printed'],
        '后文说三周后只好放弃，说明他先照着做了，用 copied。如果拒绝或忘记了这个主意，就无从放弃；print 呼应首句的菜单，是故意留下的干扰。',
      ),
      single(
        'Blank (7): “he had to ____ it up after three weeks”',
        ['*give', 'take', 'make', 'turn'],
        'give up 意为“放弃”。take up 是“开始从事”，与三周后的结局相反；make up 是“编造”，turn up 是“调高”或“出现”。',
      ),
      single(
        'Blank (8): “Trust works best ____ people expect to see each other again”',
        ['*where', 'unless', 'whereas', 'until'],
        'where 引导地点状语从句，意为“在人们预期会再见面的地方”。unless 意为“除非”，会使结论反过来，与小镇成功、大城市失败的事实矛盾。',
      ),
    ],
  ),
])

/**
 * Wrong options reuse nouns from the passage, so the answers rest on what is said about them.
 * Station and river appear only in the account of the drawings, which is why an option about
 * losing the way near the station fails. The phone group arrived ten minutes earlier but left out
 * whole streets, and the starred option needs both halves: faster, and learned less. The pocket
 * question shortens “leave it in a pocket” on purpose, since the reader has to trace “it” back
 * past the rainy night to the phone.
 */
export const articles = section('长文理解', [
  material(
    '<p>Ask an old taxi driver for the way, and you will get a story: past the church, then left where the cinema used to be. Ask a young one, and you will get a glance at a screen. Both will take you there. But the first has a map in his head, and the second has only the next turn.</p><p>A geography teacher once sent her class through an unknown part of the town. Half of the students carried a paper map; the others followed the voice of a phone. The second group arrived ten minutes earlier. Asked to draw the area afterwards, however, they left out whole streets, and several put the station on the wrong side of the river.</p><p>None of this is a reason to throw the phone away. On a rainy night, the next turn is all one needs. But whoever has just moved to a new town might leave it in a pocket on the first free Saturday. Getting lost, it turns out, is how a place becomes known.</p>',
    [
      single(
        'What does the old taxi driver have that the young one lacks?',
        ['*A picture of the whole town', 'A faster and safer car', 'A love of long stories', 'A better sense of time'],
        '第一段末句说，前者脑中有地图，后者只知道下一个路口。讲故事是他指路的方式，不是作者要比较的能力；车和时间都没有提到。',
      ),
      single(
        'Compared with the map readers, the students who followed the phone',
        [
          '*were faster but learned less',
          'got lost close to the station',
          'drew the streets more exactly',
          'had to cross the river twice',
        ],
        '他们早到十分钟，画图时却漏掉了许多街道。station 和 river 都在原文中出现，说的是图上画错了位置，不是路上走错了。',
      ),
      single(
        'In the last paragraph, what might newcomers “leave in a pocket”?',
        ['*The phone', 'The paper map', 'The next turn', 'The free Saturday'],
        'it 指代本段首句的 the phone，中间隔着一句 On a rainy night。离 it 最近的名词是 town，但城镇放不进口袋；代词要代回原句检查。',
      ),
      single(
        'The writer would probably advise a newcomer to',
        [
          '*walk around without directions',
          'get rid of the phone altogether',
          'take taxis on rainy nights',
          'learn to draw better maps',
        ],
        '末句说迷路使人认识一个地方，所以建议不靠导航走一走。扔掉手机是作者明确否定的：None of this is a reason to …',
      ),
    ],
  ),
])

/**
 * Every question has its own four headings; there is no shared pool, and the asterisk moves from
 * first to second to third place. A distractor may suit another paragraph: “Keep the group small”
 * is wrong for paragraph (1), though it would fit paragraph (2), whose own answer is worded
 * “Invite fewer people”. When merging or swapping option lists, make sure that a list doesn't end
 * up with two headings that fit. A heading has to cover its whole paragraph, so one that echoes a
 * single word such as message or silent is wrong.
 */
export const headings = section('小标题匹配', [
  material(
    '<p>(1)____ Before you invite anybody, write down the question that the meeting has to answer. If you cannot, you do not need a meeting; a message will do.</p><p>(2)____ Each additional person makes it harder to speak openly and easier to stay silent. Those who only want to know the result can read it afterwards.</p><p>(3)____ The last five minutes belong to three words: who, what, when. Without them, the same people will sit in the same room next week and discuss the same question.</p>',
    [
      single(
        'Which heading fits paragraph (1) of this advice on meetings?',
        ['*Know your question', 'Keep the group small', 'Finish with clear tasks', 'Answer messages first'],
        '本段说先写下会议要回答的问题。message 出现在末句，只是不开会时的替代办法；小标题要概括全段，不能只抓住一个词。',
      ),
      single(
        'Which heading fits paragraph (2) of this advice on meetings?',
        ['Speak more openly', '*Invite fewer people', 'Read before you meet', 'Ask the silent ones first'],
        '全段都在说人多的坏处。speak openly 和 silent 是人多造成的结果，不是作者提出的建议；阅读的是会后的结果，不是会前的材料。',
      ),
      single(
        'Which heading fits paragraph (3) of this advice on meetings?',
        ['Meet again next week', 'Choose another room', '*Agree on the next steps', 'Stop after five minutes'],
        'who、what、when 即谁、做什么、何时完成，也就是落实下一步。下周再开会正是作者想避免的；五分钟是用来收尾的时间，不是会议的长度。',
      ),
    ],
  ),
])

/**
 * These questions need no passage, so they are passed to the section directly. The chart item
 * depends on its numbers: from 20% to 30% is a gain of 10 points, half of the original 20. A rise
 * by 10% would end at 22%, a rise by 30% at 26%, and doubling at 40%, so only “by half” is
 * correct. Other starting figures would need a new answer and a new explanation. In the item about
 * trust, “not” denies the reason and not the staying, so both options that say she left are wrong.
 */
export const phrasing = section('译写要点', [
  single(
    'Which is the best translation of “It will be long before the old bridge is open again”?',
    ['*旧桥要过很久才会重新开放。', '旧桥不久就会重新开放。', '旧桥开放以前非常长。', '旧桥很久以前就开放了。'],
    'It will be long before … 意为“要过很久才”。把它与 before long（不久）混淆，意思就完全相反；It won’t be long before … 才是“不久就会”。',
  ),
  single(
    'Which is the best translation of “She did not stay because she was paid more, but because she was trusted”?',
    [
      '她没有留下，因为工资更高，但受到信任。',
      '*她留下来不是因为工资更高，而是因为受到信任。',
      '她没有留下，因为别人不信任她。',
      '因为工资更高并且受到信任，她留了下来，没有离开。',
    ],
    'not … but … 连接两个 because 从句，否定的是原因，不是“留下”。看到 did not stay 就译成“没有留下”，是没有把句子读完。',
  ),
  single(
    'You are writing to a hotel to complain about a wrong bill. Which sentence is the best ending?',
    [
      '*I look forward to your reply.',
      'Answer me today, or else!',
      'See you soon, my dear friends!',
      'I hope you like my letter.',
    ],
    '投诉信要坚定而有礼貌，末句说明期待答复。威胁会激怒对方；dear friends 是给朋友写信的语气，用在这里，语域得分就丢了。',
  ),
  single(
    'In a chart, the share of people who cycle to work rises from 20% to 30%. Which sentence describes it correctly?',
    ['The share rose by 10%.', '*The share rose by half.', 'The share rose by 30%.', 'The share doubled.'],
    '从 20% 到 30%，增加了 10 个百分点，即原来的一半。rose by 10% 意为增加原来的十分之一，只到 22%；要说 by ten percentage points。to 后面是结果，by 后面是增幅。',
  ),
])
