import type { Family } from '../../exams/examRecords'

/** A name, and a note below it. */
type Item = [name: string, note: string]

/** What a scene shows. A formula or example stands in `lines`; a bar has its length between its name and its note. */
type Figure =
  | { cards: Item[] }
  | { steps: Item[] }
  | { tree: [root: string, ...Item[]] }
  | { bars: [name: string, length: number, note: string][] }
  | { lines: string[] }

/** One thought. With a sentence for each item of the figure, the item lights up while it is spoken of. */
type Scene = { heading: string; says: string[] } & Figure

export interface Film {
  title: string
  /** The areas of knowledge that it teaches. One without any helps with every exam, or with those of its family. */
  areas: string[]
  family?: Family
  seconds: number
  scenes: Scene[]
}

export type Films = Record<string, Film>
