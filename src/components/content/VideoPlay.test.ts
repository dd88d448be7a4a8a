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

it('goes on where the film broke off, and begins another one at its own place', async () => {
  const { film, video } = play()
  const { element } = video
  element.currentTime = 600
  await video.trigger('timeupdate')
  for (const tries of [1, 2]) {
    await video.trigger('error')
    await film.get('button.middle').trigger('click')
    element.currentTime = 0 // as browsers do when they load
    await video.trigger('timeupdate')
    if (tries === 2) await video.trigger('loadedmetadata')
  }
  expect(element.currentTime).toBe(600)
  film.vm.reload()
  element.currentTime = 0
  await video.trigger('loadedmetadata')
  expect(element.currentTime).toBe(0)
})
