/*
 * Plays the learner against the real permission code with no component mounted: a test starts a
 * request, waits until its layer lies in `layers`, closes that with the chosen state, and then
 * compares the returned answer with what was stored. Platform and states live in the shared
 * `profile`, so they are set anew before each test.
 */
import { beforeEach, describe, expect, it } from 'vitest'
import { permissionStates, profile, type PermissionState } from '@/kit/frame/profile'
import { layers } from '@/kit/ui/layers'
import { askPermission, checkPermission, requestPermission } from './permissions'

const camera = 'android.permission.CAMERA'

/**
 * Call it after the request has started but before awaiting it, since the request settles by this
 * close. The question opens inside a queued task, hence the polling.
 */
async function answerDialog(state?: PermissionState) {
  await expect.poll(() => layers).toHaveLength(1)
  layers[0]!.close(state)
}

beforeEach(() => {
  profile.platform = 'android'
  profile.permissions = permissionStates('not determined')
})

describe('requestPermission', () => {
  it.each<[string, PermissionState | undefined, number]>([
    ['granted', 'authorized', 1],
    ['refused for now', 'not determined', 0],
    ['left with the back button', undefined, 0],
    ['refused for good', 'denied', -1],
  ])('tells apart what was %s', async (_, state, answer) => {
    const request = requestPermission(camera)
    await answerDialog(state)
    expect(await request).toBe(answer)
    expect(checkPermission(camera)).toBe(answer === 1)
  })

  it('asks once for two requests at a time, and not at all what is settled', async () => {
    // Both wait in one queue: the first stores "denied", the second finds that and opens no layer,
    // so one answer settles both.
    const requests = [requestPermission(camera), requestPermission(camera)]
    await answerDialog('denied')
    expect(await Promise.all(requests)).toEqual([-1, -1])
    profile.permissions.camera = 'authorized' // changed in the phone's settings
    expect(await requestPermission(camera)).toBe(1)
  })
})

it('asks once for pictures and files where the phone has one permission for both', async () => {
  profile.platform = 'harmonyos'
  const request = requestPermission('android.permission.WRITE_EXTERNAL_STORAGE')
  await answerDialog('authorized')
  expect(await request).toBe(1)
  // Nobody answers a dialog here: this resolves because the storage name was stored as "album".
  expect(await askPermission('album')).toBe('authorized')
})

it('takes a choice of photos on iOS for a permission', async () => {
  profile.platform = 'ios'
  const asked = askPermission('album')
  await answerDialog('limited')
  expect(await asked).toBe('limited')
  expect(() => checkPermission(camera)).toThrow('no Android permissions')
})
