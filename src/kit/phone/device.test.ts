/*
 * Starts a fresh copy of the device module for each simulated phone, then changes the window, the
 * profile or the lock and reads the result through the module's own functions. A start sets the
 * storage, the pointer and the window first and imports last, so whatever is read during loading
 * finds them in place.
 */
import { afterEach, describe, expect, it, vi } from 'vitest'
import type { SystemInfo } from './device'

/** A phone as it starts: with this window, and with what it kept. */
async function startPhone(width: number, height: number, { mouse = false, kept = '' } = {}) {
  // State such as `onLine` lives at module level; without the reset, a second start would get the
  // first phone back.
  vi.resetModules()
  localStorage.setItem('kit:device', kept)
  // Without a mouse only queries that mention "coarse" match; with one, only the others do.
  vi.stubGlobal('matchMedia', (query: string) => ({ matches: query.includes('coarse') !== mouse }))
  Object.assign(window, { innerWidth: width, innerHeight: height })
  return import('./device')
}

// Window sizes may stay changed, because the next start sets both of them.
afterEach(() => {
  vi.unstubAllGlobals()
  localStorage.clear()
})

const sizeOf = ({ windowWidth, windowHeight, orientation }: SystemInfo) => [windowWidth, windowHeight, orientation]

describe('the screen', () => {
  // Both desktop rows expect a frame 56 px lower than the window: 900 gives 844, and 656 gives
  // 600.
  it.each([
    ['a phone', 390, 844, false, [390, 844]],
    ['a frame on a desktop', 1280, 900, true, [390, 844]],
    ['a frame on a low desktop', 1280, 656, true, [390, 600]],
  ])('of %s has swapped sides while it is locked across', async (_, width, height, mouse, [across, along]) => {
    const phone = await startPhone(width, height, { mouse })
    expect(sizeOf(phone.getSystemInfo())).toEqual([across, along, 'portrait'])
    phone.lockOrientation('landscape-primary')
    expect(phone.getSystemInfo()).toMatchObject({ orientation: 'landscape', windowHeight: across })
    phone.unlockOrientation()
    expect(sizeOf(phone.getSystemInfo())).toEqual([across, along, 'portrait'])
  })

  it('stays upright when a locked phone is turned', async () => {
    const phone = await startPhone(390, 844)
    phone.lockOrientation('portrait-primary')
    Object.assign(window, { innerWidth: 844, innerHeight: 390 })
    // Assigning the sizes fires nothing by itself, so the event has to be sent by hand.
    dispatchEvent(new Event('resize'))
    expect(sizeOf(phone.getSystemInfo())).toEqual([390, 844, 'portrait'])
    phone.unlockOrientation()
    expect(sizeOf(phone.getSystemInfo())).toEqual([844, 390, 'landscape'])
  })

  it('does not turn for a keyboard that takes its room from the window', async () => {
    // With the keyboard open the window is 360 by 340, wider than high, and its shape alone would
    // pass for landscape.
    vi.stubGlobal('screen', { orientation: { type: 'portrait-primary', angle: 0 } })
    const phone = await startPhone(360, 640)
    phone.lockOrientation('portrait-primary')
    Object.assign(window, { innerHeight: 340 })
    dispatchEvent(new Event('resize'))
    expect(sizeOf(phone.getSystemInfo())).toEqual([360, 340, 'portrait'])
  })
})

describe('the profile', () => {
  it('is the same phone after a reload, and a new one when what it kept is broken', async () => {
    const first = await startPhone(390, 844)
    first.profile.platform = 'ios'
    // The argument is evaluated before the start overwrites the item, and nothing is awaited after
    // the change of platform, so the profile has to be stored at once.
    const again = await startPhone(390, 844, { kept: localStorage.getItem('kit:device')! })
    expect(again.getSystemInfo()).toMatchObject({ platform: 'ios', brand: 'Apple', deviceId: first.profile.deviceId })
    const other = await startPhone(390, 844, { kept: '{broken' })
    expect(other.getSystemInfo()).toMatchObject({ platform: 'android', deviceId: expect.stringMatching(/^\w{32}$/) })
    expect(other.profile.deviceId).not.toBe(first.profile.deviceId)
  })

  it('takes the phone offline while it runs', async () => {
    const phone = await startPhone(390, 844)
    expect([phone.isOffline(), await phone.getNetworkType()]).toEqual([false, 'wifi'])
    phone.profile.network = 'none'
    expect([phone.isOffline(), await phone.getNetworkType()]).toEqual([true, 'none'])
    // The host isn't empty, so being offline is enough to refuse it.
    await expect(phone.getIp('api.example')).rejects.toThrow('host not found')
  })
})

it('hands only known kinds of addresses to the phone', async () => {
  const phone = await startPhone(390, 844)
  const open = vi.spyOn(window, 'open').mockReturnValue(null)
  // The https address gets as far as `wire`, which has to give nothing for it; the other three
  // match no known scheme.
  for (const url of ['javascript:alert(1)', 'https://elsewhere.example/', 'file:///etc/hosts', 'unknown:x']) {
    await expect(phone.openSystemAddress(url)).rejects.toThrow('no app opens')
  }
  expect(open).not.toHaveBeenCalled()
})
