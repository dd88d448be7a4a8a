/** Lies over all pages, inside the phone: whatever would else go to the body of the document teleports here. */
export const overlayTarget = document.createElement('div')
overlayTarget.className = 'kit-overlay'
