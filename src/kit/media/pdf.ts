import { getDocument, GlobalWorkerOptions, type PDFPageProxy } from 'pdfjs-dist/legacy/build/pdf.mjs'

export type PdfPage = PDFPageProxy

GlobalWorkerOptions.workerSrc = new URL('pdfjs-dist/legacy/build/pdf.worker.min.mjs', import.meta.url).href

/**
 * What a document may count on without bringing it: the tables of Chinese characters, the fonts of formulas and the
 * decoders of scans. As files of the build they are kept for offline use like all others.
 */
const supplies = import.meta.glob<string>(
  [
    '/node_modules/pdfjs-dist/cmaps/{Adobe-GB1-UCS2,GB-EUC-?,GBK-EUC-?,GBK2K-?,GBpc-EUC-?,UniGB-U{CS2,TF16}-?}.bcmap',
    '/node_modules/pdfjs-dist/standard_fonts/Foxit{Symbol,Dingbats}.pfb',
    '/node_modules/pdfjs-dist/wasm/{jbig2,openjpeg}.wasm',
  ],
  { query: '?url&no-inline', import: 'default', eager: true, exhaustive: true },
)

async function readSupply(name: string) {
  const address = Object.entries(supplies).find(([path]) => path.endsWith(`/${name}`))?.[1]
  if (!address) throw new Error(`${name} is not part of the app`)
  return new Uint8Array(await (await fetch(address)).arrayBuffer())
}

class CharacterTables {
  fetch = async ({ name }: { name: string }) => ({ cMapData: await readSupply(`${name}.bcmap`), isCompressed: true })
}

class Files {
  fetch = ({ filename }: { filename: string }) => readSupply(filename)
}

/** `pages` rejects when the file can't be had or read. `close` frees all that was loaded. */
export function openPdf(url: string) {
  const loading = getDocument({
    url,
    CMapReaderFactory: CharacterTables,
    StandardFontDataFactory: Files,
    WasmFactory: Files,
    isEvalSupported: false,
  })
  const pages = loading.promise.then((pdf) =>
    Promise.all(Array.from({ length: pdf.numPages }, (_, index) => pdf.getPage(index + 1))),
  )
  return { pages, close: () => void loading.destroy() }
}

export async function textOf(page: PdfPage) {
  const { items } = await page.getTextContent()
  return items.map((item) => ('str' in item ? item.str : '')).join('')
}
