/*
 * Turns the flat chapter list of a course into the nested rows that a catalogue shows to a
 * learner, or to nobody in particular when the viewer is null. A row starts with blank fields and
 * zero progress, and the entry of `details` for its kind then overwrites what it knows better.
 * `treeOf` nests the rows under their headings and leaves it to its callers how many rows a
 * chapter yields: `catalogOf` gives one or none, `replayCatalogOf` one for each video. The opened
 * materials are the only state kept here, written by `noteOpened` and read back for the finish
 * mark of material rows.
 */
import { chapterTypes } from '@/config/kinds'
import type { ChapterNode, ChapterType, Ware } from '@/features/course/calls'
import { isGivenUp, isTaken, latestAmong, type PaperLog } from '../bank/attempts/attempt'
import { allLogsOf, logsOf } from '../bank/attempts/ownLogs'
import { paperOf } from '../bank/papers/papers'
import { contestOf } from '../contests/contests'
import type { Learner } from '../people/people'
import { handoutAddress } from '../reading/handouts'
import { timeText } from '../time'
import { records, type World } from '../world'
import { chaptersOf, hasReplay, livePlanOf, rowStatusOf, scheduleText, videosOf } from './courses'
import type { Chapter } from './outline'
import { chapterProgress, inFull, shareOf, videoProgress, type Progress } from './watching'

type Viewer = Learner | null

/**
 * `isOpened` compares only the material, so it relies on the learner passed to this call to narrow
 * the rows to their own.
 */
const openedMaterials = records<{ id: number; learnerId: number; materialId: number }>('openedMaterials')

const isOpened = (world: World, learner: Viewer, id: number) =>
  openedMaterials(world, learner).some(({ materialId }) => materialId === id)

/** A material counts as studied once it was opened. */
export function noteOpened(world: World, learner: Learner, materialId: number) {
  // The check keeps one row for each learner and material, however often it is opened.
  if (!isOpened(world, learner, materialId)) openedMaterials(world).add({ learnerId: learner.id, materialId })
}

/**
 * Goes by truthiness, so a count works too: no wares give 'N', two give 'Y'.
 */
const yesNo = (is: unknown) => (is ? 'Y' : 'N')

/**
 * The percentage is rounded, 0.456 to 46, while the finish mark comes from `isFinished` alone. A
 * row may thus show a high percentage and still be 'N'.
 */
const watched = (progress: Progress) =>
  ({
    duration: progress.length,
    studyDuration: progress.studied,
    userStudyDuration: progress.studied,
    progress: Math.round(shareOf(progress) * 100),
    isFinish: yesNo(progress.isFinished),
  }) as const

/** What each kind of chapter adds to its row. */
const details: Record<ChapterType, (world: World, learner: Viewer, chapter: Chapter) => Partial<ChapterNode>> = {
  [chapterTypes.heading]: () => ({}),
  [chapterTypes.video]: (world, learner, chapter) => watched(chapterProgress(world, learner, chapter)),
  [chapterTypes.paper](world, learner, { resourceId }) {
    // A paper chapter must name a paper that exists, or reading its groups throws.
    const paper = paperOf(world, resourceId)!
    // A log with an `actId` was written in a contest, so the same paper taken there doesn't count
    // for this row.
    const isOwn = ({ dataId, actId }: PaperLog) => dataId === resourceId && !actId
    const latest = latestAmong(logsOf(world, learner).filter(isOwn))
    // The title is the number of questions: groups of 20 and 5 give '25'. The finish mark asks for
    // some taken log, not for the latest, so a later attempt left open doesn't undo it.
    return {
      builderTitle: String(paper.groups.flatMap(({ stIds }) => stIds).length),
      paperType: paper.paperType,
      paperLogId: latest?.id ?? 0,
      workState: latest?.workState ?? '',
      isFinish: yesNo(allLogsOf(world, learner).some((log) => isOwn(log) && isTaken(log))),
    }
  },
  [chapterTypes.material]: (world, learner, { resourceId }) => ({
    isFinish: yesNo(isOpened(world, learner, resourceId)),
  }),
  [chapterTypes.live](world, learner, chapter) {
    const plan = livePlanOf(world, chapter.id)!
    return {
      ...watched(chapterProgress(world, learner, chapter)),
      builderTitle: scheduleText(plan),
      zhiboStatus: rowStatusOf(world, plan),
      zhiboPlatform: plan.platform,
    }
  },
  [chapterTypes.test](world, learner, { resourceId }) {
    const { start, end, papers } = contestOf(world, resourceId)!
    // Each paper of the contest needs an ended log of its own that wasn't given up. With two
    // papers and one ended, the row stays 'N'.
    const ended = allLogsOf(world, learner).filter(
      (log) => log.actId === resourceId && log.workState === 'End' && !isGivenUp(log),
    )
    // Both ends belong to the running state: with start 1000 and end 2000, 999 gives '1', 1000 and
    // 2000 give '2', 2001 gives '3'.
    return {
      startDate: timeText(new Date(start)).slice(0, 16),
      endDate: timeText(new Date(end)).slice(0, 16),
      actState: world.ms < start ? '1' : world.ms <= end ? '2' : '3',
      isFinish: yesNo(papers.every(({ id }) => ended.some(({ dataId }) => dataId === id))),
    }
  },
}

