import { openHandlers } from '../protocol/answers'
import { Content } from '../protocol/content'
import { html, page } from '../protocol/document'
import { typeOf } from '../protocol/mime'
import { pdf } from '../protocol/pdf'
import { handouts } from '../world/reading/handouts'

export default openHandlers(
  Object.fromEntries(
    handouts.flatMap(({ title, paragraphs }) => [
      [`handouts/${title}.pdf`, () => new Content(typeOf('.pdf'), pdf(title, paragraphs))],
      [`handouts/${title}.txt`, () => new Content(typeOf('.txt'), [title, ...paragraphs].join('\n\n'))],
      [`handouts/${title}.html`, () => page(title, html`${paragraphs.map((text) => html`<p>${text}</p>`)}`)],
    ]),
  ),
)
