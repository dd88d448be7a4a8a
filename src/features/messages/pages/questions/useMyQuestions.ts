import { computed, ref } from 'vue'
import { onLoad } from '@/kit/pages/page'
import { api } from '@/config/api'
import { adCommonTap, type AddWechatPopup } from '@/core/ads/contact'
import { isSelectPackName } from '@/core/edition/edition'
import { useTclass } from '@/core/exam/useTclass'
import { usePageList } from '@/core/loading/usePageList'
import { expectSuccess } from '@/core/loading/withLoading'
import { layer } from '@/core/messages/layer'
import { route } from '@/core/navigation/route'
import { request } from '@/core/requests/request'
import { userCache } from '@/core/storage/userCache'
import { useAdSeat } from '@/components/ads/useAdSeat'
import type { AnswerFormData, FormAnswer } from '@/components/forms/answerForm'
import type { AskedQuestion } from '../../calls'

export const filters = [
  { name: '全部', resolved: '' },
  { name: '待解决', resolved: 'N' },
  { name: '已解决', resolved: 'Y' },
] as const

export const formData: AnswerFormData = {
  model: 1,
  showType: 1,
  items: [{ title: '问题内容', eles: [{ placeholder: '请输入问题内容', maxlength: '500' }] }],
}

/** Opens the place where a question was asked. */
export function openSource({ dataType, dataId, srcDataId, dataItemId }: AskedQuestion) {
  const places: Record<string, string> = {
    ShiTi: `/sub/exam/main/test/test?mode=3&paperType=ShitiCollection&title=试题详情&testLogId=${dataId}&pageType=2`,
    Video: `/sub/course/main/play/playtx?courseId=${srcDataId}&courseItemId=${dataItemId}&dataId=${dataId}`,
    Ebook: `/sub/my/main/read/read?id=${dataItemId}&courseId=${srcDataId}`,
  }
  if (places[dataType]) route.toUrl(places[dataType])
}

export function editSubjects() {
  const page = isSelectPackName(['NUVRA'])
    ? '/pages/nuvra/main/chooseExam/chooseExam'
    : '/sub/exam/main/tclassEdit/tclassEdit'
  route.toUrl(page, { isLogin: true })
}

/** The learner's questions, by subject and state. */
export function useMyQuestions() {
  const filterIdx = ref(0)
  const isAllSubjects = ref(false)

  const { tclassList, tIndex, cExam, tclassChange } = useTclass({
    loadData: () => paging.clearList(),
    loadPageShow() {
      isAllSubjects.value = false
      if (cExam.value.tclassId) void paging.resetList()
    },
  })

  const paging = usePageList({
    url: api.User.MY_QUESTION_DATALIST,
    param: () => ({
      classifyId: cExam.value.classifyId ?? '',
      limit: 10,
      resolved: filters[filterIdx.value]!.resolved,
    }),
    pageKey: 'page',
    sizeKey: 'limit',
    pageSize: 30,
    autoFill: true,
  })

  const subjects = computed(() => [{ name: '全部' }, ...tclassList.value])
  const subjectIdx = computed(() => (isAllSubjects.value ? 0 : tIndex.value + 1))
  const classId = () => (isAllSubjects.value ? cExam.value.classifyId : cExam.value.tclassId) ?? ''

  function chooseSubject(place: number) {
    if (place === subjectIdx.value) return
    const index = place - 1
    isAllSubjects.value = !place
    if (place) tclassChange({ classifyId: tclassList.value[index]!.classifyId, index })
    void paging.resetList()
  }

  function chooseFilter(index: number) {
    filterIdx.value = index
    void paging.resetList()
  }

  return { paging, subjects, subjectIdx, filterIdx, classId, chooseSubject, chooseFilter }
}

interface Asking {
  classId: () => string
  showForm: () => void
  onAsked: () => void
}

/** Enrolled learners ask an expert; all others are told how to become one of them. */
export function useAsking({ classId, showForm, onAsked }: Asking) {
  const authorityShow = ref(false)
  const seatId = isSelectPackName(['KEV', 'NUVRA']) ? 1414 : isSelectPackName(['ZEPTXCX']) ? 1436 : 1346
  const adviser = useAdSeat({ seatId, envId: () => userCache.getExamClass()?.classifyId })
  let isSending = false
  onLoad(adviser.load)

  async function ask() {
    const student = await request.model(api.Exam.USER_IS_STUDENT, { stuClassifyId: classId() })
    if (student?.data === 'Y') showForm()
    else if (isSelectPackName(['LANYUEXUETANG'])) layer.info('你不是学员，无法向专家提问~')
    else authorityShow.value = true
  }

  async function send({ content: { txt = '', imgs } = {} }: FormAnswer) {
    if (!txt.trim()) return layer.info('请填写提问内容！')
    if (isSending) return
    isSending = true
    const about = { classifyId: '', dataType: 'Question', dataId: 0, srcDataId: '0', srcDataItemId: '0' }
    const written = { content: txt, ...(imgs && { imgUrl: imgs.join(',') }) }
    const answer = await expectSuccess('', request.post(api.Course.QUESTION_ADD, { ...about, ...written }))
    isSending = false
    if (!answer) return
    onAsked()
    layer.info('提问成功')
  }

  function addAdviser(popup: AddWechatPopup) {
    if (adviser.items.value[0]?.url) adCommonTap(adviser.seat.value, popup)
    else layer.info('暂无数据')
  }

  return { authorityShow, seatId, ask, send, addAdviser }
}
