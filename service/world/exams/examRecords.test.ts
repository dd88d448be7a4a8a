// @vitest-environment node
import { expect, test } from 'vitest'
import { paperTypes } from '@/config/kinds'
import { shitisOf } from '../bank/attempts/attempt'
import { isWritten, type Section } from '../bank/attempts/shiti'
import { lessonsOf } from '../bank/examModel'
import { areasOf, banks, everyArea, shitisIn } from '../bank/papers/bank'
import { papersOf, type Paper } from '../bank/papers/papers'
import { chaptersOf } from '../courses/courses'
import { recordedCourseOf } from '../courses/examCourses'
import { openClasses } from '../courses/openSchedule'
import { teachersFor } from '../courses/teachers'
import { stories } from '../discover/stories'
import { entriesOf } from '../home/homeEntries'
import { activitiesOf } from '../materials/activities'
import { goldMaterialsOf } from '../materials/goldMaterials'
import { cloudHandouts } from '../reading/cloudHandouts'
import { ebooks } from '../reading/ebooks'
import { productsFor } from '../shop/products'
import { World } from '../world'
import { examRecords, mainExam } from './examRecords'
import { daysToExam } from './examTerms'
import { suits } from './families'

/**
 * Keeps an id wherever it isn't at its first place, so [1, 2, 1] gives [1]. A failing test thus
 * shows the ids that clash.
 */
const twice = (ids: number[]) => ids.filter((id, at) => ids.indexOf(id) !== at)

test('no two questions, knowledge points or papers go by the same id', () => {
  const world = new World('ids')
  // Includes the section itself, so that areas and the points on all levels below them are
  // compared in one list.
  const withChildren = (section: Section): Section[] => [section, ...section.children.flatMap(withChildren)]
  expect(twice(everyArea.flatMap(withChildren).map(({ id }) => id))).toEqual([])
  expect(twice(everyArea.flatMap(shitisIn).map(({ id }) => id))).toEqual([])
  // Papers of all banks are joined before the search, so an id shared by two exams counts as a
  // clash too.
  expect(twice(banks.flatMap(({ path }) => papersOf(world, path)).map(({ id }) => id))).toEqual([])
})

test('the countdown ends on the day of the exam, and begins anew the day after', () => {
  const daysLeft = ['2027-03-19', '2027-03-20', '2027-03-21'].map((day) => {
    const world = new World('countdown')
    // The shift is the distance from the real clock to seven in the morning of the wanted day. The
    // text names no zone, so it is read as local time.
    world.clockShift = new Date(`${day}T07:00`).getTime() - Date.now()
    return daysToExam(world, mainExam.path)
  })
  // The exam falls on 20 March: one day left on the 19th, none on the day itself. On the 21st the
  // next date counts, 19 June, which is 90 days away.
  expect(daysLeft).toEqual([1, 0, 90])
})

test.each(examRecords)('$name has papers of every kind that its pages list', ({ path, isNewer }) => {
  const papers = papersOf(new World('papers'), path)
  const { past, chapter, mock, daily, fiveADay, classics, forecast, evaluation } = paperTypes
  // Five-a-day and evaluation papers are demanded of the newer exams only.
  const kinds = [past, chapter, mock, daily, classics, forecast, ...(isNewer ? [fiveADay, evaluation] : [])]
  // Collects the kinds that are missing, so a failure names them.
  expect(kinds.filter((kind) => !papers.some(({ paperType }) => paperType === kind))).toEqual([])
  expect(papers.filter(({ groups }) => !groups.length)).toEqual([])
})

test.each(examRecords)('$name drops no past paper in a new year: somebody may be half-way through', ({ path }) => {
  const pastPapersOn = (day: string) => {
    const world = new World('past')
    world.clockShift = new Date(`${day}T07:00`).getTime() - Date.now()
    // Returning an empty list drops a paper and returning its id keeps it, which filters and maps
    // in one step.
    return papersOf(world, path).flatMap(({ id, paperType }) => (paperType === paperTypes.past ? id : []))
  }
  // Each id offered on the last day of 2026 must still be there a year and a day later. Papers
  // added meanwhile are allowed, since arrayContaining ignores extra ones.
  expect(pastPapersOn('2028-01-01')).toEqual(expect.arrayContaining(pastPapersOn('2026-12-31')))
})

