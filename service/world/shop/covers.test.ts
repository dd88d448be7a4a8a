/*
 * Draws the covers of each exam's products and materials and compares the pictures themselves,
 * since different addresses could still draw the same image.
 */
import { expect, test } from 'vitest'
import { drawn } from '../../pictures/pictures'
import { examRecords } from '../exams/examRecords'
import { activitiesOf } from '../materials/activities'
import { activityRow } from '../materials/descriptions'
import { goldMaterialsOf } from '../materials/goldMaterials'
import { World } from '../world'
import { coverOf, productsFor, productsOfType } from './products'

const world = new World('covers')

function pictureAt(address: string) {
  const { pathname, searchParams } = new URL(address)
  return String(drawn(pathname.slice(pathname.indexOf('drawn/')), searchParams)!.body)
}
const wordless = (picture: string) => picture.replace(/<text.*?<\/text>/g, '')

test.each(examRecords)('nobody mistakes a product or a material of $title for another by its cover', ({ path }) => {
  // Products, gold materials and activities go into one list, so a match between two kinds fails
  // as well.
  const covers = [
    ...productsFor(world, path).map(coverOf),
    ...goldMaterialsOf(world, path).map(({ imgUrl }) => imgUrl),
    ...activitiesOf(world, path).map((activity) => activityRow(world, null, activity).actImg),
  ].map(pictureAt)
  expect(new Set(covers).size).toBe(covers.length)

  // Without their words, only neighbours in the list must differ; covers further apart may look
  // alike. The last has no neighbour and passes.
  const looks = productsOfType(world, path).map((sku) => wordless(pictureAt(coverOf(sku))))
  expect(looks.filter((look, at) => look === looks[at + 1])).toEqual([])
})
