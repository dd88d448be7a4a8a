import type { Component } from 'vue'
import { leaveForeground } from '@/kit/phone/app'
import { levels, openLayer } from '../../ui/layers'

/** Brings another app, or the phone's settings, to the front and gives its answer: undefined when the learner went back. */
export async function openOtherApp<Answer>(screen: Component, props: Record<string, unknown> = {}) {
  const comeBack = leaveForeground()
  try {
    return await openLayer<Answer>(screen, props, { z: levels.phone, ofPage: false }).answer
  } finally {
    comeBack()
  }
}
