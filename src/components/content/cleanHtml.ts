import createPurifier from 'dompurify'
import { wire } from '@/kit/network/wire'

/** What a writer may decide. Size and line height are the reader's; place and layers are the page's. */
const styles = [
  'color',
  'background-color',
  'font-weight',
  'font-style',
  'text-align',
  'text-indent',
  'text-decoration-line',
  'vertical-align',
  'width',
]

/** Black text and white grounds would fight the paper, which is dark at night. */
function isGrey(colour: string) {
  if (/^(black|white|gr[ae]y|windowtext)$/i.test(colour)) return true
  const parts = (/^rgb\w?\((.*)\)$/.exec(colour)?.[1] ?? '').split(',', 3).map(Number)
  return parts.length === 3 && Math.max(...parts) - Math.min(...parts) < 24
}

function cleanStyle(style: CSSStyleDeclaration) {
  for (const name of Array.from(style)) {
    const value = style.getPropertyValue(name)
    if (!styles.includes(name) || /url\(/i.test(value) || isGrey(value)) style.removeProperty(name)
  }
}

/** Files of a service come through the kit's outlet; others are left out, and so is what only names a place on ours. */
function wireAddress(element: Element, name: string) {
  const text = element.getAttribute(name)!.trim()
  const address = /^(\w+:|\/\/)/.test(text) && wire(text)
  if (address) element.setAttribute(name, address)
  else element.removeAttribute(name)
}

const purifier = createPurifier(window)

purifier.addHook('uponSanitizeAttribute', (_, attribute) => {
  if (/^d-[\w-]+$/.test(attribute.attrName)) attribute.forceKeepAttr = true // data of the services' own links
})

purifier.addHook('afterSanitizeAttributes', (element) => {
  if (element.hasAttribute('src')) wireAddress(element, 'src')
  if (element.hasAttribute('poster')) wireAddress(element, 'poster')
  if (element.hasAttribute('style')) cleanStyle((element as HTMLElement).style)
  if (element.nodeName === 'IMG' && !element.getAttribute('alt')) element.setAttribute('alt', '图片')
})

/** HTML of a service or of another learner, without anything that could act, leave its place or call elsewhere. */
export const cleanHtml = (html: string) =>
  purifier.sanitize(html, {
    USE_PROFILES: { html: true },
    FORBID_TAGS: ['style', 'form', 'input', 'button', 'textarea', 'select', 'option', 'dialog'],
    FORBID_ATTR: ['class', 'id', 'name', 'srcset', 'background', 'face', 'size', 'autoplay', 'tabindex', 'popover'],
    ALLOW_DATA_ATTR: false,
  })
