/*
 * Builds a bank of medical questions by plain calls that run once, when the module is first
 * imported. In single and multiple, a leading star inside the option string marks a right answer.
 * judge takes the truth of its statement as a boolean instead, and material ties a passage to the
 * questions that rest on it. Every question ends with an explanation in Chinese that argues from
 * the exact words or numbers of the stem and options, so these parts have to change together. Five
 * inner sections take questions, and the exported one takes those sections in the order of their
 * declaration.
 */
import { judge, material, multiple, section, single } from '../../attempts/shiti'

/**
 * Several stems here are open sentences that the option completes, so an option has to fit the
 * grammar as well as the meaning: "has too" goes on with "little sugar in the blood". The wrong
 * options are chosen for a likeness, such as the shared ending of abstain, obtain, sustain and
 * contain, or brady- against tachy-, and the explanations take that likeness apart. They name
 * options by their words and not by a position, so reordering a list leaves them true, while
 * replacing a word may not.
 */
const terms = section('医学英语词汇', [
  single(
    'The tumour turned out to be ____, so no further treatment was necessary.',
    ['*benign', 'malignant', 'contagious', 'acute'],
    '后文说无须继续治疗，所以是良性的（benign）。malignant 是“恶性的”，需要治疗；contagious 是“传染性的”，不能用来形容肿瘤。',
  ),
  single(
    'The wound is clean, but it has to be ____ again tomorrow morning.',
    ['*dressed', 'clothed', 'worn', 'folded'],
    'dress a wound 意为“包扎伤口、换药”。clothe 也有“穿衣”的意思，却只用于人；常见词在医学里的特别用法，是这类考试爱考的内容。',
  ),
  single(
    'Antibiotics are of no use against influenza, because it is caused by a ____.',
    ['bacterium', '*virus', 'fungus', 'poison'],
    '流感由病毒（virus）引起，抗生素对它无效。bacterium 是“细菌”，正是抗生素的对象，选它就与前半句矛盾。',
  ),
  single(
    'He is ____ to penicillin, so the doctor chose another drug for him.',
    ['immune', 'resistant', '*allergic', 'sensible'],
    'be allergic to 意为“对……过敏”。resistant 说的是细菌耐药，不是病人；immune to 是对疾病免疫；sensible 是“明智的”。',
  ),
  single(
    'While you are taking these tablets, you must ____ from alcohol.',
    ['obtain', 'sustain', 'contain', '*abstain'],
    'abstain from 意为“戒除、不沾”。四个词都以 -tain 结尾，只有它与 from 搭配后表示“不碰”；obtain from 是“从……获得”，意思恰好相反。',
  ),
  single(
    'The operation went well, but two days later a ____ occurred: the wound became infected.',
    ['compliment', '*complication', 'completion', 'complaint'],
    '冒号后面的感染是手术的并发症（complication）。complaint 在医学中指病人的“主诉”，是就诊时说的不适，不是术后出现的问题。',
  ),
  single(
    'The ending “-itis”, as in “hepatitis” and “arthritis”, stands for',
    ['surgical removal', '*inflammation', 'a painful state', 'a growth or tumour'],
    '-itis 表示炎症：hepatitis 是肝炎，arthritis 是关节炎。切除是 -ectomy，疼痛是 -algia，肿瘤是 -oma；记住词尾，生词就认得一半。',
  ),
  single(
    'Which word means “an abnormally fast heartbeat”?',
    ['bradycardia', '*tachycardia', 'tachypnoea', 'cardiomegaly'],
    'tachy- 是“快”，-cardia 与心脏有关。brady- 是“慢”；tachypnoea 虽然也快，快的却是呼吸；cardiomegaly 是心脏增大。',
  ),
  single(
    'A patient with hypoglycaemia has too',
    ['much sugar in the blood', '*little sugar in the blood', 'little oxygen in the blood', 'much salt in the blood'],
    'hypo- 表示“低”，glyc- 表示“糖”，-aemia 表示“血”，合起来是低血糖。hyper- 才是“高”，两个前缀只差几个字母，用药时弄反会有危险。',
  ),
  single(
    'The leaflet says: “This drug is contraindicated in pregnancy.” What does it mean?',
    ['孕妇慎用', '适合孕妇服用', '*孕妇禁用', '能够防止怀孕'],
    'contraindicated 意为“禁忌的”，即不得使用。“慎用”是 use with caution，医生权衡后仍可使用，两者不能混淆；contra- 也使人想到避孕，但后面的词根不同。',
  ),
  judge(
    'A side effect is the effect for which a drug is prescribed.',
    false,
    'side effect 是副作用，即治疗目的以外的作用。开药所要的效果是 intended effect 或 therapeutic effect。',
  ),
  judge(
    'A drug that is taken orally is swallowed.',
    true,
    'orally 意为“口服”，来自 oral（口的）。与它读音相近的 aurally 与听觉有关；滴耳液若当成口服药，就会闹出事故。',
  ),
])

