import { expect, it } from 'vitest'
import type { Region } from '@/features/my/calls'
import { preselect, regionAt, turnedTo } from './regionWheel'

const region = (code: string, name: string, ...children: Region[]): Region => ({ code, name, children })

const provinces = [
  region('11', '北京', region('1101', '北京市', region('110101', '东城'), region('110102', '西城'))),
  region('44', '广东', region('4401', '广州', region('440103', '荔湾')), region('4419', '东莞')),
  region('81', '香港'),
]

const addressIn = (areaCode: string) => ({
  ...regionAt([], [0, 0, 0]),
  parentAreaCode: areaCode.slice(0, 2),
  midParentAreaCode: areaCode.slice(0, 4),
  areaCode,
})

it.each([
  ['a new address begins with the default district', '', [0, 0, 1], '110102'],
  ['the very first district stays', '110101', [0, 0, 0], '110101'],
  ['a whole city gives way to its first district', '4401', [1, 0, 0], '440103'],
  ['a city without districts stays', '4419', [1, 1, 0], '4419'],
  ['a district that the tree lacks stays', '440199', [1, 0, 0], '440199'],
  ['a province that the tree lacks stays', '990101', [0, 0, 0], '990101'],
])('%s', (_, stored, wheel, areaCode) => {
  expect(preselect(provinces, addressIn(stored), 1)).toMatchObject({ wheel, region: { areaCode } })
})

it('keeps the positions that the new columns still have', () => {
  expect(turnedTo(provinces, [1, 0, 1])).toEqual([1, 0, 0])
  expect(turnedTo(provinces, [0, 1, 1])).toEqual([0, 0, 0])
  expect(turnedTo(provinces, [0, 0, 1])).toEqual([0, 0, 1])
  expect(regionAt(provinces, turnedTo(provinces, [2, 1, 1]))).toMatchObject({ parentAreaName: '香港', areaCode: '' })
})
