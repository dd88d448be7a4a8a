import { mount } from '@vue/test-utils'
import { createPinia, setActivePinia } from 'pinia'
import { expect, it } from 'vitest'
import { useSubjectStore } from '@/core/stores/subject'
import OrderOutcome from './OrderOutcome.vue'

it('names the exam of what was bought, where the pages show another', () => {
  setActivePinia(createPinia())
  useSubjectStore().setSubjectExam({ classifyId: '1:103:163:' })
  const steps = [
    { classifyId: '1:103:163:', name: 'QUZO' },
    { classifyId: '1:103:164:', name: 'ACP' },
  ].map((exam) => ({ title: `${exam.name} 题库`, note: '已开放', url: exam.name, exam }))
  const outcome = { text: '订单已支付成功', order: null, firstSteps: steps }
  const notes = mount(OrderOutcome, { props: { outcome } }).findAll('.note')
  expect(notes.map((note) => note.text())).toEqual(['已开放', '已开放，切换到考试“ACP”即可看到'])
})