/** A chapter as catalogues show it to a learner, without those below it. */
export const nodeOf = (world: World, learner: Viewer, chapter: Chapter): ChapterNode => ({
  id: chapter.id,
  parentId: chapter.parentId,
  chapterTitle: chapter.title,
  chapterType: chapter.type,
  resourceId: chapter.resourceId,
  isRequired: yesNo(chapter.isRequired),
  isMaterial: yesNo(chapter.wares.length),
  suo: chapter.isLocked,
  builderTitle: '',
  paperLogId: 0,
  workState: '',
  ...watched({ length: 0, studied: 0, isFinished: false }),
  ...details[chapter.type](world, learner, chapter),
  children: [],
})

/** The tree of these chapters with the rows that `rowsOf` makes of each. A heading with none below it is left out. */
function treeOf(world: World, learner: Viewer, all: Chapter[], rowsOf: (chapter: Chapter) => ChapterNode[]) {
  // Starts from parent 0 and keeps the order of `all`. A chapter whose parent isn't in `all` is
  // never reached.
  const below = (id: number): ChapterNode[] =>
    all
      .filter(({ parentId }) => parentId === id)
      .flatMap((chapter) => {
        if (chapter.type !== chapterTypes.heading) return rowsOf(chapter)
        // The children are built first, so a heading that holds only empty headings disappears as
        // well.
        const children = below(chapter.id)
        return children.length ? { ...nodeOf(world, learner, chapter), children } : []
      })
  return below(0)
}

/** The catalogue of a course: all of it, or the chapters of one kind under their headings. */
export const catalogOf = (world: World, learner: Viewer, courseId: number, type?: ChapterType) =>
  treeOf(world, learner, chaptersOf(world, courseId), (chapter) =>
    !type || chapter.type === type ? [nodeOf(world, learner, chapter)] : [],
  )

/** One row for each video of a finished class; those of one class share its id. Who attended it has seen them all. */
export function replayCatalogOf(world: World, learner: Viewer, courseId: number) {
  // Headings stay in though they have no plan, since `treeOf` finds the classes through them. It
  // drops those left empty.
  const held = chaptersOf(world, courseId).filter(({ id, type }) => {
    const plan = livePlanOf(world, id)
    return type === chapterTypes.heading || (plan && hasReplay(world, plan))
  })
  return treeOf(world, learner, held, (chapter) => {
    const node = nodeOf(world, learner, chapter)
    const videos = videosOf(world, chapter.id)
    return videos.map((video, at) => {
      const progress = videoProgress(world, learner, video)
      // The order of the spreads matters: the figures of the single video must replace those of
      // the whole class. A class with two videos gives two rows, numbered 1 and 2, and one with a
      // single video keeps its plain title.
      return {
        ...node,
        ...watched(node.isFinish === 'Y' ? inFull(progress) : progress),
        chapterTitle: videos.length > 1 ? `${chapter.title}（${at + 1}）` : chapter.title,
        resourceId: video.id,
      }
    })
  })
}

/**
 * A node with an empty list counts as a leaf. `treeOf` drops childless headings, so the leaves of
 * a catalogue are its chapters proper.
 */
export const leavesOf = (nodes: ChapterNode[]): ChapterNode[] =>
  nodes.flatMap((node) => (node.children?.length ? leavesOf(node.children) : node))

export const waresOf = ({ wares }: Chapter): Ware[] => wares.map((name) => ({ name, url: handoutAddress(name, 'pdf') }))

/** The courseware of a course, under the chapters that have some. */
export const coursewareOf = (world: World, courseId: number): Ware[] =>
  chaptersOf(world, courseId)
    .filter(({ wares }) => wares.length)
    .map((chapter) => ({ name: chapter.title, url: '', itemResponseList: waresOf(chapter) }))
