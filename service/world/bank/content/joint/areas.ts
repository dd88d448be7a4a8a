import { section } from '../../attempts/shiti'
import { argument, logic, mathematics, opinion } from './composite'
import { cloze, composition, letter, reading, translation } from './english'
import { articles, gaps, headings, phrasing } from './texts'
import { applied, claims, conditions } from './thinking'

/** The parts of the joint entrance exam's two papers, as its question bank lists them. */
export const composite = [
  section('数学与逻辑', [mathematics, applied, conditions, logic, claims]),
  section('中文写作', [argument, opinion]),
]

export const english = [
  section('完形与阅读', [cloze, gaps, reading, articles, headings]),
  section('翻译与写作', [translation, letter, composition, phrasing]),
]
