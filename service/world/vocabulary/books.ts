/*
 * Builds the word list of all books from three text tables and answers lookups in it. When the
 * module loads, readBook cuts each table into records, adds what the table of extras has for the
 * spelling, and numbers the words by book and line. The result is one flat array that wordsIn
 * filters by book and wordOf searches by id. Both the order of the tables and the order of their
 * lines therefore decide the ids.
 */
import type { Pair, WordDetail } from '@/features/vocabulary/calls'
import { academicWords } from './academicWords'
import { generalWords } from './generalWords'
import { medicalWords } from './medicalWords'

export interface Word extends Omit<WordDetail, 'collection'> {
  wordBookId: number
  /**
   * The meanings as they stand in the line, parts of speech and slashes included; cy holds the
   * same cut into pairs.
   */
  translation: string
}

/**
 * Object.entries keeps the order in which such keys are written, so the forms come out as listed.
 */
const pairs = (table: Record<string, string>): Pair[] => Object.entries(table).map(([k, v]) => ({ k, v }))

/** What is told of some words beyond meaning and example. */
const more: Record<string, Partial<Word>> = {
  abandon: {
    cx: pairs({ 过去式: 'abandoned', 现在分词: 'abandoning', 名词: 'abandonment' }),
    dp: '<p><b>abandon hope</b> 放弃希望</p><p><b>abandon oneself to</b> 沉溺于</p>',
    tz: '<p>比 <b>give up</b> 更正式，语气也更重。</p>',
  },
  achieve: { cx: pairs({ 过去式: 'achieved', 名词: 'achievement' }), dp: '<p><b>achieve success</b> 取得成功</p>' },
  adapt: {
    gc: '<p><b>ad</b>（朝向）+ <b>apt</b>（合适）→ 使之合适</p>',
    dp: '<p><b>adapt to</b> 适应</p>',
    tz: '<p>不要与 <b>adopt</b>（采纳；收养）混淆。</p>',
  },
  available: { gc: '<p><b>avail</b>（有用）+ <b>able</b>（能够）</p>', cx: pairs({ 名词: 'availability' }) },
  benefit: { gc: '<p><b>bene</b>（好）+ <b>fit</b>（做）</p>', dp: '<p><b>benefit from</b> 从……中受益</p>' },
  concentrate: {
    gc: '<p><b>con</b>（共同）+ <b>centr</b>（中心）+ <b>ate</b></p>',
    dp: '<p><b>concentrate on</b> 专注于</p>',
  },
  encourage: {
    gc: '<p><b>en</b>（使）+ <b>courage</b>（勇气）</p>',
    tz: '<p>反义词是 <b>discourage</b>（使气馁；阻止）。</p>',
  },
  persist: { gc: '<p><b>per</b>（始终）+ <b>sist</b>（站立）</p>', dp: '<p><b>persist in</b> 坚持做</p>' },
  strong: { cx: pairs({ 比较级: 'stronger', 最高级: 'strongest', 名词: 'strength' }) },
  acute: { tz: '<p>与 <b>chronic</b>（慢性的）相对。</p>' },
  antibody: { gc: '<p><b>anti</b>（对抗）+ <b>body</b>（体）</p>', cx: pairs({ 复数: 'antibodies' }) },
  diagnosis: { cx: pairs({ 复数: 'diagnoses', 动词: 'diagnose' }), dp: '<p><b>make a diagnosis</b> 作出诊断</p>' },
  prognosis: { gc: '<p><b>pro</b>（预先）+ <b>gnosis</b>（知道）</p>' },
  contradict: { gc: '<p><b>contra</b>（相反）+ <b>dict</b>（说）</p>', cx: pairs({ 名词: 'contradiction' }) },
  criterion: { cx: pairs({ 复数: 'criteria' }) },
  hypothesis: { gc: '<p><b>hypo</b>（在下）+ <b>thesis</b>（论点）</p>', cx: pairs({ 复数: 'hypotheses' }) },
  phenomenon: { cx: pairs({ 复数: 'phenomena' }) },
}

/** A line is "word | phonetics | meanings | example | its translation". */
function readBook(wordBookId: number, lines: string): Word[] {
  // The tables begin and end with a line break. Without trim the first record would be an empty
  // word and the ids of the real ones would shift by one.
  return lines
    .trim()
    .split('\n')
    .map((line, index) => {
      // The separator includes its spaces, so a bar without them doesn't split.
      const [wordName = '', yb, meanings = '', example = '', translated = ''] = line.split(' | ')
      // "n. 方法 / v. 接近" becomes two pairs, with k "n." and v "方法" in the first. Only two parts of
      // a meaning are kept, so a gloss can't contain a space.
      const cy = meanings.split(' / ').map((meaning) => {
        const [k = '', v = ''] = meaning.split(' ')
        return { k, v }
      })
      // The third line of book 2 gets 2003. Ids stay unique across books as long as a book has
      // fewer than 1000 lines.
      const wordId = wordBookId * 1000 + index + 1
      const lj = [{ k: example, v: translated }]
      // The extras come last, so they win over a field read from the line. A word without any
      // spreads undefined, which adds nothing.
      return { wordId, wordBookId, wordName, yb: `/${yb}/`, cy, lj, translation: meanings, ...more[wordName] }
    })
}

/**
 * A book's number is its place in this array, from 1. Moving a table renumbers its words; a new
 * one belongs at the end.
 */
export const words = [academicWords, medicalWords, generalWords].flatMap((lines, at) => readBook(at + 1, lines))

/**
 * Number lets an id arrive as text, so "2" finds book 2. What isn't a number becomes NaN, which
 * equals nothing, and gives an empty list.
 */
export const wordsIn = (wordBookId: unknown) => words.filter((word) => word.wordBookId === Number(wordBookId))

/**
 * Undefined for an unknown id, so callers must allow for that.
 */
export const wordOf = (wordId: unknown) => words.find((word) => word.wordId === Number(wordId))
