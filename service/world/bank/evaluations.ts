import { paperTypes } from '@/config/kinds'
import type { WenjuanItem } from '@/features/reports/calls'
import { recordAt } from '../exams/examRecords'
import { records, type World } from '../world'
import { areasOf } from './papers/bank'
import { papersOf } from './papers/papers'

/** An evaluation is its paper, and goes by the paper's id. */
export const evaluationsOf = (world: World, subjectPath: string) =>
  papersOf(world, subjectPath).filter(({ paperType }) => paperType === paperTypes.evaluation)

/** The share of a paper's score that is needed to pass. */
export const TARGET_SHARE = 0.7

const item = (title: string, options: string[], more: Partial<WenjuanItem> = {}): WenjuanItem => ({
  title,
  isMustTodo: 'Y',
  selectionType: 'single',
  selection: options.map((text) => ({ text })),
  ...more,
})

/** What a learner is asked before the first evaluation in an exam. */
export const questionnaireFor = (subjectPath: string) => ({
  id: recordAt(subjectPath)!.id,
  content: [
    item('意向考试时间', ['三个月内', '半年内', '还没想好']),
    item('每天能用来学习的时间', ['不到 1 小时', '1 至 2 小时', '2 小时以上']),
    item(
      '觉得吃力的内容',
      areasOf(subjectPath).map(({ name }) => name),
      { isMustTodo: 'N', selectionType: 'multiple' },
    ),
  ],
})

interface FilledIn {
  id: number
  learnerId: number
  questionnaireId: number
  content: WenjuanItem[]
}

export const filledIn = records<FilledIn>('questionnaires')
