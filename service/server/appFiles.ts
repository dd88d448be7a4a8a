/*
 * Builds a request handler over the files of a folder held in memory. The page goes out through
 * `withWire` at each request, because its text depends on the host that was asked. Any other file
 * is looked up by its path and sent with an etag, packed by `pack` when the browser accepts that
 * and the type gains from it.
 */
import { createHash } from 'node:crypto'
import { readdirSync, readFileSync } from 'node:fs'
import type { IncomingMessage, ServerResponse } from 'node:http'
import { join, sep } from 'node:path'
import { promisify } from 'node:util'
import { brotliCompress, constants, gzip } from 'node:zlib'
import { typeOf } from '../protocol/mime'
import { decodedPath } from '../protocol/params'
import { withWire } from './page'

const packers = {
  br: (body: Buffer) => promisify(brotliCompress)(body, { params: { [constants.BROTLI_PARAM_QUALITY]: 9 } }),
  gzip: (body: Buffer) => promisify(gzip)(body, { level: 9 }),
}

/**
 * Serves the built app. All files are read at the start, so that a new build beside a running copy takes nothing away
 * from it; each is packed once, when first asked for.
 */
export function appFiles(folder: string) {
  const names = readdirSync(folder, { recursive: true, withFileTypes: true }).filter((entry) => entry.isFile())
  const files = new Map(
    names.map((entry) => {
      // `folder` must be written as `join` writes it, without a closing separator, since its
      // length is cut off: '/srv/app/assets/a.js' under '/srv/app' becomes '/assets/a.js'.
      const file = join(entry.parentPath, entry.name)
      return [file.slice(folder.length).replaceAll(sep, '/'), readFileSync(file)]
    }),
  )
  // Without an index.html this throws at the start, not at the first request.
  const page = files.get('/index.html')!.toString()
  const packed = new Map<string, Promise<Buffer>>()

  const pack = (path: string, body: Buffer, way: keyof typeof packers) => {
    const key = `${way} ${path}`
    // Keeps the promise, not its result, so requests that come while the file is being packed wait
    // for the same work.
    if (!packed.has(key)) packed.set(key, packers[way](body))
    return packed.get(key)!
  }

  return async (request: IncomingMessage, response: ServerResponse) => {
    const path = decodedPath(request.url!.replace(/[?#].*/, ''))
    if (path === null) return response.writeHead(400).end()
    if (path === '/' || path === '/index.html') {
      response.writeHead(200, { 'content-type': typeOf('.html'), 'cache-control': 'no-cache' })
      return response.end(withWire(page, request.headers.host))
    }

    const body = files.get(path)
    if (!body) return response.writeHead(404, { 'content-type': typeOf('.txt') }).end('not found')

    // Names under /assets/ change with their content.
    const tag = `"${createHash('sha1').update(body).digest('base64url')}"`
    response.setHeader('cache-control', path.startsWith('/assets/') ? 'max-age=31536000, immutable' : 'no-cache')
    response.setHeader('content-type', typeOf(path))
    response.setHeader('etag', tag)
    response.setHeader('vary', 'accept-encoding')
    if (request.headers['if-none-match'] === tag) return response.writeHead(304).end()

    // Brotli comes first in the list, so it wins when both are accepted.
    const way = (['br', 'gzip'] as const).find((each) => request.headers['accept-encoding']?.includes(each))
    // SVG is text and gains from packing; other pictures, fonts and films are sent as they are.
    const isPacked = /^(image|font|video|audio)\/(?!svg)/.test(typeOf(path))
    if (!way || isPacked) return response.end(body)
    return response.writeHead(200, { 'content-encoding': way }).end(await pack(path, body, way))
  }
}
