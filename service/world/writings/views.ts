import type { Related, UserNote, UserQuestion } from '@/features/notes/calls'
import { shitiOf } from '../bank/bank'
import { chaptersIn, ebookOf } from '../ebooks'
import type { Learner } from '../people'
import type { World } from '../world'
import type { Note } from './notes'
import { repliesTo, type Question } from './questions'
import { homeOf, type Anchor } from './writing'

function describe(anchor: Anchor): Pick<Related, 'type' | 'typeDesc' | 'relatedName'> {
  const { dataType: type, dataId, srcDataId } = anchor
  if (type === 'Shiti' || type === 'Correction') {
    return { type, typeDesc: type === 'Shiti' ? '试题' : '批改', relatedName: shitiOf(dataId)?.tigan ?? '' }
  }
  if (type === 'EBook') {
    const book = ebookOf(srcDataId)
    const chapter = chaptersIn(book?.chapters ?? []).find(({ id }) => id === dataId)
    return { type, typeDesc: '云阅读', relatedName: [book?.name, chapter?.name].filter(Boolean).join(' · ') }
  }
  return { type: 'Authority', typeDesc: '专家', relatedName: '' }
}

const relatedTo = (anchor: Anchor): Related => ({
  ...describe(anchor),
  relatedId: homeOf(anchor),
  relatedSrcId: anchor.srcDataItemId,
  dataId: anchor.dataId,
})

export function toQuestion(world: World, learner: Learner | null, question: Question): UserQuestion {
  const mine = ({ learnerId }: { learnerId: number }) => (learnerId === learner?.id ? 'Y' : 'N')
  return {
    ...relatedTo(question),
    quesId: question.id,
    author: question.author,
    questionHeadImg: question.headImg,
    me: mine(question),
    content: question.content,
    imgUrl: question.imgUrl,
    attachUrl: question.attachUrl,
    datetime: question.time,
    replyData: repliesTo(world, question).map((reply) => ({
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
export function toNote(note: Note, { nickName, headImg }: Learner): UserNote {
  const related = relatedTo(note)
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
