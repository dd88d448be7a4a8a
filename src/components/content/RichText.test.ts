import { flushPromises, mount } from '@vue/test-utils'
import { beforeEach, expect, it, vi } from 'vitest'
import { previewImage } from '@/kit/media/media'
import RichText from './RichText.vue'

vi.mock('./cleanHtml', () => ({ cleanHtml: (html: string) => html })) // it is tested in a real browser
vi.mock('@/kit/media/media', () => ({ previewImage: vi.fn() }))

const html = '<p>合同 <a href="https://quzo.example" d-id="7">要约</a><img src="http://a/1"><img src="http://a/2"></p>'

beforeEach(() => void vi.mocked(previewImage).mockClear())

it('shows the plain text until the markup can be cleaned', async () => {
  const text = mount(RichText, { props: { html } })
  expect(text.text()).toBe('合同 要约')
  expect(text.find('img').exists()).toBe(false)
  await flushPromises()
  expect(text.findAll('img')).toHaveLength(2)
})

it('hands over what a link holds, and leads nowhere', async () => {
  const text = mount(RichText, { props: { html } })
  await flushPromises()
  const tap = new MouseEvent('click', { bubbles: true, cancelable: true })
  text.get('a').element.dispatchEvent(tap)
  expect(text.emitted('linkTap')).toEqual([[{ href: 'https://quzo.example', 'd-id': '7' }]])
  expect(tap.defaultPrevented).toBe(true)
})

it('previews the tapped picture among all of the text', async () => {
  const text = mount(RichText, { props: { html } })
  await flushPromises()
  await text.findAll('img')[1]!.trigger('click')
  expect(previewImage).toHaveBeenCalledWith(['http://a/1', 'http://a/2'], 1)
})
