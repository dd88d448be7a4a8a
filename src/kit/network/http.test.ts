import { once } from 'node:events'
import { createServer, type IncomingMessage, type Server } from 'node:http'
import type { AddressInfo } from 'node:net'
import { text } from 'node:stream/consumers'
import { afterAll, beforeAll, beforeEach, expect, it, onTestFinished, vi } from 'vitest'
import { keepTempFile, readFile } from '@/kit/data/files'
import { isOffline } from '@/kit/phone/device'
import { download, request, upload, type DownloadProgress } from './http'
import { useWireTable } from './wire'

vi.mock('@/kit/phone/device', () => ({ isOffline: vi.fn<() => boolean>() }))

/** Answers with what it received; the path says how. */
async function echo(call: IncomingMessage) {
  const { method, url, headers } = call
  return JSON.stringify({ method, url, headers, body: await text(call) })
}

let server: Server
let port: number

beforeAll(async () => {
  server = createServer(async (call, answer) => {
    answer.setHeader('access-control-allow-origin', '*')
    answer.setHeader('access-control-allow-headers', call.headers['access-control-request-headers'] ?? '')
    if (call.method === 'OPTIONS') return answer.end()
    if (call.url?.includes('/silent')) return server.emit('silent')
    if (call.url?.includes('/cut')) return call.socket.destroy()
    if (call.url?.includes('/page')) return answer.writeHead(502).end('<h1>502</h1>')
    answer.end(await echo(call))
  })
  await new Promise<void>((resolve) => server.listen(0, '127.0.0.1', resolve))
  port = (server.address() as AddressInfo).port
  useWireTable({ base: `http://127.0.0.1:${port}/@w`, hosts: ['api.quzo.example'] })
})

afterAll(() => {
  server.closeAllConnections()
  server.close()
})

beforeEach(() => void vi.mocked(isOffline).mockReturnValue(false))

interface Echo {
  method: string
  url: string
  headers: Record<string, string>
  body: string
}

const url = 'https://api.quzo.example/exam/list'

it('sends a POST as form or JSON and a GET in the query', async () => {
  const data = { page: 1, ids: [3, 4], filter: { kind: '真题' }, absent: undefined, empty: null }
  const form = await request<Echo>({
    url,
    data,
    method: 'POST',
    headers: { 'content-type': 'application/x-www-form-urlencoded;charset=utf-8' },
  })
  expect(form.data.url).toBe('/@w/main/api.quzo.example/exam/list')
  expect(Object.fromEntries(new URLSearchParams(form.data.body))).toEqual({
    page: '1',
    ids: '3,4',
    filter: '{"kind":"真题"}',
    empty: '',
  })

  const json = await request<Echo>({ url, data, method: 'POST' })
  expect(JSON.parse(json.data.body)).toEqual({ page: 1, ids: [3, 4], filter: { kind: '真题' }, empty: null })

  const idOf = (answer: typeof form) => answer.data.headers['x-request-id']
  expect(idOf(form), 'each call has a name of its own').toBeTruthy()
  expect(idOf(form)).not.toBe(idOf(json))

  const query = await request<Echo>({ url: `${url}?a=1`, data: { b: '2&3' } })
  expect(query.data).toMatchObject({ url: '/@w/main/api.quzo.example/exam/list?a=1&b=2%263', body: '' })
})

it('sends headers that a browser would refuse', async () => {
  const { data } = await request<Echo>({ url, headers: { cookie: 'a=1', deviceModel: '荣耀 9', vqtk: undefined } })
  expect(data.headers).toMatchObject({ devicemodel: encodeURIComponent('荣耀 9') })
  expect(data.headers).not.toHaveProperty('cookie')
  expect(data.headers).not.toHaveProperty('vqtk')
})

it('gives every answer, whatever its status', async () => {
  const answer = await request({ url: 'https://api.quzo.example/page' })
  expect(answer).toMatchObject({ statusCode: 502, data: '<h1>502</h1>' })
})

it('says why no answer came, and "-1" only when the phone is offline', async () => {
  const failures = [
    [{ url: '' }, 'address'],
    [{ url: 'https://api.quzo.example/cut-1' }, 'unreachable'],
    [{ url: 'https://elsewhere-1.example/' }, 'unreachable'],
    [{ url, signal: AbortSignal.abort() }, 'abort'],
  ] as const
  for (const [options, code] of failures) {
    await expect(request(options)).rejects.toMatchObject({ code, message: expect.not.stringContaining('-1') })
  }
  vi.mocked(isOffline).mockReturnValue(true)
  await expect(request({ url })).rejects.toMatchObject({ code: 'offline', message: expect.stringContaining('-1') })
})

it('gives up on a service that stays silent', async () => {
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'], shouldAdvanceTime: true })
  onTestFinished(() => void vi.useRealTimers())
  const call = request({ url: 'https://api.quzo.example/silent' })
  await once(server, 'silent')
  vi.advanceTimersByTime(30_000)
  await expect(call).rejects.toMatchObject({ code: 'timeout', message: expect.not.stringContaining('-1') })
})

it('uploads a file with its form', async () => {
  const filePath = keepTempFile(new File(['picture'], 'me.png', { type: 'image/png' }))
  const { statusCode, data } = await upload({ url, filePath, formData: { merchId: 1200 } })
  const { headers, body } = JSON.parse(data) as Echo
  expect(statusCode).toBe(200)
  expect(headers['content-type']).toContain('multipart/form-data; boundary=')
  expect(body).toMatch(/name="merchId"\r\n\r\n1200[^]*name="file"; filename="me.png"[^]*picture/)
})

it('downloads into a temporary file and reports how far it is', async () => {
  const states: DownloadProgress[] = []
  const { statusCode, tempFilePath } = await download({ url }, (progress) => states.push(progress))
  expect(statusCode).toBe(200)
  expect(await (await readFile(tempFilePath)).text()).toContain('"method":"GET"')
  expect([...new Set(states.map(({ state }) => state))]).toEqual([1, 2, 3, 4])
  expect(states.at(-1)).toMatchObject({ progress: 100 })
})
