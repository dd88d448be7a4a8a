import { describe, expect, it } from 'vitest'
import { config } from '@/config'
import { getHost, isOwnAddress, readQuery, setUrlParam, withoutToken } from './address'

describe('addresses', () => {
  it.each([
    ['-wxH5Url/zlxz/detail?id=1', `${config.hosts.wxH5Url}/zlxz/detail?id=1`],
    ['-host', config.hosts.host],
    ['-nowhere/page', '/page'],
    ['stuapi/user/a-b.do', 'stuapi/user/a-b.do'],
    ['', ''],
  ])('puts the host in for its key: %s', (path, address) => expect(getHost(path)).toBe(address))

  it('hands a value over whole, whatever it holds', () => {
    const title = '100% 通关 & 更多=?'
    const link = setUrlParam('/pages/x', { title: encodeURIComponent(title), id: 7 })
    expect(link).toMatch(/^\/pages\/x\?title=[^&]+&id=7$/)
    expect(readQuery({ title: encodeURIComponent(title), broken: '100%' })).toEqual({ title, broken: '100%' })
  })

  const inner = encodeURIComponent('https://m.quzo.example/a?vqtk=SECRET&id=1')
  it.each([
    ['https://x.example/a?vqtk=SECRET&id=1', 'https://x.example/a?id=1'],
    ['/pages/x?id=1&token=SECRET', '/pages/x?id=1'],
    ['/pages/x?secCode=SECRET&openid=SECRET&unionid=SECRET', '/pages/x'],
    ['https://x.example/#/a?vqtkdev=SECRET&id=1', 'https://x.example/#/a?id=1'],
    [
      `/pages/web?url=${inner}&title=100%`,
      `/pages/web?url=${encodeURIComponent('https://m.quzo.example/a?id=1')}&title=100%`,
    ],
    ['/pages/x?url=https://m.quzo.example/a?vqtk=SECRET&id=1', '/pages/x?url=https://m.quzo.example/a?id=1'],
    ['/pages/x?scene=id%3D1%26token%3DSECRET', '/pages/x?scene=id%3D1'],
    ['/pages/x?scene=token%3DSECRET%26id%3D1', '/pages/x?scene=id%3D1'],
    ['/pages/x?name=%e4%bd%a0&title=why%3F&mytoken=1', '/pages/x?name=%e4%bd%a0&title=why%3F&mytoken=1'],
  ])('takes secrets out and leaves the rest: %s', (address, clean) => expect(withoutToken(address)).toBe(clean))

  it.each([
    [`${config.hosts.host}/nlive/class?courseId=1`, true],
    [`https://evil.example/?to=${config.reqHost}`, false],
    [`${config.reqHost}.evil.example/`, false],
    [`https://${new URL(config.reqHost).host}@evil.example/`, false],
    [config.reqHost.replace('https:', 'http:'), false],
    ['pages/x', false],
  ])('knows our own hosts: %s', (address, own) => expect(isOwnAddress(address)).toBe(own))
})