/** What the app's tabs list of an exam, and how much of it makes the tab worth opening. */
const lists: Record<string, [least: number, count: (world: World, path: string) => number]> = {
  entries: [3, (world, path) => entriesOf(world, path, '417').length],
  olderEntries: [3, (world, path) => entriesOf(world, path, '404').length],
  freeLessons: [
    1,
    (world, path) => productsFor(world, path).filter(({ price, skuType }) => !price && skuType === 'Video').length,
  ],
  products: [2, (world, path) => productsFor(world, path).filter(({ price }) => price).length],
  openClasses: [1, (world, path) => openClasses(world).filter(({ classifyId }) => path.startsWith(classifyId)).length],
  materials: [2, (world, path) => activitiesOf(world, path).filter(({ dataState }) => dataState === 'Online').length],
  goldMaterials: [1, (world, path) => goldMaterialsOf(world, path).length],
  stories: [
    1,
    (world, path) =>
      stories(world).filter(({ classifyId }) =>
        examRecords.some(({ family, path: own }) => classifyId === own && suits(family, path)),
      ).length,
  ],
  teachers: [1, (_world, path) => teachersFor(path).length],
  books: [1, (_world, path) => ebooks.filter(({ family }) => suits(family, path)).length],
  handouts: [1, (_world, path) => cloudHandouts.filter(({ family }) => suits(family, path)).length],
}

test.each(examRecords)('$name has something of its own on every tab', ({ path }) => {
  const world = new World('offers')
  // Gathers the names of the lists that stay below their least count, so one run reports all the
  // gaps of an exam instead of stopping at the first.
  const poor = Object.entries(lists).flatMap(([name, [least, count]]) => (count(world, path) < least ? name : []))
  expect(poor).toEqual([])
})

/**
 * The main exam is left out by identity, which works because mainExam is itself an element of
 * examRecords.
 */
const newerExams = examRecords.filter((exam) => exam.isNewer && exam !== mainExam)

test.each(newerExams)('$name has a lesson on each area, and the first ones are required', (exam) => {
  const world = new World('lessons')
  const areas = areasOf(exam.path)
  // Lessons are asked for without a learner, and areas that have none are listed.
  expect(areas.filter((area) => !lessonsOf(world, null, exam, area).length)).toEqual([])
  const required = chaptersOf(world, recordedCourseOf(exam)).filter(({ isRequired }) => isRequired)
  // The recorded course needs one required chapter for each area, so adding an area calls for
  // another required chapter.
  expect(required).toHaveLength(areas.length)
})

test('a paper asks all or nothing about a text, in its order', () => {
  // Gives one list of priorities for each text that the paper uses, with written questions left
  // out.
  const placesIn = (paper: Paper) => {
    const places = new Map<number, number[]>()
    for (const shiti of shitisOf(paper)) {
      const { material, priority } = shiti
      // Appending keeps the order in which the paper asks, so each list shows the priorities of a
      // text's questions as a learner meets them.
      if (material && !isWritten(shiti)) places.set(material.id, [...(places.get(material.id) ?? []), priority])
    }
    return [...places.values()]
  }
  const papers = banks.flatMap(({ path }) => papersOf(new World('texts'), path))
  // Priorities must run 1, 2, 3 without a gap. [1, 3] fails at its second place because a question
  // was skipped, and [2, 1] fails at its first because the order is wrong.
  const broken = papers.filter((paper) =>
    placesIn(paper).some((places) => places.some((place, at) => place !== at + 1)),
  )
  expect(broken.map(({ paperName }) => paperName)).toEqual([])
})

test('what is out of date is asked in its chapter only', () => {
  const papers = banks.flatMap(({ path }) => papersOf(new World('dates'), path))
  const outdated = papers.filter((paper) => shitisOf(paper).some(({ isExpired }) => isExpired))
  // The set reduces the papers to their distinct kinds. Equality with a single kind demands two
  // things: some chapter paper does ask an expired question, and no paper of another kind does.
  // With no expired questions at all the list would be empty and the test would fail.
  expect([...new Set(outdated.map(({ paperType }) => paperType))]).toEqual([paperTypes.chapter])
})
