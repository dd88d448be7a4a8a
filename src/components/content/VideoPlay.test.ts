import { mount } from '@vue/test-utils'
import { expect, it } from 'vitest'
import VideoPlay from './VideoPlay.vue'

function play() {
  const film = mount(VideoPlay, { props: { videoUrl: 'data:video/mp4,' } })
  const video = film.get('video')
  return { film, video, states: () => film.emitted('onPlayStatus')?.flat() }
}

it('tells a first play, and one after the end, from going on', async () => {
  const { video, states } = play()
  for (const event of ['play', 'pause', 'play', 'ended', 'play']) await video.trigger(event)
  expect(states()).toEqual(['start', 'pause', 'play', 'ended', 'start'])
})

it('keeps the chosen speed when it goes on', async () => {
  const { film, video } = play()
  await film.get('.speed').trigger('click')
  await film.findAll('li button')[4]!.trigger('click')
  video.element.playbackRate = 1 // as browsers do when they load
  await video.trigger('play')
  expect(video.element.playbackRate).toBe(1.5)
  expect(film.get('.speed').text()).toBe('倍速1.5x')
})
