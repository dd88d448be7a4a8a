// The older forms take plain text, while answers are kept and shown as HTML.

export function toHtml(text = '') {
  const holder = document.createElement('p')
  holder.textContent = text
  return text && holder.outerHTML.replaceAll('\n', '<br>')
}

export function toText(html = '') {
  const lines = html.replaceAll(/<br\s*\/?>|<\/p>(?=\s*<)/g, '\n')
  return new DOMParser().parseFromString(lines, 'text/html').body.textContent
}
