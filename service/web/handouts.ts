/*
 * Offers every handout as PDF, plain text and web page, all from the same title and paragraphs.
 * Routes are made at load, each body on request.
 */
import { openHandlers } from '../protocol/answers'
import { Content } from '../protocol/content'
import { html, page } from '../protocol/document'
import { typeOf } from '../protocol/mime'
import { pdf } from '../protocol/pdf'
import { everyHandout } from '../world/reading/everyHandout'

export default openHandlers(
  Object.fromEntries(
    everyHandout.flatMap((handout) => {
      const { title } = handout
      // Titles have to differ: of two equal paths, fromEntries keeps only the last.
      return [
        [`handouts/${title}.pdf`, () => new Content(typeOf('.pdf'), pdf(title, handout.paragraphs))],
        [`handouts/${title}.txt`, () => new Content(typeOf('.txt'), [title, ...handout.paragraphs].join('\n\n'))],
        [`handouts/${title}.html`, () => page(title, html`${handout.paragraphs.map((text) => html`<p>${text}</p>`)}`)],
      ]
    }),
  ),
)
