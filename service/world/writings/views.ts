import type { AskedQuestion } from '@/features/messages/calls'
import type { CourseNote, Related, UserNote, UserQuestion } from '@/features/notes/calls'
import { shitiOf } from '../bank/papers/bank'
import { chapterOf, courseOf, videoOf } from '../courses/courses'
import type { Learner } from '../people/people'
import { cloudHandoutOf } from '../reading/cloudHandouts'
import { chaptersIn, ebookOf } from '../reading/ebooks'
import { wayDown } from '../reading/traces'
import type { World } from '../world'
import type { Note } from './notes'
import { isResolved, threadOf, type Question } from './questions'
import { homeOf, kindOf, type Anchor } from './writing'

/** A public lecture bears one name twice. */
const placeName = (...names: (string | undefined)[]) => [...new Set(names.filter(Boolean))].join(' · ')

function describe(world: World, anchor: Anchor): Pick<Related, 'type' | 'typeDesc' | 'relatedName' | 'chapterType'> {
  const { dataType: type, dataId, srcDataId } = anchor
  if (type === 'Shiti' || type === 'Correction') {
    return { type, typeDesc: type === 'Shiti' ? '试题' : '批改', relatedName: shitiOf(dataId)?.tigan ?? '' }
  }
  if (type === 'Video') {
    const lesson = chapterOf(world, anchor.srcDataItemId)
    const relatedName = placeName(courseOf(world, srcDataId)?.name, lesson?.title)
    return { type, typeDesc: '课程', relatedName, chapterType: lesson?.type }
  }
  if (type === 'EBook') {
    const book = ebookOf(srcDataId)
    const chapter = chaptersIn(book?.chapters ?? []).find(({ id }) => id === dataId)
    return { type, typeDesc: '云阅读', relatedName: placeName(book?.name, chapter?.name) }
  }
  if (type === 'Ebook') {
    const handout = cloudHandoutOf(srcDataId)
    const section = wayDown(handout?.items ?? [], dataId).at(-1)
    // The newer pages know no handouts.
    return { type: 'Authority', typeDesc: '云讲义', relatedName: placeName(handout?.name, section?.title) }
  }
  return { type: 'Authority', typeDesc: '专家', relatedName: '' }
}

const relatedTo = (world: World, anchor: Anchor): Related => ({
  ...describe(world, anchor),
  relatedId: homeOf(anchor),
  relatedSrcId: anchor.srcDataItemId,
  dataId: anchor.dataId,
})

export function toQuestion(world: World, learner: Learner | null, question: Question): UserQuestion {
  const mine = ({ learnerId }: { learnerId: number }) => (learnerId === learner?.id ? 'Y' : 'N')
  const { author, headImg, answers } = threadOf(world, question)
  return {
    ...relatedTo(world, question),
    quesId: question.id,
    author,
    questionHeadImg: headImg,
    me: mine(question),
    content: question.content,
    imgUrl: question.imgUrl,
    attachUrl: question.attachUrl,
    datetime: question.time,
    replyData: answers.map((reply) => ({
      id: reply.id,
      quesId: reply.quesId,
      author: reply.author,
      toAuthor: reply.toAuthor,
      replyHeadImg: reply.headImg,
      me: mine(reply),
      content: reply.content,
      imgUrl: reply.imgUrl,
      datetime: reply.time,
    })),
  }
}

/** Each page that lists notes has its own names for the author and the stem. */
export function toNote(world: World, note: Note, { nickName, headImg }: Learner): UserNote {
  const related = relatedTo(world, note)
  return {
    ...related,
    noteId: note.id,
    author: nickName,
    uname: nickName,
    questionHeadImg: headImg,
    headImg,
    content: note.content,
    imgUrl: note.imgUrl,
    tigan: related.type === 'Shiti' ? related.relatedName : '',
    createTime: note.time,
  }
}

export const toCourseNote = (world: World, note: Note, me: Learner): CourseNote => ({
  ...toNote(world, note, me),
  srcDataId: note.srcDataId,
  srcDataItemId: note.srcDataItemId,
  lastViewPoint: note.lastViewPoint ?? 0,
  totalDuration: videoOf(world, note.dataId)?.seconds ?? 0,
})

const olderKinds: Record<string, string> = { Shiti: 'ShiTi', Authority: 'Question' }

/** A question as the older pages list it. */
export function toAsked(world: World, question: Question): AskedQuestion {
  const { author: nickName, headImg: userImg, answers } = threadOf(world, question)
  return {
    id: question.id,
    nickName,
    userImg,
    createTime: question.time,
    resolved: isResolved(world, question) ? 'Y' : 'N',
    content: question.content,
    imgUrl: question.imgUrl,
    courseName: toQuestion(world, null, question).relatedName,
    answerList: answers.map(({ id, headImg, author, toAuthor, time, content }) => ({
      id,
      userImg: headImg,
      uidName: author,
      tagUidName: toAuthor,
      createTime: time,
      content,
    })),
    dataType: olderKinds[kindOf(question)] ?? question.dataType,
    dataId: question.dataId,
    srcDataId: question.srcDataId,
    dataItemId: question.srcDataItemId,
  }
}
