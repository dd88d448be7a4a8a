import { Content } from './content'
import { typeOf } from './mime'

export const escaped = (value: unknown) =>
  String(value ?? '').replace(/[&<>"']/g, (sign) => `&#${sign.codePointAt(0)};`)

/** Markup that was written here, as against text that came from somewhere. */
class Markup {
  readonly text: string

  constructor(text: string) {
    this.text = text
  }
}

const inserted = (value: unknown): string => {
  if (Array.isArray(value)) return value.map(inserted).join('')
  return value instanceof Markup ? value.text : escaped(value)
}

/** Builds markup; whatever is inserted is text, unless it comes from `html` itself. */
export const html = (parts: TemplateStringsArray, ...values: unknown[]) =>
  new Markup(parts.reduce((text, part, index) => text + inserted(values[index - 1]) + part))

/**
 * Posts and shows its page anew. A plain form leaves an entry in the history, and back would lead to it again. Without
 * an answer the page stays, and its button tries again.
 */
export const form = (fields: Markup) =>
  html`<form
    onsubmit="
      event.preventDefault()
      const body = new URLSearchParams(new FormData(this, event.submitter))
      const button = event.submitter
      const repeat = () => Object.assign(button, { disabled: false, textContent: '提交失败，请重试' })
      button.disabled = true
      fetch(location.href, { method: 'POST', body }).then(({ ok }) => (ok ? location.reload() : repeat()), repeat)
    "
  >
    ${fields}
  </form>`

/** Renews a page on which friends are awaited, as long as its form stands there. */
export const lookAgain = html`<script>
  let known
  const looking = setInterval(async () => {
    if (!document.querySelector('form')) return clearInterval(looking)
    const answer = await fetch(location.href).catch(() => null)
    const text = answer?.ok && (await answer.text())
    if (!text || text === known || document.querySelector('button:disabled')) return
    document.documentElement.innerHTML = known = text
  }, 10000)
</script>`

/** A card with its name over it. */
export const card = (name: string, body: unknown) =>
  html`<section>
    <h2>${name}</h2>
    ${body}
  </section>`

/** What is counted, large, with its unit. */
export const figure = (value: unknown, unit = '') => html`<p class="figure">${value}<small>${unit}</small></p>`

/** A line of a card: what it is, and on its right how much or until when. */
export const row = (name: string, value: unknown = '', note = '') =>
  html`<p class="row"><span>${name}${note && html`<small>${note}</small>`}</span><strong>${value}</strong></p>`

/**
 * Leads on to a page of the app. Whoever comes back from there may have done what this page asks for, so its content
 * comes anew, and once more when a late answer has arrived. A page that can't be had stays as it was.
 */
export const appButton = (text: string, path: string, way: 'openPage' | 'switchTab' = 'openPage') =>
  html`<button
    data-path="${path}"
    onclick="
      const show = (text) => text && (document.documentElement.innerHTML = text)
      window.onReturn = () => fetch(location.href).then((answer) => answer.ok && answer.text()).then(show, () => {})
      bridge.${way}(dataset.path)
    "
  >
    ${text}
  </button>`

/** Leaves the web page. */
export const backButton = (text: string) =>
  html`<button onclick="window.bridge ? bridge.postMessage({ action: 'back' }) : history.back()">${text}</button>`

const style = html`<style>
  body {
    margin: 0 auto;
    max-width: 680px;
    padding-bottom: 40px;
    color: #3b465c;
    background: linear-gradient(#e2eafd, #f5f7fb 200px) no-repeat #f5f7fb;
    font:
      15px/1.7 -apple-system,
      'PingFang SC',
      'Noto Sans SC',
      'Noto Sans CJK SC',
      sans-serif;
    font-variant-numeric: tabular-nums;
  }
  h1 {
    margin: 0;
    padding: 28px 20px 20px;
    font-size: 26px;
    line-height: 36px;
    font-weight: 600;
    color: #121b2f;
  }
  h2 {
    margin: 0 0 8px;
    font-size: 16px;
    line-height: 24px;
    font-weight: 600;
    color: #121b2f;
  }
  main {
    margin: 0 20px;
  }
  /* what has no cards of its own stands in one */
  main:not(:has(> section)),
  section {
    padding: 16px;
    border-radius: 16px;
    background: #fff;
    box-shadow:
      0 1px 2px rgb(18 36 84 / 4%),
      0 6px 20px rgb(18 36 84 / 5%);
  }
  main:empty {
    display: none;
  }
  p {
    margin: 0 0 12px;
  }
  p:last-child {
    margin-bottom: 0;
  }
  main > * + section,
  main > section + * {
    margin-top: 12px;
  }
  strong {
    font-weight: 500;
    color: #121b2f;
  }
  small {
    color: #5e687c;
    font-size: 12px;
    font-weight: 400;
  }
  .figure {
    margin: 0;
    color: #121b2f;
    font-size: 48px;
    line-height: 56px;
    font-weight: 500;
    /* large enough for everybody: a price has to fit into its card */
    -webkit-text-size-adjust: none;
    text-size-adjust: none;
  }
  .figure small {
    margin-left: 4px;
  }
  .row {
    display: flex;
    justify-content: space-between;
    gap: 16px;
    margin: 0;
    padding: 10px 0;
  }
  .row:last-child {
    padding-bottom: 0;
  }
  .row + .row {
    border-top: 1px solid #e7ebf3;
  }
  .row strong {
    flex: none;
  }
  .row small {
    display: block;
    line-height: 18px;
  }
  img,
  video {
    max-width: 100%;
    border-radius: 12px;
  }
  /* a code to scan */
  img[width] {
    display: block;
    margin-inline: auto;
  }
  input:not([type]) {
    box-sizing: border-box;
    width: 100%;
    padding: 12px;
    border: 1px solid #d5dbe7;
    border-radius: 12px;
    font: inherit;
  }
  button {
    width: 100%;
    height: 48px;
    border: 0;
    border-radius: 12px;
    background: #2560e0;
    color: #fff;
    font: inherit;
    font-size: 16px;
    font-weight: 500;
  }
  :is(button, form) + button,
  :is(button, form) + form > button {
    margin-top: 12px;
    background: #e2eafd;
    color: #2560e0;
  }
</style>`

/** A web page of the services, in the app's look. */
export const page = (title: string, body: Markup) =>
  new Content(
    typeOf('.html'),
    `<!doctype html>${
      html`<html lang="zh-CN">
        <head>
          <meta charset="utf-8" />
          <meta name="viewport" content="width=device-width,initial-scale=1,viewport-fit=cover" />
          <title>${title}</title>
          <script src="/bridge.js"></script>
          ${style}
        </head>
        <body>
          <h1>${title}</h1>
          <main>${body}</main>
        </body>
      </html>`.text
    }`,
  )
