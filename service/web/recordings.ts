/*
 * Builds a WAV file of beeps in memory from at most 12 characters: a dash lasts 1.2 seconds, any
 * other character 0.3.
 */
import { handlers } from '../protocol/answers'
import { Content } from '../protocol/content'

const RATE = 8000

/** A row of beeps as a sound file. */
function signal(beeps: string) {
  // In unsigned 8-bit sound 128 is the middle, hence silence; a tone swings between 68 and 188.
  const silence = (seconds: number) => new Uint8Array(RATE * seconds).fill(128)
  const tone = (seconds: number) =>
    silence(seconds).map((_, at) => 128 + 60 * Math.sin((at * 2 * Math.PI * 660) / RATE))
  const sound = [...beeps].flatMap((beep) => [tone(beep === '-' ? 1.2 : 0.3), silence(0.4)])
  const body = Buffer.concat([silence(0.5), ...sound])

  const head = Buffer.alloc(44)
  head.write('RIFF')
  // This size leaves out the first 8 bytes of the 44, hence 36.
  head.writeUInt32LE(36 + body.length, 4)
  head.write('WAVEfmt ', 8)
  head.writeUInt32LE(16, 16)
  head.writeUInt16LE(1, 20)
  head.writeUInt16LE(1, 22)
  head.writeUInt32LE(RATE, 24)
  // One channel of one byte per sample makes the byte rate equal to the sample rate.
  head.writeUInt32LE(RATE, 28)
  head.writeUInt16LE(1, 32)
  head.writeUInt16LE(8, 34)
  head.write('data', 36)
  head.writeUInt32LE(body.length, 40)
  return Buffer.concat([head, body])
}

export default handlers({
  'sounds/signal.wav': ({ params }) => new Content('audio/wav', signal(String(params['beeps']).slice(0, 12))),
})
