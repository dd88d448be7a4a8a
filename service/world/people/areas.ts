import { areaList } from '@vant/area-data'
import type { Area } from '@/features/account/calls'
import type { Region } from '@/features/my/calls'

/** A code is as long as its level: 32 is a province, 3201 a city of it, 320106 a district of that. */
const level = (names: Record<string, string>, digits: number): Area[] =>
  Object.entries(names).map(([code, name]) => ({ code: code.slice(0, digits), name }))

const areas = [...level(areaList.province_list, 2), ...level(areaList.city_list, 4), ...level(areaList.county_list, 6)]

const parentOf = ({ code }: Area) => code.slice(0, -2) || '0'

const areasByParent = new Map<string, Area[]>()
for (const area of areas) areasByParent.set(parentOf(area), [...(areasByParent.get(parentOf(area)) ?? []), area])

/** What lies directly below an area; "0" is the whole country. */
export const areasBelow = (code: string) => areasByParent.get(code) ?? []

/** The name of the area that the first digits of a code stand for. */
export const areaName = (code: string, digits: number) =>
  areas.find((area) => area.code === code.slice(0, digits))?.name ?? ''

export const isArea = (code: string) => areas.some((area) => area.code === code)

/** All that lies below an area, level by level. */
export const regionTree = (code: string): Region[] =>
  areasBelow(code).map((area) => ({ ...area, ...(area.code.length < 6 && { children: regionTree(area.code) }) }))
