/**
 * Holds a word list as plain text for a reader elsewhere to take apart. Each line is one entry of
 * five fields split by " | ": the word, its pronunciation, the part of speech with the Chinese
 * meaning, an English sentence, and that sentence in Chinese. Meanings may contain "；" or "，", as
 * those of "acute" and "therapy" do, so the bar is what separates fields, and a bar inside a
 * sentence would shift the rest. The text begins and ends with a line break, so splitting it by
 * lines gives an empty first and last piece. The entries stand in alphabetical order.
 */
export const medicalWords = `
abdomen | ˈæbdəmən | n. 腹部 | She felt a sharp pain in her abdomen. | 她感到腹部一阵剧痛。
acute | əˈkjuːt | adj. 急性的；剧烈的 | He was admitted with an acute infection. | 他因急性感染入院。
allergy | ˈælədʒi | n. 过敏 | Tell the nurse about any drug allergy. | 如有药物过敏，请告诉护士。
anaemia | əˈniːmiə | n. 贫血 | A lack of iron can cause anaemia. | 缺铁会导致贫血。
anatomy | əˈnætəmi | n. 解剖学 | Students learn anatomy in their first year. | 学生在第一年学习解剖学。
antibody | ˈæntibɒdi | n. 抗体 | The test looks for one antibody. | 这项检查检测的是一种抗体。
artery | ˈɑːtəri | n. 动脉 | An artery carries blood away from the heart. | 动脉把血液从心脏送出。
asthma | ˈæsmə | n. 哮喘 | Cold air makes his asthma worse. | 冷空气使他的哮喘加重。
bacteria | bækˈtɪəriə | n. 细菌（复数） | Boiling kills most bacteria. | 煮沸能杀死大多数细菌。
benign | bɪˈnaɪn | adj. 良性的 | The lump turned out to be benign. | 肿块被证实是良性的。
biopsy | ˈbaɪɒpsi | n. 活组织检查 | A biopsy confirmed the diagnosis. | 活检证实了诊断。
cardiac | ˈkɑːdiæk | adj. 心脏的 | She works in the cardiac unit. | 她在心脏科工作。
chronic | ˈkrɒnɪk | adj. 慢性的 | He lives with chronic back pain. | 他长期受慢性背痛困扰。
clinical | ˈklɪnɪkl | adj. 临床的 | The drug is now in clinical trials. | 该药正在进行临床试验。
complication | ˌkɒmplɪˈkeɪʃn | n. 并发症 | Bleeding is a rare complication. | 出血是一种罕见的并发症。
diabetes | ˌdaɪəˈbiːtiːz | n. 糖尿病 | Exercise helps to control diabetes. | 运动有助于控制糖尿病。
diagnosis | ˌdaɪəɡˈnəʊsɪs | n. 诊断 | An early diagnosis saves lives. | 早期诊断能挽救生命。
digest | daɪˈdʒest | v. 消化 | Babies cannot digest some foods. | 婴儿无法消化某些食物。
dose | dəʊs | n. 剂量 | Never take a double dose. | 切勿服用双倍剂量。
epidemic | ˌepɪˈdemɪk | n. 流行病 | The epidemic ended in spring. | 这场流行病在春天结束了。
fatigue | fəˈtiːɡ | n. 疲劳 | Long shifts lead to fatigue. | 长时间值班会导致疲劳。
fracture | ˈfræktʃə | n. 骨折 | The picture shows a fracture of the wrist. | 片子显示腕部骨折。
hormone | ˈhɔːməʊn | n. 激素 | Insulin is a hormone. | 胰岛素是一种激素。
hygiene | ˈhaɪdʒiːn | n. 卫生 | Hand hygiene prevents infection. | 手部卫生可以预防感染。
immune | ɪˈmjuːn | adj. 免疫的 | Sleep supports the immune system. | 睡眠有益于免疫系统。
infection | ɪnˈfekʃn | n. 感染 | Keep the wound dry to avoid infection. | 保持伤口干燥以免感染。
inflammation | ˌɪnfləˈmeɪʃn | n. 炎症 | Ice can reduce the inflammation. | 冰敷可以减轻炎症。
inject | ɪnˈdʒekt | v. 注射 | The nurse will inject the drug slowly. | 护士会缓慢地注射这种药。
kidney | ˈkɪdni | n. 肾 | Each kidney filters the blood. | 每个肾都在过滤血液。
liver | ˈlɪvə | n. 肝 | Alcohol damages the liver. | 酒精会损害肝脏。
malignant | məˈlɪɡnənt | adj. 恶性的 | Not every tumour is malignant. | 并非所有肿瘤都是恶性的。
metabolism | məˈtæbəlɪzəm | n. 新陈代谢 | Our metabolism slows with age. | 新陈代谢随年龄增长而减慢。
nausea | ˈnɔːziə | n. 恶心 | The tablets may cause nausea. | 这种药片可能引起恶心。
nerve | nɜːv | n. 神经 | The swelling presses on a nerve. | 肿胀处压迫了神经。
nutrition | njuˈtrɪʃn | n. 营养 | Good nutrition speeds recovery. | 良好的营养能加快康复。
obesity | əʊˈbiːsəti | n. 肥胖 | Sugary drinks add to obesity. | 含糖饮料会加剧肥胖。
physician | fɪˈzɪʃn | n. 内科医生 | Ask your physician before you stop. | 停药前请咨询医生。
pneumonia | njuːˈməʊniə | n. 肺炎 | His cough developed into pneumonia. | 他的咳嗽发展成了肺炎。
prescribe | prɪˈskraɪb | v. 开处方 | Only a doctor may prescribe it. | 只有医生才能开这种药。
prognosis | prɒɡˈnəʊsɪs | n. 预后 | With treatment the prognosis is good. | 经过治疗，预后良好。
pulse | pʌls | n. 脉搏 | Her pulse is slow but regular. | 她的脉搏缓慢但规律。
respiratory | rəˈspɪrətri | adj. 呼吸的 | Smoke harms the respiratory tract. | 烟雾会伤害呼吸道。
sterile | ˈsteraɪl | adj. 无菌的 | Cover the cut with a sterile dressing. | 用无菌敷料盖住伤口。
surgery | ˈsɜːdʒəri | n. 外科手术 | He walked two days after surgery. | 术后两天他就能走路了。
symptom | ˈsɪmptəm | n. 症状 | Fever is often the first symptom. | 发热往往是最早的症状。
therapy | ˈθerəpi | n. 疗法，治疗 | The therapy lasts six weeks. | 这个疗程持续六周。
tissue | ˈtɪʃuː | n. 组织 | Healthy tissue heals quickly. | 健康的组织愈合得很快。
transplant | ˈtrænsplɑːnt | n. 移植 | She is waiting for a heart transplant. | 她在等待心脏移植。
vaccine | ˈvæksiːn | n. 疫苗 | The vaccine must be kept cold. | 这种疫苗必须冷藏。
vein | veɪn | n. 静脉 | Blood is taken from a vein in the arm. | 血液从手臂的静脉抽取。
`
