import { generateKeyPairSync, sign } from 'node:crypto'

/** One value as certificates are written: its kind, its length, and what it holds. */
function value(kind: number, ...parts: Uint8Array[]) {
  const body = Buffer.concat(parts)
  const { length } = body
  const size = length < 128 ? [length] : length < 256 ? [0x81, length] : [0x82, length >> 8, length & 255]
  return Buffer.concat([Buffer.from([kind, ...size]), body])
}

const list = (...parts: Uint8Array[]) => value(0x30, ...parts)
const time = (text: string) => value(0x17, Buffer.from(text))

const ecdsaWithSha256 = list(Buffer.from('06082a8648ce3d040302', 'hex'))
const name = list(value(0x31, list(Buffer.from('0603550403', 'hex'), value(0x0c, Buffer.from('test')))))

/** A key and a certificate that nobody has signed, made for one run. */
export function makeCertificate() {
  const { privateKey, publicKey } = generateKeyPairSync('ec', { namedCurve: 'P-256' })
  const serial = value(2, Buffer.from([1]))
  const validity = list(time('200101000000Z'), time('491231235959Z'))
  const spki = publicKey.export({ type: 'spki', format: 'der' })
  const content = list(serial, ecdsaWithSha256, name, validity, name, spki)
  const signature = value(3, Buffer.from([0]), sign('sha256', content, privateKey))
  const cert = list(content, ecdsaWithSha256, signature).toString('base64')
  return {
    key: privateKey.export({ type: 'pkcs8', format: 'pem' }),
    cert: `-----BEGIN CERTIFICATE-----\n${cert}\n-----END CERTIFICATE-----\n`,
  }
}
