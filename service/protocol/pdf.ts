/** Characters to a line and lines to a page, at the size below. */
const WIDTH = 32
const HEIGHT = 38
const SIZE = 14

/** Latin letters are half as wide as Chinese characters. */
const widthOf = (text: string) => text.length - (text.match(/[ -~]/g)?.length ?? 0) / 2

/** A Latin word stays whole, and a punctuation mark with what it follows. */
function linesOf(text: string) {
  const lines = ['']
  // The font gives a curved apostrophe the width of a Chinese character.
  const straight = text.replace(/(?<=\w)’(?=\w)/g, "'")
  for (const word of straight.match(/[“《（]*(?:[\w']{1,40}|.)[，。；：、！？）》”%,.;:!? ]*/gu) ?? []) {
    if (widthOf(lines.at(-1) + word) > WIDTH) lines.push(word)
    else lines[lines.length - 1] += word
  }
  return lines
}

const hex = (text: string) => `<${Buffer.from(text, 'utf16le').swap16().toString('hex')}>`

function draw(lines: string[], isFirst: boolean) {
  const rows = lines.map((line, index) => {
    const size = isFirst && index === 0 ? SIZE * 1.4 : SIZE
    return `/F ${size} Tf ${hex(line)} Tj T*`
  })
  return `BT 20 TL 72 770 Td\n${rows.join('\n')}\nET`
}

/** A document of plain paragraphs. It names a font that every reader of Chinese documents has, or puts its own in. */
export function pdf(title: string, paragraphs: string[]): Buffer {
  const lines = [title, '', ...paragraphs.flatMap((text) => [...linesOf(text), ''])]
  const sheets = Array.from({ length: Math.ceil(lines.length / HEIGHT) }, (_, index) =>
    draw(lines.slice(index * HEIGHT, (index + 1) * HEIGHT), index === 0),
  )
  const pageAt = (index: number) => 6 + index * 2
  const objects = [
    '<</Type/Catalog/Pages 2 0 R>>',
    `<</Type/Pages/Count ${sheets.length}/Kids[${sheets.map((_, index) => `${pageAt(index)} 0 R`).join(' ')}]>>`,
    '<</Type/Font/Subtype/Type0/BaseFont/STSong-Light/Encoding/UniGB-UTF16-H/DescendantFonts[4 0 R]>>',
    '<</Type/Font/Subtype/CIDFontType0/BaseFont/STSong-Light/CIDSystemInfo<</Registry(Adobe)/Ordering(GB1)/Supplement 5>>/FontDescriptor 5 0 R/W[1 95 500]>>',
    '<</Type/FontDescriptor/FontName/STSong-Light/Flags 6/FontBBox[-25 -254 1000 880]/ItalicAngle 0/Ascent 880/Descent -120/CapHeight 880/StemV 93>>',
    ...sheets.flatMap((sheet, index) => [
      `<</Type/Page/Parent 2 0 R/MediaBox[0 0 595 842]/Resources<</Font<</F 3 0 R>>>>/Contents ${pageAt(index) + 1} 0 R>>`,
      `<</Length ${sheet.length}>>stream\n${sheet}\nendstream`,
    ]),
  ]

  let file = '%PDF-1.7\n'
  const places = objects.map((object, index) => {
    const place = file.length
    file += `${index + 1} 0 obj${object}endobj\n`
    return `${String(place).padStart(10, '0')} 00000 n \n`
  })
  const count = objects.length + 1
  return Buffer.from(
    `${file}xref\n0 ${count}\n0000000000 65535 f \n${places.join('')}trailer<</Size ${count}/Root 1 0 R>>\nstartxref\n${file.length}\n%%EOF`,
  )
}
