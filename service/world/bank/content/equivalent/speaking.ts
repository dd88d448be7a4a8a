/*
 * Builds one part of a question bank as plain data, computed once when the module loads. Questions
 * are grouped into four sections, and the default export wraps those in an outer section. A
 * question is given as a prompt, four options and a Chinese explanation, with exactly one option
 * opening with an asterisk. The explanation argues for that option and against the distractors, so
 * prompt, asterisk and explanation have to change together. Dialogue prompts pass through a small
 * helper first, while one-sentence prompts are written directly.
 */
import { section, single } from '../../attempts/shiti'

/**
 * Wraps each line in its own paragraph and joins them without a separator, so talk('A: Hi.', 'B:
 * ____') gives '<p>A: Hi.</p><p>B: ____</p>'. Lines are inserted as they stand, so a literal < or
 * & has to be passed as an entity.
 */
const talk = (...lines: string[]) => lines.map((line) => `<p>${line}</p>`).join('')

const completing = section('对话填空', [
  single(
    talk('A: I’m so sorry. I’ve spilt coffee on your notes.', 'B: ____ I have a copy on my computer.'),
    ['You’re welcome.', '*Never mind.', 'With pleasure.', 'That’s right.'],
    '对方道歉，用 Never mind（没关系）回应。You’re welcome 回应的是感谢；With pleasure 表示乐意帮忙，用于答应请求。',
  ),
  single(
    talk('A: Would you mind if I opened the window?', 'B: ____ It’s rather warm in here.'),
    ['Yes, I would.', 'Never mind.', 'I’m afraid so.', '*Not at all.'],
    'mind 意为“介意”，同意对方开窗就要说“不介意”。Yes, I would 是“介意”，与后文“这里挺热”矛盾；Never mind 用来安慰道歉的人。',
  ),
  single(
    talk('A: How did your interview go?', 'B: ____ They offered me the job on the spot.'),
    ['It could have been better.', 'Not as well as I’d hoped.', '*It couldn’t have been better.', 'I’d rather not go.'],
    'couldn’t have been better 意为“不可能更好了”，即非常顺利，与当场录用相符。could have been better 少了否定，意思恰好相反：“本来可以更好”。',
  ),
  single(
    talk(
      'A: I’ve got two tickets for tonight’s concert. Care to join me?',
      'B: ____ I have a report to finish by midnight.',
    ),
    ['*I wish I could.', 'Yes, I’d love to.', 'That sounds great.', 'I don’t care for it.'],
    '后文说明今晚没空，所以要委婉地拒绝。I’d love to 后面若加上 but 才能表示拒绝；I don’t care for it 是“我不喜欢”，既不礼貌，也与理由不符。',
  ),
  single(
    talk('A: Hello. Could I speak to Dr. Chen, please?', 'B: ____', 'A: This is Wang Lin from the city library.'),
    ['Who are you, please?', 'Yes, you could speak to her.', '*Who’s calling, please?', 'I am not Dr. Chen here.'],
    '电话中询问对方身份，用 Who’s calling 或 Who’s speaking。汉语说“你是谁”，直译成 Who are you 却显得生硬，像是在质问。',
  ),
])

/**
 * The last line of each dialogue is the question itself, which is why it has no speaker label.
 * Distractors borrow words from the dialogue, such as watch, chapter, see and believe, so
 * rewording a dialogue can weaken its options. In the taxi item, being faster on foot points to
 * traffic and also excludes a distant destination.
 */
const understanding = section('对话理解', [
  single(
    talk('Man: Shall we take a taxi?', 'Woman: At this hour? We’d be faster on foot.', 'What does the woman mean?'),
    ['Taxis are too expensive.', '*The traffic is heavy.', 'The place is far away.', 'She needs some exercise.'],
    '步行反而更快，说明此刻路上很堵。at this hour 点明原因在于时间，而不是价钱；如果路很远，步行就不会更快。',
  ),
  single(
    talk(
      'Woman: How was the lecture?',
      'Man: I must have looked at my watch twenty times.',
      'What does the man imply?',
    ),
    ['He was late for it.', 'His watch was wrong.', 'It was rather short.', '*He found it boring.'],
    '不停地看表，是盼着讲座早点结束。这类题考言外之意，照字面理解就会选到与手表有关的选项。',
  ),
  single(
    talk(
      'Man: I thought you had finished your thesis.',
      'Woman: If only! My supervisor wants another chapter.',
      'What do we learn about the woman?',
    ),
    [
      'She has finished her thesis.',
      'She wants a new supervisor.',
      '*She still has work to do.',
      'She wrote only one chapter.',
    ],
    'If only 表示与事实相反的愿望：“要是那样就好了！”可见论文还没有写完。把 If only 与 only if（只有）混淆，就会误解整句话。',
  ),
  single(
    talk(
      'Man: Could I borrow your car this weekend?',
      'Woman: I’d say yes, but it’s at the garage with a broken engine.',
      'Why can’t the man have the car?',
    ),
    ['The woman needs it herself.', 'It is parked at her home.', '*It is being repaired.', 'It has just been sold.'],
    '发动机坏了，车在修理厂。garage 既指车库，也指修理厂；只想到车库，就会误以为车锁在家里。',
  ),
  single(
    talk(
      'Woman: Tom says he’ll help us move house on Saturday.',
      'Man: I’ll believe it when I see it.',
      'What does the man think?',
    ),
    ['*Tom may not come.', 'Tom is good at moving.', 'He will see Tom on Saturday.', 'Everybody believes Tom.'],
    '“亲眼看到了我才信”，表示怀疑汤姆会不会来。believe 和 see 都在选项中重复出现，却不表示原来的意思，这是常见的干扰方式。',
  ),
])