/**
 * The answers follow from the passages, so an edit to a passage can turn a right option wrong. In
 * the leaflet, one tablet twice a day for seven days gives 2 × 7 = 14, and 7 is what remains when
 * "twice" is missed. Ten minutes before the evening dose counts as almost time for the next one,
 * so the exception after "unless" applies and only the evening tablet is taken. The passages carry
 * their own paragraph markup, and their curly apostrophes don't end the single-quoted strings as
 * straight ones would.
 */
const texts = section('医学短文阅读', [
  material(
    '<p>In the 1840s, a hospital in Vienna had two maternity clinics. In the first, which was run by doctors and their students, far more mothers died of fever than in the second, which was run by midwives. Women begged not to be taken to the first.</p><p>A young physician, Ignaz Semmelweis, ruled out one explanation after another. Then a colleague was cut with a student’s knife during the examination of a dead body, and died of what looked like the same fever. Semmelweis concluded that the doctors, who often came to the mothers straight from the dead, carried something on their hands. He made everybody wash them in a solution of chlorinated lime. Within months, deaths fell sharply.</p><p>Many colleagues were offended rather than convinced. He could not say what it was that the hands carried, and nobody likes to hear that he has harmed his patients.</p>',
    [
      single(
        'What was special about the staff of the first clinic?',
        [
          'They had less training.',
          '*They also examined the dead.',
          'They washed more often.',
          'They cared for older mothers.',
        ],
        '第二段说医生常常从尸体那里直接来到产妇身边。他们受过的训练并不比助产士少，这正是当时的人想不到原因的缘故。',
      ),
      single(
        'In the passage, “ruled out” is closest in meaning to',
        ['wrote down', '*rejected', 'discovered', 'governed'],
        'rule out 意为“排除”：一种解释接一种解释都不成立，他才注意到同事的死。rule 单独使用时是“统治”，所以 governed 是陷阱。',
      ),
      single(
        'Why was the colleague’s death important to Semmelweis?',
        [
          'It left the clinic without a head.',
          'It proved that students were careless.',
          '*It linked the fever to dead bodies.',
          'It made the midwives wash their hands.',
        ],
        '同事被解剖用的刀割伤后，死于相似的热病，可见病因能从尸体传给活人。学生的刀只是经过，重点不在于谁粗心。',
      ),
      single(
        'One reason why his colleagues rejected the idea was that',
        ['deaths did not fall', '*he could not name the cause', 'the solution was expensive', 'he was only a midwife'],
        '末段说他说不出手上带的究竟是什么，那时还没有人知道细菌会致病。死亡人数确实大幅下降，deaths did not fall 与原文相反。',
      ),
    ],
  ),
  material(
    '<p><b>How to take your tablets</b></p><p>Take one tablet twice a day with food for seven days, even if you feel better sooner. If you miss a dose, take it as soon as you remember, unless it is almost time for the next one. Never take two doses together.</p><p>The tablets may make you drowsy. Do not drive until you know how they affect you. If you notice a rash or a swelling of the face, stop taking them and call a doctor at once.</p>',
    [
      single(
        'How many tablets does the whole treatment need?',
        ['7', '*14', '21', '28'],
        '每天两次，每次一片，共七天：2 × 7 = 14。只看到 one tablet 和 seven days，就会漏掉 twice 而选 7。',
      ),
      single(
        'Ten minutes before the evening dose, you notice that you forgot the morning one. What should you do?',
        [
          'Take both tablets at once',
          '*Take only the evening tablet',
          'Wait until the next morning',
          'Add an extra day of double doses',
        ],
        '快到下一次服药的时间，就不补服，也决不能一次服两份。unless 引出的正是这种例外，漏读它就会去补服。',
      ),
      single(
        'Which of these is a reason to call a doctor immediately?',
        ['Feeling sleepy in the afternoon', 'Feeling well after three days', '*A swollen face', 'A missed dose'],
        '面部肿胀可能是严重过敏，要立即停药并联系医生。犯困是说明书预先提到的反应，注意不开车就行；三天后感觉良好，也要把药服完。',
      ),
    ],
  ),
])

