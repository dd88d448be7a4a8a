/**
 * Holds the first word book as plain text, one word to a line, which readBook in books.ts cuts
 * into records. Fields are parted by " | " and several meanings by " / ", while "；" stays inside
 * one meaning: abstract gets two entries, assume one. A meaning is its part of speech, a space and
 * a gloss without further spaces, as anything behind a second space is dropped. The position gives
 * the id, abstract being 1001 and accumulate 1002, so a word put in between moves the ids of those
 * behind it. Blank lines inside would become words too.
 */
export const academicWords = `
abstract | ˈæbstrækt | adj. 抽象的 / n. 摘要 | Read the abstract before you read the whole paper. | 读全文之前先读摘要。
accumulate | əˈkjuːmjəleɪt | v. 积累 | Small gains accumulate over the years. | 微小的收获会逐年积累。
adequate | ˈædɪkwət | adj. 足够的，胜任的 | Two hours is adequate for this task. | 完成这项任务两小时足够了。
advocate | ˈædvəkeɪt | v. 提倡，拥护 | Many teachers advocate daily reading. | 许多老师提倡每天阅读。
allocate | ˈæləkeɪt | v. 分配 | We allocate more time to weak subjects. | 我们给薄弱科目分配更多时间。
ambiguous | æmˈbɪɡjuəs | adj. 含糊的，有歧义的 | His answer was too ambiguous to help. | 他的回答太含糊，帮不上忙。
analyse | ˈænəlaɪz | v. 分析 | First analyse why the answer is wrong. | 先分析答案为什么错。
anticipate | ænˈtɪsɪpeɪt | v. 预料，预期 | Nobody could anticipate such a delay. | 谁也料不到会有这样的延误。
arbitrary | ˈɑːbɪtrəri | adj. 任意的，武断的 | The rule seems arbitrary to newcomers. | 在新来的人看来，这条规定很武断。
assess | əˈses | v. 评估 | The panel will assess each proposal. | 评审组将评估每一份方案。
assume | əˈsjuːm | v. 假定；承担 | Do not assume that the data is complete. | 不要假定数据是完整的。
bias | ˈbaɪəs | n. 偏见，偏差 | A small sample may hide a bias. | 小样本可能掩盖偏差。
coherent | kəʊˈhɪərənt | adj. 连贯的 | She gave a coherent account of the study. | 她条理清楚地介绍了这项研究。
compile | kəmˈpaɪl | v. 汇编，编纂 | It took years to compile the dictionary. | 编这部词典花了好几年。
comprehensive | ˌkɒmprɪˈhensɪv | adj. 全面的，综合的 | The report gives a comprehensive review. | 报告作了全面的回顾。
concept | ˈkɒnsept | n. 概念 | An example makes the concept clear. | 举个例子，概念就清楚了。
consensus | kənˈsensəs | n. 共识 | The group reached a consensus at noon. | 小组在中午达成了共识。
constitute | ˈkɒnstɪtjuːt | v. 构成 | Twelve months constitute a year. | 十二个月构成一年。
contradict | ˌkɒntrəˈdɪkt | v. 反驳；与……矛盾 | The new results contradict our theory. | 新的结果与我们的理论相矛盾。
criterion | kraɪˈtɪəriən | n. 标准，准则 | Cost is only one criterion among many. | 成本只是众多标准之一。
crucial | ˈkruːʃl | adj. 至关重要的 | The last month is crucial for revision. | 最后一个月对复习至关重要。
deduce | dɪˈdjuːs | v. 推断 | What can we deduce from this chart? | 从这张图能推断出什么？
derive | dɪˈraɪv | v. 源于；获得 | Many English words derive from Latin. | 许多英语单词源于拉丁语。
diminish | dɪˈmɪnɪʃ | v. 减少，削弱 | Practice will diminish your fear. | 练习会减轻你的恐惧。
distinct | dɪˈstɪŋkt | adj. 不同的；清晰的 | The essay has three distinct parts. | 这篇文章分为三个不同的部分。
elaborate | ɪˈlæbəreɪt | v. 详细阐述 | Could you elaborate on your second point? | 你能详细说说第二点吗？
emerge | ɪˈmɜːdʒ | v. 出现，浮现 | A clear pattern began to emerge. | 一个清晰的规律开始显现。
empirical | ɪmˈpɪrɪkl | adj. 实证的 | The claim lacks empirical support. | 这一说法缺乏实证支持。
enhance | ɪnˈhɑːns | v. 提高，增强 | Good sleep can enhance memory. | 良好的睡眠能增强记忆。
explicit | ɪkˈsplɪsɪt | adj. 明确的 | The instructions are quite explicit. | 说明写得相当明确。
facilitate | fəˈsɪlɪteɪt | v. 促进，使便利 | Short notes facilitate later review. | 简短的笔记便于日后复习。
fluctuate | ˈflʌktʃueɪt | v. 波动 | Prices fluctuate with the seasons. | 价格随季节波动。
fundamental | ˌfʌndəˈmentl | adj. 基本的，根本的 | Logic is fundamental to good writing. | 逻辑是好文章的根本。
hypothesis | haɪˈpɒθəsɪs | n. 假设 | One experiment tested the hypothesis. | 一项实验检验了这个假设。
implement | ˈɪmplɪment | v. 实施 | The city will implement the plan in May. | 该市将在五月实施这项计划。
imply | ɪmˈplaɪ | v. 暗示，意味着 | Silence does not imply agreement. | 沉默并不意味着同意。
incentive | ɪnˈsentɪv | n. 激励，动力 | A bonus is a strong incentive. | 奖金是很强的激励。
inevitable | ɪnˈevɪtəbl | adj. 不可避免的 | Some mistakes are inevitable at first. | 起初有些错误是难免的。
innovation | ˌɪnəˈveɪʃn | n. 创新 | The firm depends on innovation. | 这家公司依靠创新。
integrate | ˈɪntɪɡreɪt | v. 整合，融入 | Try to integrate theory with practice. | 努力把理论与实践结合起来。
interpret | ɪnˈtɜːprɪt | v. 解释；口译 | Readers interpret the poem differently. | 读者对这首诗的解读各不相同。
justify | ˈdʒʌstɪfaɪ | v. 证明……合理 | The results justify the expense. | 结果证明这笔开支是值得的。
mechanism | ˈmekənɪzəm | n. 机制 | The mechanism is still not understood. | 其机制至今仍不清楚。
objective | əbˈdʒektɪv | n. 目标 / adj. 客观的 | Our objective is to finish by June. | 我们的目标是六月前完成。
perspective | pəˈspektɪv | n. 视角，观点 | Travel gives you a new perspective. | 旅行给你新的视角。
phenomenon | fəˈnɒmɪnən | n. 现象 | The phenomenon is common in big cities. | 这种现象在大城市很常见。
premise | ˈpremɪs | n. 前提 | The argument rests on a false premise. | 这个论证建立在错误的前提上。
relevant | ˈreləvənt | adj. 相关的 | Keep only the relevant facts. | 只保留相关的事实。
sustain | səˈsteɪn | v. 维持，支撑 | It is hard to sustain such a pace. | 这样的节奏很难维持。
verify | ˈverɪfaɪ | v. 核实 | Please verify the figures once more. | 请再核实一遍数字。
`
