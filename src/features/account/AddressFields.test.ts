import { mount } from '@vue/test-utils'
import { expect, it } from 'vitest'
import AddressFields from './AddressFields.vue'

it.each([
  ['13800000012', '13800000012'],
  ['138****0012', ''],
])('shows %s as "%s" while its field is edited, and keeps it where nothing else is typed', async (phone, edited) => {
  const fields = mount(AddressFields, {
    props: { addr: '', receiver: '', phone, 'onUpdate:phone': (phone: string) => fields.setProps({ phone }) },
    attachTo: document.body,
  })
  const field = fields.get<HTMLInputElement>('input[type=tel]')
  await field.trigger('focus')
  expect(field.element.value).toBe(edited)
  await field.trigger('blur')
  expect(fields.props('phone')).toBe(phone)
})
