/** What scrolls sideways under a finger, such as a wide table, unless that lies further out than `end`. */
export function sidewaysRow(touched: Element, end: Element | null = null) {
  for (let element: Element | null = touched; element && element !== end; element = element.parentElement)
    if (element.scrollWidth > element.clientWidth && getComputedStyle(element).overflowX === 'auto') return element
  return null
}
