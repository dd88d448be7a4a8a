// Speaks the words of the word books into service/media/words anew. Needs ffmpeg and espeak-ng; running the app does not.
import { execFileSync } from 'node:child_process'
import { mkdirSync, rmSync } from 'node:fs'
import { prepare } from './lib/machine.mjs'

prepare()
const { withModules } = await import('./lib/load.mjs')

const folder = 'service/media/words'
rmSync(folder, { recursive: true, force: true })
mkdirSync(folder)

await withModules(['/service/world/vocabulary/books.ts'], ({ words }) => {
  for (const { wordName } of words) {
    const input = execFileSync('espeak-ng', ['-v', 'en-gb', '-s', '135', '-z', '--stdout', wordName])
    const small = ['-b:a', '24k', '-id3v2_version', '0', '-write_xing', '0']
    execFileSync('ffmpeg', ['-v', 'error', '-i', '-', ...small, `${folder}/${wordName}.mp3`], { input })
  }
})
