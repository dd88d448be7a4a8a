/** What a function of the phone rejects with. `code` is set where callers tell cases apart. */
export class KitError extends Error {
  readonly code: string

  constructor(message: string, code = '') {
    super(message)
    this.name = 'KitError'
    this.code = code
  }
}
