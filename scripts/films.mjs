// Makes the lessons' films and subtitles in service/media: all of them, or those that are named. Needs ffmpeg and
// espeak-ng; running the app does not.
import { execFileSync } from 'node:child_process'
import { mkdtempSync, rmSync, writeFileSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join, resolve } from 'node:path'
import { coverOf, slideOf } from './films/slides.mjs'
import { soundFormat, spoken } from './films/speech.mjs'
import { chromium as findChromium, prepare } from './lib/machine.mjs'

prepare()
const { chromium } = await import('@playwright/test')
const { withModules } = await import('./lib/load.mjs')

const work = mkdtempSync(join(tmpdir(), 'films-'))
const media = resolve('service/media')
const ffmpeg = (...args) =>
  execFileSync('ffmpeg', ['-v', 'error', '-y', ...args.flat()], { cwd: work, stdio: 'inherit' })

/** The pictures of a film, one for each sentence. */
function picturesOf(film, subjects) {
  const all = film.scenes.flatMap(({ says }) => says).length
  const slides = film.scenes.flatMap((scene) => scene.says.map((_, now) => ({ scene, now })))
  return [coverOf(film, subjects), ...slides.map(({ scene, now }, said) => slideOf(film, scene, now, said, all))]
}

function writeSubtitles(name, cues) {
  const stamp = (seconds) => new Date(seconds * 1000).toISOString().slice(11, 23)
  const blocks = cues.map(({ text, from, to }) => `${stamp(from)} --> ${stamp(to)}\n${text}\n`)
  writeFileSync(join(media, `${name}.vtt`), ['WEBVTT\n', ...blocks].join('\n'))
}

async function drawSlides(page, pictures, cues) {
  for (const [index, html] of pictures.entries()) {
    await page.setContent(html)
    await page.screenshot({ path: join(work, `${index}.png`) })
  }
  const list = cues.map(({ from, next }, index) => `file ${index}.png\nduration ${next - (index ? from : 0)}\n`)
  // The last picture lasts only as long as another follows it.
  writeFileSync(join(work, 'slides.txt'), `${list.join('')}file ${cues.length - 1}.png\n`)
}

function encode(file, lines, seconds) {
  ffmpeg(
    '-f concat -i slides.txt'.split(' '),
    soundFormat,
    '-i sound.raw'.split(' '),
    ['-vf', `fps=2,scale=-2:${lines}:flags=lanczos,format=yuv420p`, '-t', `${seconds}`],
    '-c:v libx264 -preset medium -threads 2 -tune animation -crf 40 -g 400 -sc_threshold 0 -bf 0'.split(' '),
    '-c:a aac -ar 12000 -b:a 4k -movflags +faststart'.split(' '),
    join(media, file),
  )
}

const browser = await chromium.launch({ executablePath: findChromium() })
try {
  const page = await browser.newPage({ viewport: { width: 960, height: 540 } })
  await withModules(
    ['/service/world/courses/films.ts'],
    async ({ films, subjectsOf, definitionsOf, linesOf, filmFile }) => {
      const wanted = process.argv.slice(3)
      for (const [name, film] of Object.entries(films).filter(([name]) => !wanted.length || wanted.includes(name))) {
        const opening = { says: [`这节课讲${film.title}。`] }
        const { sound, cues } = spoken([opening, ...film.scenes], film.seconds)
        writeFileSync(join(work, 'sound.raw'), sound)
        writeSubtitles(name, cues)
        await drawSlides(page, picturesOf(film, subjectsOf(name)), cues)
        for (const code of definitionsOf(name)) encode(filmFile(name, code), linesOf[code], film.seconds)
        console.log(`made ${name}`)
      }
    },
  )
} finally {
  await browser.close()
  rmSync(work, { recursive: true })
}
