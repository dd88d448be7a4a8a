import { Content, openHandlers } from '../answers'
import { html, page } from '../document'
import { typeOf } from '../mime'
import { pdf } from '../pdf'
import { handouts } from '../world/handouts'

export default openHandlers(
  Object.fromEntries(
    handouts.flatMap(({ title, paragraphs }) => [
      [`handouts/${title}.pdf`, () => new Content(typeOf('.pdf'), pdf(title, paragraphs))],
      [`handouts/${title}.txt`, () => new Content(typeOf('.txt'), [title, ...paragraphs].join('\n\n'))],
      [`handouts/${title}.html`, () => page(title, html`${paragraphs.map((text) => html`<p>${text}</p>`)}`)],
    ]),
  ),
)