/**
 * The wrong numbers come from definite slips, so they have to be worked out again when the stem
 * changes. For the breathing question, (500 − 150) × 12 = 4200 is right. Leaving out the dead
 * space gives 500 × 12 = 6000, counting nothing else gives 150 × 12 = 1800, and adding it gives
 * 650 × 12 = 7800. The reading of 150/95 lies above the limit of 140/90 on purpose: the statement
 * is false because it rests on a single measurement, not because the value is too low.
 */
const body = section('人体与疾病', [
  single(
    '心脏的哪个腔把血液泵入主动脉？',
    ['左心房', '*左心室', '右心房', '右心室'],
    '左心室把含氧的血液泵入主动脉，供应全身，所以它的壁最厚。右心室把血液泵入肺动脉；心房只把血液送进心室。',
  ),
  single(
    '胰岛素由胰岛的哪种细胞分泌？',
    ['α 细胞', '*β 细胞', 'δ 细胞', '腺泡细胞'],
    'β 细胞分泌胰岛素，使血糖降低。α 细胞分泌胰高血糖素，作用正好相反；腺泡细胞分泌的是消化酶，不在胰岛之内。',
  ),
  single(
    '某成年人每分钟呼吸 12 次，潮气量 500 mL，无效腔 150 mL。每分钟的肺泡通气量是多少？',
    ['1800 mL', '*4200 mL', '6000 mL', '7800 mL'],
    '无效腔里的气体不参与交换，要先扣除：(500 − 150) × 12 = 4200（mL）。6000 mL 是肺通气量，忘了扣除；1800 mL 只算了无效腔。',
  ),
  single(
    '病人大出血，血型来不及检验。紧急输注红细胞时，应当选择哪种血型？',
    ['A 型', 'B 型', 'AB 型', '*O 型'],
    'O 型红细胞表面没有 A、B 抗原，受血者的抗体不会攻击它。AB 型的人几乎能接受各种红细胞，却最不适合把红细胞给别人，方向不要弄反。',
  ),
  single(
    '缺铁性贫血的红细胞有什么特点？',
    ['体积大，颜色深', '体积大，颜色正常', '*体积小，颜色浅', '体积和颜色正常'],
    '缺铁使血红蛋白合成不足，红细胞变小、变淡。体积变大见于缺乏叶酸或维生素 B₁₂ 的贫血；急性失血的早期，红细胞的大小和颜色都可以正常。',
  ),
  single(
    '一名青年起初脐周疼痛，数小时后疼痛转移并固定在右下腹，伴有发热。最可能是什么病？',
    ['急性胆囊炎', '急性胰腺炎', '*急性阑尾炎', '急性胃炎'],
    '转移性右下腹痛是急性阑尾炎的典型表现。胆囊炎痛在右上腹，胰腺炎多在上腹并向背部放射；早期只有脐周疼痛时，最容易误认为胃炎。',
  ),
  judge(
    '体检时一次测得血压 150/95 mmHg，就可以诊断为高血压。',
    false,
    '紧张、走动和咖啡都会使血压暂时升高。诊所血压要在不同的日子多次测量，仍然达到 140/90 mmHg 才能诊断；一次偏高应当复测，而不是置之不理。',
  ),
  multiple(
    '良性肿瘤通常有哪些特点？',
    ['*生长缓慢', '*与周围组织界限清楚', '浸润周围组织', '经血液转移', '细胞形态明显异常'],
    '良性肿瘤像一个慢慢长大的球，把周围组织推开。浸润、转移和细胞明显异型是恶性肿瘤的特点；不过良性肿瘤长在颅内等要害处，同样会有危险。',
  ),
  single(
    '肾脏生成尿液的基本单位是什么？',
    ['肾小球', '肾小管', '*肾单位', '集合管'],
    '肾单位由肾小体和肾小管组成，滤过、重吸收和分泌都在其中完成。肾小球只负责滤过，是肾单位的一部分；集合管收集许多肾单位的尿液，不属于肾单位。',
  ),
])

