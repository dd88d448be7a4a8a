import { openLayer } from '@/kit/ui/layers'
import ChoiceDialog from './ChoiceDialog.vue'
import RestartDialog from './RestartDialog.vue'

/** Resolves with the tapped answer; with nothing when the learner turned away from the question. */
const ask = <Answer extends string>(question: string, answers: Answer[], maskCloses = true) =>
  openLayer<Answer>(ChoiceDialog, { question, answers, maskCloses }).answer

/** A contest can't be begun afresh. */
export const askToContinue = (canRestart = true) =>
  ask('有未完成的测试，是否继续？', canRestart ? ['重新开始', '继续答题'] : ['继续答题'])

/** The older pages have another word for the exam. */
export async function askForMode(exam: '考试模式' | '测试模式' = '考试模式') {
  const answer = await ask('请选择做题模式', ['练习模式', exam])
  return answer && (answer === exam ? 'Exam' : 'Exercise')
}

/** Before a knowledge point that was done to its end begins again. */
export const askToRedo = async ({ maskCloses = true } = {}) =>
  (await ask('重新做题会清空该知识点下的练习记录，是否继续？', ['取消', '确定'], maskCloses)) === '确定'

export const confirmRestart = () => openLayer<true>(RestartDialog, {}).answer
