import { createHash } from 'node:crypto'
import { expect, it, vi } from 'vitest'
import { keepTempFile } from '@/kit/data/files'
import { download } from '@/kit/network/http'
import { config } from '@/config'
import { fetchPackage } from './appPackage'

vi.mock('@/kit/network/http', () => ({ download: vi.fn() }))

const digest = createHash('sha256').update('the new app').digest('hex')
const ours = `${config.hosts.staticUrl}/app.apk`

it.each([
  ['the announced file from our host', ours, digest, 200, true],
  ['from a stranger', 'https://static.quzo.example.evil.example/app.apk', digest, 200, false],
  ['over an open line', ours.replace('https', 'http'), digest, 200, false],
  ['another file', ours, digest.replace(/^./, 'x'), 200, false],
  ['nobody vouches for', ours, undefined, 200, false],
  ['an error page', ours, digest, 404, false],
])('takes a package only when it is the announced one: %s', async (_case, url, announced, statusCode, isTaken) => {
  const tempFilePath = keepTempFile(new Blob(['the new app']))
  vi.mocked(download).mockResolvedValue({ statusCode, tempFilePath })
  const file = await fetchPackage(url, announced).catch(() => null)
  expect(file).toBe(isTaken ? tempFilePath : null)
})
