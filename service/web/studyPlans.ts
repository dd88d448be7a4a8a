import { openHandlers } from '../protocol/answers'
import { Content } from '../protocol/content'
import { html, page } from '../protocol/document'
import { typeOf } from '../protocol/mime'
import { pdf } from '../protocol/pdf'
import { planPath, studyPlans } from '../world/learning/studyPlans'

const fileOf = ({ title, ending, paragraphs }: (typeof studyPlans)[number]) =>
  ending === 'pdf'
    ? new Content(typeOf('.pdf'), pdf(title, paragraphs))
    : page(title, html`${paragraphs.map((text) => html`<p>${text}</p>`)}`)

export default openHandlers(Object.fromEntries(studyPlans.map((plan) => [planPath(plan), () => fileOf(plan)])))
