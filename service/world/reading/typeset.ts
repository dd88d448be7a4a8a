import { terms } from './terms'

/** Joins the blocks of a text. What is no element already becomes a paragraph. */
export const text = (...blocks: string[]) =>
  blocks.map((block) => (/^<(p|h3|ol|table|blockquote)>/.test(block) ? block : `<p>${block}</p>`)).join('')

const each = (tag: string, items: string[]) => items.map((item) => `<${tag}>${item}</${tag}>`).join('')

export const heading = (words: string) => `<h3>${words}</h3>`

export const steps = (...items: string[]) => `<ol>${each('li', items)}</ol>`

export const tip = (words: string) => `<blockquote><b>考点</b>　${words}</blockquote>`

/** Cells are parted by "|"; the first row is the head. */
export function table(head: string, ...rows: string[]) {
  const row = (cell: string, cells: string) => `<tr>${each(cell, cells.split('|'))}</tr>`
  return `<table>${row('th', head)}${rows.map((cells) => row('td', cells)).join('')}</table>`
}

/** Makes "[挣值]" a term that the reader can ask about. */
export const withTerms = (html: string) =>
  html.replace(/\[(.+?)\]/g, (_, word) => `<term d-id="${terms.find(({ name }) => name === word)!.id}">${word}</term>`)
