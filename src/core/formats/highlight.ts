/** Marks a keyword in HTML, in its texts only: a key such as "span" or "nbsp" must not touch the markup. */
export function highlight(html: string, key: string, colour = '#0c5ad3'): string {
  if (!html || !key) return html
  const text = escapeHtml(key)
  const pattern = escapePattern(text).replaceAll('&amp;', '&(?:amp;)?')
  const mark = `<span style="color:${colour};background:yellow">${text}</span>`
  return html.replaceAll(new RegExp(`<[^>]*>|(${pattern})|&#?\\w+;`, 'gi'), (all, found?: string) =>
    found ? mark : all,
  )
}

const escapePattern = (text: string) => text.replaceAll(/[\\^$.*+?()[\]{}|]/g, String.raw`\$&`)
const escapeHtml = (text: string) => text.replaceAll('&', '&amp;').replaceAll('<', '&lt;')
