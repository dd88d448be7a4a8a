import type { Region } from '@/features/my/calls'

/** The positions of the three columns: province, city and district. */
export type Wheel = [number, number, number]

export interface RegionFields {
  parentAreaCode: string
  parentAreaName: string
  midParentAreaCode: string
  midParentAreaName: string
  areaCode: string
  areaName: string
}

/** What each column offers. */
export function columnsAt(provinces: Region[], [province, city]: Wheel): [Region[], Region[], Region[]] {
  const cities = provinces[province]?.children ?? []
  return [provinces, cities, cities[city]?.children ?? []]
}

export function regionAt(provinces: Region[], wheel: Wheel): RegionFields {
  const [province, city, district] = columnsAt(provinces, wheel).map((column, at) => column[wheel[at]!])
  return {
    parentAreaCode: String(province?.code ?? ''),
    parentAreaName: province?.name ?? '',
    midParentAreaCode: String(city?.code ?? ''),
    midParentAreaName: city?.name ?? '',
    areaCode: String(district?.code ?? ''),
    areaName: district?.name ?? '',
  }
}

/** A column that has become too short for its position starts at the top, as do those after it. */
export function turnedTo(provinces: Region[], [province = 0, city = 0, district = 0]: number[]): Wheel {
  const [, cities, districts] = columnsAt(provinces, [province, city, district])
  if (city >= cities.length) return [province, 0, 0]
  return [province, city, district < districts.length ? district : 0]
}

function positionsOf(provinces: Region[], { parentAreaCode, midParentAreaCode, areaCode }: RegionFields): Wheel {
  const find = (column: Region[] | undefined, wanted: string) =>
    column?.findIndex(({ code }) => String(code) === String(wanted)) ?? -1
  const province = find(provinces, parentAreaCode)
  const cities = provinces[province]?.children
  const city = find(cities, midParentAreaCode)
  return [province, city, find(cities?.[city]?.children, areaCode)].map((at) => Math.max(at, 0)) as Wheel
}

/**
 * Where the wheel starts for an address, and the region that is shown for it. One that the tree doesn't know stays as
 * it is; a whole city gives way to its first district.
 */
export function preselect(provinces: Region[], given: RegionFields, defaultDistrict: number) {
  const wheel = given.areaCode ? positionsOf(provinces, given) : turnedTo(provinces, [0, 0, defaultDistrict])
  const region = regionAt(provinces, wheel)
  if (!given.areaCode) return { wheel, region }
  const isKnown = [region.areaCode, region.midParentAreaCode].includes(String(given.areaCode))
  return { wheel, region: isKnown ? { ...region, areaCode: region.areaCode || given.areaCode } : given }
}
