import { mount } from '@vue/test-utils'
import { DatePicker } from 'vant'
import { expect, it } from 'vitest'
import DateRow from './DateRow.vue'

it('opens at its day again after another one was picked and cancelled', async () => {
  const row = mount(DateRow, { props: { title: '考试时间', modelValue: '2021-11-06' }, attachTo: document.body })
  await row.get('button').trigger('click')
  const picker = row.getComponent(DatePicker)
  const picked = () => picker.findAll('.van-picker-column__item--selected').map((item) => item.text())
  await picker
    .findAll('li')
    .find((item) => item.text() === '2023')!
    .trigger('click')
  expect(picked()).toEqual(['2023', '11', '06'])

  await picker.get('.van-picker__cancel').trigger('click')
  await row.get('button').trigger('click')
  expect(picked()).toEqual(['2021', '11', '06'])
})
