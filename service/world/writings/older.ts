import { escaped } from '../../protocol/document'
import { bankIdOf } from '../bank/older/asks'
import { examsOf } from '../exams'
import type { World } from '../world'
import { anchorOf, type Anchor } from './writing'

type Sent = Partial<Record<Exclude<keyof Anchor, 'subjectPath'> | 'classifyId', string>>

/** The older pages name a class of the exam's bank, and have words of their own for two kinds. */
export function olderAnchorOf(world: World, { classifyId = '', dataType, ...sent }: Sent): Anchor {
  const subjectPath = examsOf(world).find((exam) => classifyId.startsWith(exam.classifyId))?.classifyId ?? classifyId
  const anchor = anchorOf({ ...sent, subjectPath, dataType: dataType === 'Question' ? 'Authority' : dataType })
  return anchor.dataType === 'Shiti' ? { ...anchor, dataId: bankIdOf(anchor.dataId) || anchor.dataId } : anchor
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