/**
 * Two forms are mixed here: the first three prompts put a phrase in bold and ask its meaning, the
 * last three leave a blank. Some distractors are true meanings of the phrase elsewhere, such as
 * “reduced” for “turned down”, so only the sentence excludes them. Where the options carry their
 * own preposition, as in “comply with”, the prompt must not repeat it after the blank.
 */
const words = section('词义辨析', [
  single(
    'She <b>turned down</b> three offers before she accepted the fourth. What does “turned down” mean?',
    ['reduced', '*rejected', 'reviewed', 'requested'],
    'turn down 在这里意为“拒绝”，与 accepted 相对。它还可以指“调低”音量，所以 reduced 很有迷惑性，但工作机会不能“调低”。',
  ),
  single(
    'The new traffic rules will <b>come into effect</b> on May 1. What does “come into effect” mean?',
    ['be made public', 'be tried out', 'have a good result', '*begin to apply'],
    'come into effect 意为“生效”。法规往往先公布、后生效，所以 be made public 不对；effect 单独使用时有“效果”的意思，在这个短语中却没有。',
  ),
  single(
    'Women now <b>account for</b> half of the company’s engineers. What does “account for” mean?',
    ['explain', 'pay for', '*make up', 'depend on'],
    'account for 后面接比例时，意为“占”。它也有“说明原因”的意思，但女性“解释一半的工程师”说不通。',
  ),
  single(
    'The bridge is strong enough to ____ winds of 200 kilometres an hour.',
    ['*withstand', 'withdraw', 'withhold', 'outstand'],
    'withstand 意为“经受住”。withdraw 是“撤回、取款”，withhold 是“扣留、拒绝给予”，开头相同而意思无关，宜连同例句一起记。',
  ),
  single(
    'As the surface of a tooth wears away, it becomes more ____ to cold.',
    ['sensible', 'sensational', '*sensitive', 'senseless'],
    'be sensitive to 意为“对……敏感”。sensible 是“明智的”，与它只差一个词尾，最容易选错；senseless 是“无知觉的”或“无意义的”。',
  ),
  single(
    'Everyone who enters the laboratory must ____ the safety rules.',
    ['complain of', 'compete with', 'consist of', '*comply with'],
    'comply with 意为“遵守”。compete with 是“与……竞争”，complain of 是“抱怨”，consist of 是“由……组成”。',
  ),
])

/**
 * Small details of the prompt settle these answers. The commas around the clause about the report
 * exclude “that”, and “Scarcely” calls for “when” where “No sooner” would call for “than”. If the
 * firm were cutting staff instead of hiring, “consequently” would become correct. The last
 * question alone passes a settings object, with isFree set to false, so keep that argument when
 * moving or copying it.
 */
const structures = section('语法结构', [
  single(
    'Sales have fallen for three months in a row; ____, the firm is hiring more staff.',
    ['consequently', '*nevertheless', 'in other words', 'for this reason'],
    '销售下降，却在招人，前后是转折关系。consequently 和 for this reason 表示结果，只有在“裁员”时才说得通。',
  ),
  single(
    'Scarcely had we sat down ____ the lights went out.',
    ['than', 'then', 'after', '*when'],
    'scarcely … when 意为“刚一……就”。与 than 搭配的是 no sooner，两个句型意思相同，连词却不能互换。',
  ),
  single(
    'Had I known about the delay, I ____ a later train.',
    ['would take', 'had taken', '*would have taken', 'will have taken'],
    'Had I known 等于 If I had known，是与过去事实相反的假设，主句用 would have done。would take 表示与现在相反，时间不对。',
  ),
  single(
    'The report, ____ took six months to write, was read by nobody.',
    ['that', '*which', 'what', 'it'],
    '逗号隔开的是非限制性定语从句，指物用 which。that 不能引导这种从句；用 it 则会出现两个没有连词的句子。',
  ),
  single(
    'The museum is closed on Mondays ____ the Monday is a public holiday.',
    ['*unless', 'because', 'so that', 'as if'],
    '周一闭馆，节假日除外，用 unless（除非）。用 because，闭馆的原因就成了“周一是节假日”，与“每逢周一闭馆”的惯例不符。',
  ),
  single(
    'Not until the guests had left ____ that the soup was still on the stove.',
    ['he remembered', 'he did remember', '*did he remember', 'had remembered he'],
    'Not until 放在句首时，主句要部分倒装，即把助动词提到主语之前。倒装的是主句，从句 the guests had left 保持原来的语序。',
    { isFree: false },
  ),
])

/**
 * The outer section receives the four groups in the order of this array, whatever the order of
 * their declarations above. A new group has no effect until it is added here.
 */
export default section('交际与词汇', [completing, understanding, words, structures])
