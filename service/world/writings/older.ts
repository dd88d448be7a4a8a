import { escaped } from '../../protocol/document'
import { bankIdOf } from '../bank/older/asks'
import { banksAsking, shitiOf } from '../bank/papers/bank'
import { examsOf } from '../exams/exams'
import type { World } from '../world'
import { anchorOf, isListed, kindOf, type Anchor } from './writing'

type Sent = Partial<Record<Exclude<keyof Anchor, 'subjectPath'> | 'classifyId', string>>

/** The older pages name a class of the exam's bank, and have words of their own for two kinds. */
export function olderAnchorOf(world: World, { classifyId = '', dataType, ...sent }: Sent): Anchor {
  const subjectPath = examsOf(world).find((exam) => classifyId.startsWith(exam.classifyId))?.classifyId ?? classifyId
  const anchor = anchorOf({ ...sent, subjectPath, dataType: dataType === 'Question' ? 'Authority' : dataType })
  return anchor.dataType === 'Shiti' ? { ...anchor, dataId: bankIdOf(anchor.dataId) || anchor.dataId } : anchor
}

/** Whether a list holds it: that of one question or video, or else of a class. Only the bank is divided by class. */
export function askedFor(world: World, sent: Sent) {
  const { subjectPath, dataType: type, dataId, srcDataItemId } = olderAnchorOf(world, sent)
  if (type === 'Video' && srcDataItemId)
    return (anchor: Anchor) => anchor.dataType === type && anchor.srcDataItemId === srcDataItemId
  const within = (type === 'Shiti' && sent.classifyId) || subjectPath
  return (anchor: Anchor) =>
    dataId ? kindOf(anchor) === type && anchor.dataId === dataId : isListed(anchor, { subjectPath: within, type })
}

/** The class of the question that it is about, or else its exam. */
export function classNameOf(world: World, anchor: Anchor) {
  const shiti = kindOf(anchor) === 'Shiti' && shitiOf(anchor.dataId)
  const bank = shiti && banksAsking(shiti)[0]
  return (bank || examsOf(world).find(({ classifyId }) => classifyId === anchor.subjectPath))?.name ?? ''
}

/** They send plain text, and read their notes so. */
export const toHtml = (text: string) => `<p>${escaped(text).replaceAll('\n', '<br>')}</p>`

const signs: Record<string, string> = { amp: '&', lt: '<', gt: '>', quot: '"', nbsp: ' ' }

export const toText = (html: string) =>
  html
    .replaceAll(/<br\s*\/?>|<\/p>/g, '\n')
    .replaceAll(/<[^>]*>/g, '')
    .replaceAll(/&(?:#(\d{1,5})|(\w+));/g, (all, code?: string, name = '') =>
      code ? String.fromCodePoint(Number(code)) : (signs[name] ?? all),
    )
    .trim()

/** The beginning of a text, as a message names it. */
export function quoted(html: string) {
  const text = toText(html)
  return text && `“${text.length > 20 ? `${text.slice(0, 20)}…` : text}”`
}
