import { expect, it, vi } from 'vitest'
import { defineComponent, h, nextTick, ref } from 'vue'
import { mountPage } from '@/kit/pages/mountPage'
import DraftPad from './DraftPad.vue'

it('the finger that came last writes, and the hand that rests on the pad leaves no line', async () => {
  const lines: string[] = []
  let from = ''
  const pen = {
    scale() {},
    beginPath() {},
    stroke() {},
    moveTo: (x: number, y: number) => void (from = `${x},${y}`),
    lineTo: (x: number, y: number) => void lines.push(`${from} ${x},${y}`),
  }
  vi.spyOn(HTMLCanvasElement.prototype, 'getContext').mockReturnValue(pen as never)
  HTMLCanvasElement.prototype.setPointerCapture = () => {}

  const pad = ref<InstanceType<typeof DraftPad>>()
  const { wrapper } = mountPage(defineComponent(() => () => h(DraftPad, { ref: pad })))
  pad.value!.open()
  await nextTick()
  const canvas = wrapper.get('canvas').element
  const touch = (type: string, pointerId: number, offsetX: number, offsetY: number) =>
    canvas.dispatchEvent(Object.assign(new Event(type), { pointerId, button: 0, offsetX, offsetY }))

  touch('pointerdown', 1, 90, 90)
  touch('pointerdown', 2, 10, 10)
  touch('pointermove', 2, 20, 10)
  touch('pointermove', 1, 91, 90)
  touch('pointermove', 2, 30, 10)
  touch('pointerup', 2, 30, 10)
  touch('pointermove', 1, 92, 90)
  expect(lines).toEqual(['10,10 20,10', '20,10 30,10'])
})
