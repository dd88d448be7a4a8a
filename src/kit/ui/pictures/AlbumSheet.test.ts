import { flushPromises, mount } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import AlbumSheet from './AlbumSheet.vue'

const pictures = ['a', 'b', 'c'].map((text) => new Blob([text]))
vi.mock('./samplePictures', () => ({ samplePictures: async () => pictures }))

it('gives what stays chosen, in the order of the taps', async () => {
  const stubs = { Popup: { template: '<div><slot /></div>' } }
  const album = mount(AlbumSheet, { props: { count: 3 }, global: { stubs } })
  await flushPromises()
  for (const at of [2, 0, 1, 0]) await album.findAll('li button')[at]!.trigger('click')
  await album.get('.done').trigger('click')
  const [given] = album.emitted<[Blob[]]>('close')![0]!
  expect(given.map((picture) => pictures.indexOf(picture))).toEqual([2, 1])
})
