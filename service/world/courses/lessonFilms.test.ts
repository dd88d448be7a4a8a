// @vitest-environment node
import { readFileSync } from 'node:fs'
import { expect, test } from 'vitest'
import { chapterTypes } from '@/config/kinds'
import { everyArea, shitisIn } from '../bank/papers/bank'
import { World } from '../world'
import { chaptersOf, courses, videosOf } from './courses'
import { definitionsOf, filmFile, filmNames, films } from './films'
import { filmsAt, filmsOn } from './lessonFilms'

test('a course shows only films on what its exam asks, and no two lessons the same', () => {
  const world = new World('test')
  for (const { id, name, classifyId } of courses(world)) {
    const videos = chaptersOf(world, id).flatMap((chapter) =>
      videosOf(world, chapter.id).map(({ film }) => ({ film, isLesson: chapter.type === chapterTypes.video })),
    )
    // The chapter's type is kept beside each film because only lessons must differ. Other chapters
    // may repeat a film, but theirs must suit the exam too.
    const foreign = videos.filter(({ film }) => !filmsAt(classifyId).includes(film))
    const lessons = videos.filter(({ isLesson }) => isLesson).map(({ film }) => film)
    // A set drops repeats, so a, b, a would be compared with a, b and fail. The name is there to
    // tell which course failed.
    expect({ name, foreign, lessons }).toEqual({ name, foreign: [], lessons: [...new Set(lessons)] })
  }
})

test('the film that explains a question is about what the question asks', () => {
  const explained = everyArea.flatMap((area) =>
    shitisIn(area).flatMap(({ tigan, videoId }) => (videoId ? { tigan, videoId, own: filmsOn(area) } : [])),
  )
  // Without this, an empty list would pass the next check unnoticed.
  expect(explained).not.toEqual([])
  expect(explained.filter(({ videoId, own }) => !own.some((film) => film === videoId))).toEqual([])
})

test.each(filmNames)('the files of %s are as long as its lesson says', (film) => {
  for (const definition of definitionsOf(film)) {
    const file = readFileSync(`service/media/${filmFile(film, definition)}`)
    const header = file.indexOf('mvhd')
    // Counted from the box's name, the time scale stands at byte 16 and the duration at byte 20:
    // 60000 / 1000 is 60 seconds. Zero digits allow a difference below half a second.
    expect(file.readUInt32BE(header + 20) / file.readUInt32BE(header + 16)).toBeCloseTo(films[film].seconds, 0)
  }
})
