import type { Films } from './film'

/** What the exams for a master's degree ask. */
export const school = {
  'sufficient-condition': {
    title: '条件充分性判断',
    areas: ['数学与逻辑'],
    seconds: 60,
    scenes: [
      {
        heading: '由条件，推出结论',
        lines: ['结论：x > 3', '条件一：x > 5　→ 充分', '条件二：x > 1　→ 不充分，比如 x = 2'],
        says: [
          '题目问，哪个条件能推出结论：未知数大于三。',
          '条件一，大于五。大于五就一定大于三，所以充分。',
          '条件二，大于一。比如等于二，就不大于三，所以不充分。答案选第一项。',
        ],
      },
      {
        heading: '单独不够，就合起来',
        lines: ['结论：x = 3', 'x² = 9　→ 也可能是 −3', 'x > 0　→ 也可能是 5', '合起来：只剩 3　→ 充分'],
        says: [
          '再看一题，结论是等于三。',
          '平方等于九，也可能是负三。',
          '大于零，也可能是五。',
          '两个合起来，只剩下三，所以联合充分。',
        ],
      },
      {
        heading: '最常见的错误',
        lines: ['✗ 由结论去推条件'],
        says: ['不要把方向弄反：是由条件推结论，不是由结论推条件。'],
      },
    ],
  },
  'argument-flaws': {
    title: '论证有效性分析怎么写',
    areas: ['中文写作'],
    seconds: 60,
    scenes: [
      {
        heading: '找出论证的漏洞',
        lines: ['去年多做广告，销量涨了三成，', '所以今年广告翻倍，销量会涨六成。'],
        says: ['来看一段论证。去年多做了广告，销量涨了三成。', '所以今年广告翻倍，销量就会涨六成。问题在哪里？'],
      },
      {
        heading: '两个漏洞',
        cards: [
          ['因果不清', '也许是对手倒闭了'],
          ['简单类推', '效果不会总是翻倍'],
        ],
        says: [
          '第一，销量上涨不一定是因为广告，也许是对手倒闭了。',
          '第二，就算是广告的作用，花两倍的钱，也不一定有两倍的效果。',
        ],
      },
      {
        heading: '一段三句',
        steps: [
          ['引用', '材料说……'],
          ['指出', '然而未必……'],
          ['说明', '因为可能……'],
        ],
        says: [
          '每个漏洞写一段。第一句引用材料。',
          '第二句指出它未必成立。',
          '第三句说明理由。只分析论证，不要写自己赞成还是反对。',
        ],
      },
    ],
  },
  'english-reading': {
    title: '阅读理解：先读题，再读文',
    areas: ['完形与阅读', '阅读与填空'],
    seconds: 60,
    scenes: [
      {
        heading: '先读题，找关键词',
        lines: ['What did the study find?'],
        says: ['先读题目：What did the study find? 关键词是 study，问的是研究的发现。'],
      },
      {
        heading: '再到文章里找它',
        lines: [
          'Many people think longer hours mean more work.',
          'However, a study of 200 offices found that',
          'people who left on time made fewer mistakes.',
        ],
        says: [
          '第一句说，很多人认为，工作时间越长，做得越多。这只是人们的看法。',
          'However 是转折，后面才是重点。这里出现了 study。',
          '研究发现，准时下班的人，错误更少。',
        ],
      },
      {
        heading: '选意思相同的',
        cards: [
          ['✗ 原词很多', 'longer hours, more work'],
          ['✓ 换了说法', 'going home on time helps'],
        ],
        says: ['照抄原词的选项，常常是陷阱。', '正确的选项，往往意思相同，但是换了说法。'],
      },
    ],
  },
  'english-cloze': {
    title: '完形填空：线索在前后',
    areas: ['完形与阅读', '阅读与填空'],
    seconds: 60,
    scenes: [
      {
        heading: '先看连接词',
        lines: ['The room was small, ____ it was warm.', 'A. but　　B. because'],
        says: [
          'The room was small. 房间很小，是缺点。后半句说很暖和，是优点。',
          '一个缺点，一个优点，意思相反，所以选 but.',
        ],
      },
      {
        heading: '再看后面一句',
        lines: ['She felt ____ before the exam.', 'Her hands were shaking.'],
        says: ['她在考试前感到怎样？只看这一句，选不出来。', '后一句说她的手在发抖，所以是紧张，选 nervous.'],
      },
      {
        heading: '做完再读一遍',
        cards: [
          ['意思', '前后连得上吗'],
          ['语法', '词形对不对'],
        ],
        says: ['全部填完，从头再读一遍。先看意思，前后连不连得上。', '再看语法，词形对不对。'],
      },
    ],
  },
  'english-writing': {
    title: '英语作文：三段怎么搭',
    areas: ['翻译与写作', '翻译与作文'],
    seconds: 60,
    scenes: [
      {
        heading: '学生该不该做兼职',
        steps: [
          ['第一段', '说出看法'],
          ['第二段', '两个理由'],
          ['第三段', '回到看法'],
        ],
        says: [
          '题目是，学生该不该做兼职。第一段，直接说出看法。',
          '第二段，写两个理由，各举一个例子。',
          '第三段，换一种说法，回到自己的看法。',
        ],
      },
      {
        heading: '每段的第一句',
        lines: [
          'I think a part-time job is a good idea.',
          'First, it teaches us to plan our time.',
          'For these reasons, I support it.',
        ],
        says: [
          'I think a part-time job is a good idea.',
          'First, it teaches us to plan our time.',
          'For these reasons, I support it.',
        ],
      },
      {
        heading: '最后两分钟，只查三处',
        cards: [
          ['时态', 'go 还是 went'],
          ['单复数', 'a job, two jobs'],
          ['三单', 'it teaches'],
        ],
        says: ['留两分钟检查。先看时态。', '再看单数和复数。', '最后看第三人称单数，动词有没有变。'],
      },
    ],
  },
  'english-words': {
    title: '用词根记单词',
    areas: ['交际与词汇'],
    seconds: 60,
    scenes: [
      {
        heading: '一个词根，三个单词',
        lines: ['port：拿、运', 'im + port = import　运进来，进口', 'ex + port = export　运出去，出口'],
        says: [
          '一个一个地背单词很慢，可以先记词根。比如 port 的意思是拿，是运。',
          '前面加上表示向里的前缀，就是 import, 运进来，也就是进口。',
          '加上表示向外的前缀，就是 export, 运出去，也就是出口。',
        ],
      },
      {
        heading: '遇到生词，先拆开',
        lines: ['trans + port = transport', 'trans：从一边到另一边　→　运输'],
        says: ['考试遇到 transport, 先把它拆开。', '前一半的意思是从一边到另一边，合起来就是运输。'],
      },
      {
        heading: '再放回句子里检查',
        lines: ['Good public transport saves time.'],
        says: ['Good public transport saves time. 好的公共交通节省时间，意思通顺，就猜对了。'],
      },
    ],
  },
  'english-dialogue': {
    title: '对话题：听懂言外之意',
    areas: ['交际与词汇'],
    seconds: 60,
    scenes: [
      {
        heading: '介不介意',
        lines: ['— Would you mind if I opened the window?', '— Not at all. Go ahead.'],
        says: [
          'Would you mind if I opened the window? 问的是，我开窗，你介意吗？',
          'Not at all. 意思是一点也不介意，请开吧。',
        ],
      },
      {
        heading: '为什么不能答 Yes',
        cards: [
          ['Yes, I would.', '我介意，别开'],
          ['Of course not.', '不介意，请开'],
        ],
        says: ['回答 Yes，意思就成了我介意，请不要开。', '想同意，要用否定的回答，比如 Of course not.'],
      },
      {
        heading: '先看语气，再选词',
        cards: [
          ['道歉', "That's all right."],
          ['感谢', "You're welcome."],
          ['邀请', "I'd love to."],
        ],
        says: [
          '做对话题，先看前一句在做什么。对方道歉，就说没关系。',
          '对方感谢，就说不客气。',
          '对方邀请，就说我很愿意。',
        ],
      },
    ],
  },
  'english-translation': {
    title: '长句翻译：先找主干',
    areas: ['翻译与写作', '翻译与作文'],
    seconds: 60,
    scenes: [
      {
        heading: '谁，做了什么',
        lines: ['The book that I bought yesterday', 'explains how cities grow.'],
        says: ['长句先找主干。谁？The book. 后面的部分只说明是哪一本书。', '做了什么？Explains. 它解释城市怎样发展。'],
      },
      {
        heading: '把修饰放到前面',
        lines: ['✗ 这本书，我昨天买的，解释……', '✓ 我昨天买的这本书解释了城市怎样发展。'],
        says: ['照英语的顺序翻译，中文就不通顺。', '中文的修饰放在名词前面：我昨天买的这本书，解释了城市怎样发展。'],
      },
      {
        heading: '最后读一遍中文',
        lines: ['不看原文，也能读懂吗？'],
        says: ['最后不看原文，只读自己的中文。读得懂，才算翻译好了。'],
      },
    ],
  },
  'break-even': {
    title: '盈亏平衡点',
    areas: ['管理学原理'],
    seconds: 60,
    scenes: [
      {
        heading: '卖多少才不亏',
        cards: [
          ['固定成本', '30 万元'],
          ['每件售价', '50 元'],
          ['每件变动成本', '20 元'],
        ],
        says: [
          '开一家小工厂，不管做多少，房租和设备都要三十万元。',
          '每件产品卖五十元。',
          '每件的材料和人工是二十元。',
        ],
      },
      {
        heading: '先算每件贡献多少',
        lines: ['50 − 20 = 30 元', '300000 ÷ 30 = 10000 件'],
        says: ['每卖一件，有三十元可以用来抵固定成本。', '三十万除以三十，要卖一万件，才不赚也不亏。'],
      },
      {
        heading: '用它来做决定',
        cards: [
          ['预计卖 12000 件', '赚 6 万元，可以做'],
          ['预计卖 8000 件', '亏 6 万元，先别做'],
        ],
        says: ['预计能卖一万二千件，就赚六万元，可以做。', '预计只卖八千件，就亏六万元，先别做。'],
      },
    ],
  },
  'target-market': {
    title: '目标市场怎么选',
    areas: ['工商管理实务'],
    seconds: 60,
    scenes: [
      {
        heading: '一家咖啡店的三步',
        steps: [
          ['细分', '上班族、学生、家庭'],
          ['选择', '上班族'],
          ['定位', '三分钟拿到'],
        ],
        says: [
          '写字楼下要开一家咖啡店。第一步，把顾客分成几类：上班族、学生和家庭。',
          '第二步，选一类最适合自己的：上班族人多，每天都买。',
          '第三步，给他们一个理由：三分钟就能拿到。',
        ],
      },
      {
        heading: '四件事都要配合',
        cards: [
          ['产品', '只做八种，做得快'],
          ['价格', '比连锁店低两元'],
          ['渠道', '手机下单，到店取'],
          ['促销', '买九杯送一杯'],
        ],
        says: [
          '产品只做八种，才做得快。',
          '价格比连锁店低两元。',
          '渠道是手机下单，到店自取。',
          '促销是买九杯，送一杯。四件事都为了同一类顾客。',
        ],
      },
    ],
  },
} satisfies Films
