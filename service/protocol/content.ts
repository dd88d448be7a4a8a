/** An answer without an envelope: a web page, a picture, a document. */
export class Content {
  readonly type: string
  readonly body: string | Buffer

  constructor(type: string, body: string | Buffer) {
    this.type = type
    this.body = body
  }
}