/**
 * The half-life question needs a time that is a whole multiple of the half-life: 18 ÷ 6 = 3
 * halvings take 80 to 40, 20 and 10. The option 20 stops one halving early, 5 goes one too far,
 * and 27 is 80 ÷ 3 rounded. In the emergencies, small conditions in the stem decide the answer.
 * Sugar water is right because the patient is conscious, as the explanation rules out drinking for
 * one who is not, and the burn is described with unbroken skin.
 */
const treatment = section('药物与急救', [
  single(
    '某药的半衰期为 6 小时，此刻的血药浓度为 80 mg/L。不再给药，18 小时后的浓度是多少？',
    ['5 mg/L', '*10 mg/L', '20 mg/L', '27 mg/L'],
    '18 小时是三个半衰期：80 → 40 → 20 → 10。27 是用 80 除以 3，误以为三个半衰期就剩三分之一；20 少算了一个半衰期。',
  ),
  single(
    '注射青霉素后，病人突然面色苍白、呼吸困难、血压下降。首选哪种药物？',
    ['*肾上腺素', '地塞米松', '氯苯那敏', '阿托品'],
    '这是过敏性休克，应当立即肌内注射肾上腺素，它能升高血压并舒张支气管。激素和抗组胺药起效慢，只作辅助；等它们起效，就错过了时机。',
  ),
  single(
    '糖尿病患者注射胰岛素后没有吃饭，出现心慌、出汗和手抖，但神志清楚。首先应当怎么做？',
    ['追加一次胰岛素', '*喝一杯糖水', '做几分钟运动', '平卧，等待好转'],
    '这是低血糖的表现，神志清楚时立即口服糖，十五分钟后复测血糖。胰岛素和运动都会使血糖更低；如果已经昏迷，则不能喂水，以免呛入气管。',
  ),
  single(
    '为成人做心肺复苏时，胸外按压的频率是每分钟多少次？',
    ['60 至 80 次', '80 至 100 次', '*100 至 120 次', '140 至 160 次'],
    '每分钟 100 至 120 次，深度 5 至 6 厘米，每次按压后让胸廓完全回弹。按得太慢，血流不足；太快，心脏来不及充盈。',
  ),
  single(
    '手背刚被热水烫红，皮肤没有破损。首先应当怎么做？',
    ['涂上牙膏或酱油', '用冰块直接冷敷', '*用流动的凉水冲洗', '用纱布紧紧包扎'],
    '流动的凉水能带走热量，减轻损伤和疼痛，一般要冲十五分钟以上。冰块直接接触可能造成冻伤；牙膏和酱油不能降温，还会妨碍医生观察。',
  ),
  judge(
    '上次没有吃完的抗菌药，可以留到下次感冒时自己服用。',
    false,
    '普通感冒多由病毒引起，抗菌药无效。随意使用还会促使细菌耐药，等到真正需要时，药就不灵了。',
  ),
  judge(
    '怀疑小腿骨折时，应当先固定再搬运。',
    true,
    '固定能防止骨折端移动，避免刺伤血管和神经，也能减轻疼痛。只有现场有起火等危险时，才先把人移到安全的地方。',
  ),
])

