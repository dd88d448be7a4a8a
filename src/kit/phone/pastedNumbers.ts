const asksNumber = (field: EventTarget | null): field is HTMLInputElement =>
  field instanceof HTMLInputElement && (field.type === 'tel' || field.inputMode === 'numeric')

/** Contacts and messages write numbers with the country, blanks, dashes and marks that nobody sees. */
const bareNumber = (text: string) => text.replace(/^\W*\+86|[\s\p{Cf}()-]/gu, '')

/** Fields for numbers take a pasted one without its trimmings, which would use up their length or be refused. */
export function pasteBareNumbers() {
  addEventListener('paste', (event) => {
    if (!asksNumber(event.target)) return
    event.preventDefault()
    // The old command is the only way by which "undo" and the field itself hear of it.
    document.execCommand('insertText', false, bareNumber(event.clipboardData!.getData('text/plain')))
  })
}
