/*
 * Loads the learner's student card into a form, checks it and saves it whole. `stuCardInfo` keeps
 * the card as the service gave it, while `form` holds what the learner edits; the check needs
 * both, to know which values were there before. The list of degrees is loaded alongside and
 * supplies the degree when none has been chosen. After a save the learner's record is refreshed
 * and the page closes.
 */
import { computed, reactive, ref, shallowRef } from 'vue'
import { onLoad } from '@/kit/pages/page'
import { api } from '@/config/api'
import { test } from '@/core/formats/inputChecks'
import { usePageRefusal } from '@/core/loading/usePageRefusal'
import { layer } from '@/core/messages/layer'
import { useLeave } from '@/core/navigation/useLeave'
import { isLost } from '@/core/requests/isLost'
import { request } from '@/core/requests/request'
import type { DictEntry } from '@/features/account/calls'
import { loadEducations } from '@/features/account/education'
import { loginHelper } from '@/features/account/loginHelper'
import { phoneRules, useFormCheck, type Rule } from '@/features/account/useFormCheck'
import type { ExamExperience, StudentCard, StudyExperience } from '../../calls'
import { useSave } from './useSave'

/** Hours a day, by halves. */
export const studyTimeList = Array.from({ length: 48 }, (_, at) => (at + 1) / 2)

/**
 * A function and not a constant, so that each row is an object of its own and editing one leaves
 * the others alone.
 */
export const newStudyRow = (): StudyExperience => ({ startDate: '', endDate: '', schoolName: '' })
export const newExamRow = (): ExamExperience => ({ examDate: '', examName: '' })

/**
 * Gives every field a value, so assigning the result to the form leaves nothing over from an
 * earlier card. A study time that is missing, zero or not a number becomes 0.5, the first of the
 * list. An empty list becomes one blank row to fill in.
 */
const formOf = (card: StudentCard) => ({
  realName: card.decryptRealName ?? '',
  identityCard: card.hideIdentityCard ?? '',
  phone: card.decPhone ?? '',
  xueli: card.xueli ?? '',
  studyTime: Number(card.studyTime) || studyTimeList[0]!,
  zhuanye: card.zhuanye ?? '',
  englishLevel: card.englishLevel ?? '',
  zhuanyeLevel: card.zhuanyeLevel ?? '',
  practiceExpr: card.practiceExpr ?? '',
  studyExprList: card.studyExprList?.length ? card.studyExprList : [newStudyRow()],
  examExprList: card.examExprList?.length ? card.examExprList : [newExamRow()],
})

export function useStudentCard() {
  const leave = useLeave()
  const save = useSave()
  const state = ref<'loading' | 'failed'>()
  const refusal = usePageRefusal()
  const stuCardInfo = shallowRef<StudentCard>({})
  const form = reactive(formOf({}))
  const eduList = shallowRef<DictEntry[]>([])
  // Until a degree is chosen the first of the list counts as chosen, and `send` sends that one. It
  // is empty as long as the list hasn't come.
  const xueli = computed(() => form.xueli || (eduList.value[0]?.id ?? ''))

  /** The card is saved whole, so without the stored one there is no form: it would wipe what it doesn't show. */
  async function load() {
    state.value = 'loading'
    // Not awaited, so the card doesn't wait for the degrees.
    void loadEduList()
    const { resultCode, resultMsg, model } = await request.post(api.User.STU_LOAD_INFO, {})
    refusal.value = isLost(resultCode) ? undefined : resultMsg
    state.value = resultCode === 'SUCCESS' ? undefined : 'failed'
    stuCardInfo.value = model ?? {}
    // The fields are copied into the same reactive object, because the page and the check hold on
    // to it.
    Object.assign(form, formOf(stuCardInfo.value))
  }
  onLoad(load)

  async function loadEduList() {
    eduList.value = await loadEducations()
  }

  async function offerEduList() {
    await loadEduList()
    // Only the learner's own request for the list reports that it is empty; the one made while
    // loading stays silent.
    if (!eduList.value.length) layer.info('网络出错了，请重试')
  }

  // An identity number that the card already had comes masked, so its format isn't checked; a
  // stored phone skips its rules too. `every` holds for an empty list, so a learner with nothing
  // to enter can remove the blank row and still pass.
  const { check: verifyFlg } = useFormCheck((): Rule[] => [
    [form.realName !== '', '请输入真实姓名'],
    [form.identityCard !== '', '请输入身份证号码'],
    [Boolean(stuCardInfo.value.hideIdentityCard) || test.isIdentityCard(form.identityCard), '身份证号码格式不正确'],
    ...(stuCardInfo.value.decPhone ? [] : phoneRules(form.phone)),
    [
      form.studyExprList.every((row) => row.startDate && row.endDate && row.schoolName),
      '学习经历录入不完整，请移除或者补全相关项',
    ],
    [form.examExprList.every((row) => row.examDate && row.examName), '考试经历录入不完整，请移除或者补全相关项'],
  ])

  function send() {
    const { studyExprList, examExprList, ...fields } = form
    const lists = { studyExpr: JSON.stringify(studyExprList), examExpr: JSON.stringify(examExprList) }
    // `xueli` must come after the fields, as it replaces the form's own value, which may be empty,
    // with the degree that counts as chosen.
    return request.post(api.User.STU_DO_SAVE, { ...fields, ...lists, xueli: xueli.value })
  }

  async function stuDoSave() {
    if (!verifyFlg() || !(await save(send))) return
    void loginHelper.refreshLearner()
    layer.info('保存成功')
    // The page stays for two seconds, so that the message can be read.
    setTimeout(leave, 2000)
  }

  // Ids are compared as text, so 3 matches "3". The result is -1 while the list is empty or lacks
  // the degree.
  const eduIdx = computed(() => eduList.value.findIndex(({ id }) => String(id) === String(xueli.value)))
  return { state, load, stuCardInfo, form, eduList, eduIdx, offerEduList, stuDoSave }
}
