import { execFileSync } from 'node:child_process'

const RATE = 22050
const BYTES_A_SECOND = RATE * 2
const HEADER = 44

/** Words that the voice would read in their other way. */
const readings = { 重复: 'chong2fu4', 行业: 'hang2ye4' }

const inPinyin = (text) =>
  text.replace(new RegExp(Object.keys(readings).join('|'), 'g'), (word) => ` ${readings[word]} `)

const voiced = (voice, text) =>
  execFileSync('espeak-ng', ['-v', voice, '-s', '160', '-z', '--stdout', text], { maxBuffer: 1e8 }).subarray(HEADER)

/** A sentence as sound. The Chinese voice can't read English words, so another one does. */
function speak(sentence) {
  const runs = sentence.match(/[A-Za-z][A-Za-z ,.'?!-]*|[^A-Za-z]+/g)
  return Buffer.concat(
    runs
      .filter((run) => /[\p{L}\d]/u.test(run))
      .map((run) => (/^[A-Za-z]/.test(run) ? voiced('en-us', run) : voiced('cmn-latn-pinyin', inPinyin(run)))),
  )
}

const BEGIN = 0.5
const SHORTEST_PAUSE = 0.3

/**
 * Speaks the scenes so that they fill the film: a pause follows each sentence, and one twice as long each scene. Gives
 * the sound, and when each sentence begins and ends.
 */
export function spoken(scenes, seconds) {
  const sentences = scenes.flatMap(({ says }) =>
    says.map((text, at) => ({ text, sound: speak(text), pauses: at === says.length - 1 ? 2 : 1 })),
  )
  const lengthOf = ({ sound }) => sound.length / BYTES_A_SECOND
  const sum = (numbers) => numbers.reduce((one, other) => one + other, BEGIN)
  const pauses = sum(sentences.map((each) => each.pauses)) - BEGIN
  const pause = (seconds - sum(sentences.map(lengthOf))) / pauses
  if (pause < SHORTEST_PAUSE) throw Error(`needs ${Math.ceil((SHORTEST_PAUSE - pause) * pauses)} more seconds`)

  const sound = Buffer.alloc(seconds * BYTES_A_SECOND)
  let from = BEGIN
  const cues = sentences.map((sentence) => {
    const to = from + lengthOf(sentence)
    sentence.sound.copy(sound, Math.round(from * RATE) * 2)
    const cue = { text: sentence.text, from, to, next: to + pause * sentence.pauses }
    from = cue.next
    return cue
  })
  return { sound, cues }
}

export const soundFormat = `-f s16le -ar ${RATE} -ac 1`.split(' ')
