/**
 * Holds the third word book as text for readBook in books.ts, in the same line format as the
 * academic words. Being third, it starts at id 3001 with abandon, and achieve is 3002; a line
 * added or removed in the middle renumbers those after it. Patient has two meanings parted by " /
 * " and gets two entries, while adapt keeps both senses in one. The example of strong carries
 * markup, which passes unchanged into its record. Spellings also matter beyond this table: the
 * extras in books.ts are found by them, so a respelled word loses its own.
 */
export const generalWords = `
abandon | əˈbændən | v. 放弃；抛弃 | Do not abandon the plan after one bad day. | 不要因为一天不顺就放弃计划。
achieve | əˈtʃiːv | v. 实现，达到 | She worked hard to achieve her goal. | 她为实现目标而努力。
adapt | əˈdæpt | v. 适应；改编 | Children adapt quickly to a new school. | 孩子们很快就能适应新学校。
afford | əˈfɔːd | v. 负担得起 | We cannot afford to waste time. | 我们浪费不起时间。
ambition | æmˈbɪʃn | n. 抱负，雄心 | His ambition is to build bridges. | 他的志向是建造桥梁。
approach | əˈprəʊtʃ | n. 方法 / v. 接近 | Try a different approach to the problem. | 换一种方法来解这道题。
attitude | ˈætɪtjuːd | n. 态度 | A calm attitude helps in an exam. | 平和的心态有助于考试。
available | əˈveɪləbl | adj. 可获得的；有空的 | The results are available online. | 成绩可以在网上查到。
balance | ˈbæləns | n. 平衡；余额 / v. 权衡 | Keep a balance between work and rest. | 要劳逸结合。
benefit | ˈbenɪfɪt | n. 好处 / v. 受益 | You will benefit from an early start. | 早点开始会让你受益。
budget | ˈbʌdʒɪt | n. 预算 | The trip stayed within our budget. | 这次旅行没有超出预算。
candidate | ˈkændɪdət | n. 考生；候选人 | Each candidate needs a photo. | 每位考生都需要一张照片。
challenge | ˈtʃælɪndʒ | n. 挑战 / v. 质疑 | The last question was a real challenge. | 最后一题是真正的挑战。
concentrate | ˈkɒnsntreɪt | v. 集中注意力 | I concentrate best in the morning. | 我早上注意力最集中。
confident | ˈkɒnfɪdənt | adj. 自信的 | He feels confident about the interview. | 他对面试很有信心。
curious | ˈkjʊəriəs | adj. 好奇的 | Stay curious and keep asking why. | 保持好奇，不断追问为什么。
deadline | ˈdedlaɪn | n. 截止日期 | The deadline is next Friday. | 截止日期是下周五。
decline | dɪˈklaɪn | v. 下降；婉拒 | I had to decline the invitation. | 我只好婉拒了邀请。
determine | dɪˈtɜːmɪn | v. 决定，确定 | Habits determine how far you go. | 习惯决定你能走多远。
efficient | ɪˈfɪʃnt | adj. 高效的 | The train is an efficient way to travel. | 火车是高效的出行方式。
encourage | ɪnˈkʌrɪdʒ | v. 鼓励 | My friends encourage me to try again. | 朋友们鼓励我再试一次。
essential | ɪˈsenʃl | adj. 必不可少的 | Water is essential to life. | 水是生命不可缺少的。
estimate | ˈestɪmeɪt | v. 估计 | I estimate that it will take an hour. | 我估计需要一个小时。
evidence | ˈevɪdəns | n. 证据 | There is no evidence for that story. | 那种说法没有证据。
familiar | fəˈmɪliə | adj. 熟悉的 | The street looked familiar to her. | 她觉得这条街很眼熟。
flexible | ˈfleksəbl | adj. 灵活的 | Our working hours are flexible. | 我们的工作时间很灵活。
frequent | ˈfriːkwənt | adj. 频繁的 | Short and frequent reviews work best. | 简短而频繁的复习效果最好。
generous | ˈdʒenərəs | adj. 慷慨的 | He is generous with his time. | 他从不吝惜自己的时间。
gradual | ˈɡrædʒuəl | adj. 逐渐的 | Progress was gradual but steady. | 进步虽慢却很稳定。
guarantee | ˌɡærənˈtiː | v. 保证 / n. 保修 | Talent alone does not guarantee success. | 光有天赋不能保证成功。
hesitate | ˈhezɪteɪt | v. 犹豫 | Do not hesitate to ask for help. | 需要帮助时不要犹豫。
ignore | ɪɡˈnɔː | v. 忽视 | Never ignore a small mistake. | 绝不要忽视小错误。
improve | ɪmˈpruːv | v. 改进，提高 | Reading aloud will improve your accent. | 朗读能改善你的发音。
independent | ˌɪndɪˈpendənt | adj. 独立的 | College made her more independent. | 大学让她更加独立。
journey | ˈdʒɜːni | n. 旅程 | The journey takes three hours by train. | 坐火车全程要三个小时。
maintain | meɪnˈteɪn | v. 保持；维修 | It is cheap to maintain a bicycle. | 保养自行车花钱很少。
motivate | ˈməʊtɪveɪt | v. 激励 | Small wins motivate us to go on. | 小小的胜利激励我们继续前行。
neglect | nɪˈɡlekt | v. 疏忽，忽略 | Do not neglect your health. | 不要忽略你的健康。
obvious | ˈɒbviəs | adj. 明显的 | The obvious answer is not always right. | 显而易见的答案不一定对。
opportunity | ˌɒpəˈtjuːnəti | n. 机会 | Every error is an opportunity to learn. | 每个错误都是学习的机会。
patient | ˈpeɪʃnt | adj. 耐心的 / n. 病人 | Be patient with yourself. | 对自己耐心一点。
persist | pəˈsɪst | v. 坚持；持续 | Those who persist usually arrive. | 坚持的人通常都能到达。
priority | praɪˈɒrəti | n. 优先事项 | Sleep is my first priority tonight. | 今晚睡觉是我的头等大事。
qualify | ˈkwɒlɪfaɪ | v. 取得资格 | She hopes to qualify as an engineer. | 她希望取得工程师资格。
reliable | rɪˈlaɪəbl | adj. 可靠的 | We need a reliable map. | 我们需要一张可靠的地图。
schedule | ˈʃedjuːl | n. 日程表 / v. 安排 | The work is ahead of schedule. | 工作进度比计划提前。
strategy | ˈstrætədʒi | n. 策略 | My strategy is to do easy questions first. | 我的策略是先做容易的题。
strong | strɒŋ | adj. 强壮的；浓的 | A cup of <strong>strong</strong> tea kept him awake. | 一杯浓茶让他保持清醒。
thorough | ˈθʌrə | adj. 彻底的，细致的 | Give your paper a thorough check. | 把试卷仔细检查一遍。
urgent | ˈɜːdʒənt | adj. 紧急的 | Not everything urgent is important. | 紧急的事不一定重要。
volunteer | ˌvɒlənˈtɪə | n. 志愿者 / v. 自愿做 | A volunteer showed us the way. | 一位志愿者给我们指了路。
worthwhile | ˌwɜːθˈwaɪl | adj. 值得的 | The view made the climb worthwhile. | 美景让这次攀登不虚此行。
`
