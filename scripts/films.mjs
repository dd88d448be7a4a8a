// Makes the lessons' films and subtitles in service/media anew. Needs ffmpeg and espeak-ng; running the app does not.
import { execFileSync } from 'node:child_process'
import { mkdtempSync, rmSync, writeFileSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join, resolve } from 'node:path'
import { lessons } from './films/lessons.mjs'
import { coverOf, slideOf } from './films/slides.mjs'
import { chromium as findChromium, prepare } from './lib/machine.mjs'

prepare()
const { chromium } = await import('@playwright/test')
const { withModules } = await import('./lib/load.mjs')

const coverSeconds = 6
const work = mkdtempSync(join(tmpdir(), 'films-'))
const media = resolve('service/media')
const run = (command, args) => execFileSync(command, args, { cwd: work, stdio: 'inherit' })
const ffmpeg = (...args) => run('ffmpeg', ['-v', 'error', '-y', ...args.flat()])

/** The cover, then the slides in equal shares of the film. */
function scenesOf(name, film) {
  const share = (film.seconds - coverSeconds) / lessons[name].length
  return [
    { html: coverOf(film), says: [`这节课我们学习${film.title}。`], at: 0, seconds: coverSeconds },
    ...lessons[name].map((slide, index) => ({
      html: slideOf(film, slide),
      says: slide.says,
      at: coverSeconds + index * share,
      seconds: share,
    })),
  ]
}

const cuesOf = ({ says, at, seconds }) =>
  says.map((text, index) => {
    const share = seconds / says.length
    return { text, from: at + index * share + 0.5, to: at + (index + 1) * share - 0.5 }
  })

function writeSubtitles(name, cues) {
  const stamp = (seconds) => new Date(seconds * 1000).toISOString().slice(11, 23)
  const blocks = cues.map(({ text, from, to }) => `${stamp(from)} --> ${stamp(to)}\n${text}\n`)
  writeFileSync(join(media, `${name}.vtt`), ['WEBVTT\n', ...blocks].join('\n'))
}

async function drawSlides(page, scenes) {
  for (const [index, { html }] of scenes.entries()) {
    await page.setContent(html)
    await page.screenshot({ path: join(work, `${index}.png`) })
  }
  const list = scenes.map(({ seconds }, index) => `file ${index}.png\nduration ${seconds}\n`)
  // The last picture lasts only as long as another follows it.
  writeFileSync(join(work, 'slides.txt'), `${list.join('')}file ${scenes.length - 1}.png\n`)
}

function speak(cues, seconds) {
  for (const [index, { text }] of cues.entries())
    run('espeak-ng', ['-v', 'cmn-latn-pinyin', '-s', '150', '-w', `${index}.wav`, text])
  const delayed = cues.map(({ from }, index) => `[${index}]adelay=${Math.round(from * 1000)}[s${index}];`)
  const mixed = `${cues.map((_, index) => `[s${index}]`).join('')}amix=${cues.length}:normalize=0,apad`
  ffmpeg(
    cues.flatMap((_, index) => ['-i', `${index}.wav`]),
    ['-filter_complex', delayed.join('') + mixed, '-t', `${seconds}`],
    '-ar 16000 -c:a aac -b:a 20k sound.m4a'.split(' '),
  )
}

function encode(file, lines, seconds) {
  const clock = String.raw`drawtext=text='%{pts\:gmtime\:0\:%M\\\:%S}':fontsize=22:fontcolor=0x8db0ff:x=w-tw-96:y=94`
  ffmpeg(
    '-f concat -i slides.txt -i sound.m4a'.split(' '),
    ['-vf', `fps=2,${clock},scale=-2:${lines},format=yuv420p`, '-t', `${seconds}`],
    '-c:v libx264 -threads 2 -tune stillimage -crf 27 -g 20 -bf 0 -c:a copy -movflags +faststart'.split(' '),
    join(media, file),
  )
}

const browser = await chromium.launch({ executablePath: findChromium() })
try {
  const page = await browser.newPage({ viewport: { width: 960, height: 540 } })
  await withModules(['/service/world/courses/films.ts'], async ({ films, definitions, filmFile }) => {
    for (const [name, film] of Object.entries(films)) {
      const scenes = scenesOf(name, film)
      const cues = scenes.flatMap(cuesOf)
      await drawSlides(page, scenes)
      speak(cues, film.seconds)
      writeSubtitles(name, cues)
      for (const [code, lines] of Object.entries(definitions)) encode(filmFile(name, code), lines, film.seconds)
      console.log(`made ${name}`)
    }
  })
} finally {
  await browser.close()
  rmSync(work, { recursive: true })
}
