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
 * a network the page stays, and its button tries again.
 */
export const form = (fields: Markup) =>
  html`<form
    onsubmit="
      event.preventDefault()
      const body = new URLSearchParams(new FormData(this, event.submitter))
      const button = event.submitter
      const repeat = () => Object.assign(button, { disabled: false, textContent: '网络不可用，请重试' })
      button.disabled = true
      fetch(location.href, { method: 'POST', body }).then(() => location.reload(), repeat)
    "
  >
    ${fields}
  </form>`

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
          <style>
            body {
              margin: 0 auto;
              max-width: 640px;
              padding: 24px 20px 48px;
              color: #3b465c;
              background: #fff;
              font:
                15px/1.75 -apple-system,
                'PingFang SC',
                'Noto Sans SC',
                sans-serif;
            }
            h1 {
              margin: 0 0 16px;
              font-size: 24px;
              line-height: 1.35;
              font-weight: 600;
              color: #16213d;
            }
            p {
              margin: 0 0 12px;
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
              font-weight: 500;
            }
          </style>
        </head>
        <body>
          <h1>${title}</h1>
          ${body}
        </body>
      </html>`.text
    }`,
  )