/**
 * The four figures of the test question come from one table: 90 of 100 patients and 40 of 200
 * healthy people are positive. Sensitivity is 90 ÷ 100 = 90%, specificity is 160 ÷ 200 = 80%, the
 * positive predictive value is 90 ÷ 130, about 69%, and 43% is the share of positives among all,
 * 130 ÷ 300. Changing one count moves several options at once. The last question has one answer
 * only because its stem holds the incidence steady: longer survival then raises the prevalence.
 */
const prevention = section('预防与统计', [
  single(
    '接种疫苗以后获得的免疫，属于哪一种？',
    ['自然主动免疫', '自然被动免疫', '*人工主动免疫', '人工被动免疫'],
    '疫苗由人接种，所以是人工的；抗体由自己的身体产生，所以是主动的。注射抗毒素是直接得到现成的抗体，属于人工被动免疫，见效快却不持久。',
  ),
  multiple(
    '下列哪些疾病可以由蚊子传播？',
    ['*疟疾', '*登革热', '*流行性乙型脑炎', '甲型肝炎', '肺结核'],
    '疟疾、登革热和乙型脑炎分别由按蚊、伊蚊和库蚊等传播，所以清除积水能够预防它们。甲型肝炎经污染的水和食物传播，肺结核经呼吸道传播。',
  ),
  single(
    '要杀灭手术器械上的细菌芽孢，应当采用哪种方法？',
    ['用酒精擦拭', '煮沸五分钟', '用清水反复冲洗', '*高压蒸汽灭菌'],
    '芽孢耐热、耐干燥，普通消毒难以杀灭，高压蒸汽能达到 121 ℃ 以上。酒精和短时间煮沸能杀死一般细菌，却杀不死芽孢，所以只算消毒，不算灭菌。',
  ),
  single(
    '某检验用于 100 名患者，90 人呈阳性；用于 200 名健康人，40 人呈阳性。它的灵敏度是多少？',
    ['43%', '69%', '80%', '*90%'],
    '灵敏度只看患者：90 ÷ 100 = 90%。80% 是特异度，即健康人中呈阴性的比例；69% 是阳性预测值，即 130 名阳性者中真正患病的比例。',
  ),
  single(
    '新药试验采用“双盲”设计，是什么意思？',
    ['两种新药同时接受试验', '每名受试者接受两次治疗', '*受试者和评价者都不知道分组', '由两家互不联系的医院分别试验'],
    '病人知道自己吃的是新药，就会觉得好转；医生知道分组，判断也会偏向。两方都不知道，才能避免期望影响结果。只有受试者不知道，叫单盲。',
  ),
  single(
    '一种新疗法不能治愈某慢性病，却使患者活得更久。发病率不变时，患病率会怎样？',
    ['*上升', '下降', '不变', '变为零'],
    '患病率计算某一时刻所有的患者，新病人照常增加，老病人活得更久，总数就上升。疗法有效而患病率上升，看似矛盾，其实是好消息；发病率只计算新发生的病例。',
  ),
])

/** Asked in papers only. */
export const degreeMedicine = section('医学英语与基础医学', [terms, texts, body, treatment, prevention])
