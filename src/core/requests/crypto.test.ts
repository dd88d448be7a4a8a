import { expect, it } from 'vitest'
import { aesDecrypt, aesEncrypt, md5 } from './crypto'

const key = '1234567890abcdef'
const cipher = 'xJH27oQzlrR6K4lGkFHMeq40Gpx9l3gIF/8AoYhO76M='

it('speaks the cipher and digest of the services', () => {
  expect(md5('QUZO 题尺')).toBe('934f4bff8b529bf890d643eb3c200934')
  expect(md5('')).toBe('d41d8cd98f00b204e9800998ecf8427e')
  expect(aesEncrypt('{"id":1,"题":"答"}', key)).toBe(cipher)
  expect(aesDecrypt(cipher, key)).toBe('{"id":1,"题":"答"}')
  expect(() => aesDecrypt(cipher, key.toUpperCase())).toThrow('bad decrypt')
})
