import { mount } from '@vue/test-utils'
import { Picker } from 'vant'
import { expect, it } from 'vitest'
import PickerRow from './PickerRow.vue'

it('keeps what was picked when the choices come once more', async () => {
  const choices = ['请选择', '南京市', '苏州市']
  const row = mount(PickerRow, { props: { title: '市', choices, index: 0 }, attachTo: document.body })
  await row.get('button').trigger('click')
  const picker = row.getComponent(Picker)
  await picker.findAll('li')[2]!.trigger('click')
  await row.setProps({ choices: [...choices] })
  await picker.get('.van-picker__confirm').trigger('click')
  expect(row.emitted('choose')).toEqual([[2]])
})

it('stands at the choice that comes to be known while it is open', async () => {
  const row = mount(PickerRow, { props: { title: '学历', choices: [], index: -1 }, attachTo: document.body })
  await row.get('button').trigger('click')
  await row.setProps({ choices: ['大专', '本科'], index: 1 })
  const picker = row.getComponent(Picker)
  expect(picker.get('.van-picker-column__item--selected').text()).toBe('本科')
})
