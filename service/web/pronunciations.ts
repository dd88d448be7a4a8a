/*
 * Serves the sound of each word in the vocabulary; routes come from the word list, and the file is
 * read from disk on request.
 */
import { readFile } from 'node:fs/promises'
import { handlers } from '../protocol/answers'
import { Content } from '../protocol/content'
import { typeOf } from '../protocol/mime'
import { words } from '../world/vocabulary/books'

const files = words.map(({ wordName }) => `words/${wordName}.mp3`)

const serve = (file: string) => async () => new Content(typeOf(file), await readFile(`service/media/${file}`))

export default handlers(Object.fromEntries(files.map((file) => [file, serve(file)])))
